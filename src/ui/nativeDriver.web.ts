/** A browser has none, and the toolkit warns whoever asks for it. */
export const HAS_NATIVE_DRIVER: boolean = false;
