import { CryptoDigestAlgorithm, digest } from 'expo-crypto';

export interface CloudRequest {
  credentials: { accessKeyId: string; secretAccessKey: string };
  region: string;
  service: string;
  host: string;
  /** Names in lower case. */
  headers: Record<string, string>;
  body: string;
  time: Date;
}

const ALGORITHM = 'AWS4-HMAC-SHA256';

/** The headers of a POST to the cloud service's root address, signed with the key pair (Signature Version 4). */
export async function signedHeaders(request: CloudRequest): Promise<Record<string, string>> {
  const { credentials, region, service, host, body, time } = request;
  const moment = time.toISOString().replace(/[-:]|\.\d+/g, '');
  const day = moment.slice(0, 8);
  const sent: Record<string, string> = { ...request.headers, 'x-amz-date': moment };
  const signed = Object.entries({ ...sent, host }).sort(([one], [other]) => (one < other ? -1 : 1));
  const names = signed.map(([name]) => name).join(';');
  const lines = signed.map(([name, value]) => `${name}:${value.trim()}\n`).join('');
  const canonical = ['POST', '/', '', lines, names, hex(await sha256(bytes(body)))].join('\n');

  const scope = [day, region, service, 'aws4_request'];
  const toSign = [ALGORITHM, moment, scope.join('/'), hex(await sha256(bytes(canonical)))].join('\n');
  let key = bytes(`AWS4${credentials.secretAccessKey}`);
  for (const part of [...scope, toSign]) key = await hmac(key, bytes(part));
  const credential = `${credentials.accessKeyId}/${scope.join('/')}`;
  return {
    ...sent,
    authorization: `${ALGORITHM} Credential=${credential}, SignedHeaders=${names}, Signature=${hex(key)}`,
  };
}

type Bytes = Uint8Array<ArrayBuffer>;

const BLOCK = 64;

async function hmac(key: Bytes, message: Bytes): Promise<Bytes> {
  const padded = new Uint8Array(BLOCK);
  padded.set(key.length > BLOCK ? await sha256(key) : key);
  const inner = await sha256(
    joined(
      padded.map((byte) => byte ^ 0x36),
      message,
    ),
  );
  return sha256(
    joined(
      padded.map((byte) => byte ^ 0x5c),
      inner,
    ),
  );
}

async function sha256(data: Bytes): Promise<Bytes> {
  return new Uint8Array(await digest(CryptoDigestAlgorithm.SHA256, data));
}

function joined(one: Bytes, other: Bytes): Bytes {
  const whole = new Uint8Array(one.length + other.length);
  whole.set(one);
  whole.set(other, one.length);
  return whole;
}

function bytes(text: string): Bytes {
  return new Uint8Array(new TextEncoder().encode(text));
}

function hex(data: Bytes): string {
  return Array.from(data, (byte) => byte.toString(16).padStart(2, '0')).join('');
}
