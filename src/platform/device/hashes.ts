import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto';

export { randomUUID } from 'expo-crypto';

/** The SHA-256 digest of the text's UTF-8 bytes, in lower-case hexadecimal. */
export const sha256 = (text: string): Promise<string> => digestStringAsync(CryptoDigestAlgorithm.SHA256, text);
