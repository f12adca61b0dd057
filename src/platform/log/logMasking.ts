/** Words in a field's name that make its value a secret or too personal, whatever spelling the name has. */
const SECRET_WORDS = new Set([
  'authorization',
  'cookie',
  'latitude',
  'longitude',
  'notes',
  'otp',
  'passcode',
  'password',
  'passwords',
  'pin',
  'px',
  'secret',
  'token',
  'tokens',
]);
/** What the reviews service calls its access key, the reviewer's token and their e-mail address. */
const REVIEW_NAMES = new Set(['passkey', 'user', 'UserEmail']);
/** Ids that a line may be found by: their last characters stay. `token` alone is how push tokens are called. */
const ID_NAMES = new Set(['fcmtoken', 'notificationid', 'pushtoken', 'token', 'users', 'uuid']);

const MASK = '***';
const DEEPEST = 8;
const LONGEST_TEXT = 8000;
const LONGEST_LIST = 100;

const AUTHORIZATION = /\b(Bearer|Basic)\s+[\w.~+/=-]+/gi;
const IN_QUERY = /(?<=^|[?&;\s"])([\w.-]+)=([^&#\s"]*)/g;
// A text that was cut ends without its closing quote.
const IN_JSON = /(["'])([\w.-]+)\1(\s*:\s*)(?:"((?:\\.|[^"\\])*)(?:"|\\?$)|(-?\d[\d.]*))/g;
/** JSON within a JSON text: every quote stands behind a backslash. */
const IN_QUOTED_JSON = /\\"([\w.-]+)\\"(\s*:\s*)\\"((?:\\\\(?:\\.|[^\\])|[^\\])*)(?:\\"|\\*$)/g;

/**
 * A copy that may leave the phone: secrets masked by the name of their field, in records as well as in
 * addresses, forms and JSON texts; HTTP replies and failures cut to what tells them apart.
 */
export function masked(value: unknown): unknown {
  return copyOf(value, 0, new Set());
}

/** A text whose addresses have lost their queries: that of a payment holds secrets under names that nobody knows. */
export const withoutQuery = (text: string | undefined) => text?.replace(/\?\S+/g, '');

export function maskedText(text: string): string {
  if (text.length <= LONGEST_TEXT && /^\s*[[{]/.test(text)) {
    try {
      return JSON.stringify(masked(JSON.parse(text)));
    } catch {
      // Only looks like JSON.
    }
  }
  const cut = text.length > LONGEST_TEXT ? text.slice(0, LONGEST_TEXT) : text;
  return cut
    .replace(AUTHORIZATION, `$1 ${MASK}`)
    .replace(IN_QUOTED_JSON, (whole, name: string, colon: string, secret: string) =>
      isNamedSecret(name) ? `\\"${name}\\"${colon}\\"${maskFor(name, secret)}\\"` : whole,
    )
    .replace(IN_JSON, (whole, quote: string, name: string, colon: string, secret?: string, digits?: string) =>
      isNamedSecret(name) ? `${quote}${name}${quote}${colon}"${maskFor(name, secret ?? digits ?? '')}"` : whole,
    )
    .replace(IN_QUERY, (whole, name: string, secret: string) =>
      isNamedSecret(name) ? `${name}=${maskFor(name, secret)}` : whole,
    );
}

/** What a server said of a request, without the secrets that were in it: a failure may quote them in any words. */
export function withoutQuotes(said: unknown, request: { data?: unknown } | undefined): unknown {
  const secrets = secretsOf(request?.data);
  if (secrets.length === 0 || said === undefined) return said;
  const hide = (text: string) => secrets.reduce((left, secret) => left.split(secret).join(MASK), text);
  return JSON.parse(JSON.stringify(said), (_, value: unknown) => (typeof value === 'string' ? hide(value) : value));
}

function secretsOf(body: unknown): string[] {
  const secrets: string[] = [];
  try {
    JSON.parse(String(body), (name, value: unknown) => {
      if (typeof value === 'string' && value !== '' && isNamedSecret(name)) secrets.push(value);
    });
  } catch {
    // A form or a file.
  }
  return secrets;
}

function copyOf(value: unknown, depth: number, above: Set<object>): unknown {
  if (typeof value === 'string') return maskedText(value);
  if (typeof value === 'bigint') return String(value);
  if (typeof value === 'function' || typeof value === 'symbol') return undefined;
  if (typeof value !== 'object' || value === null) return value;
  if (above.has(value) || depth > DEEPEST) return '…';
  if (value instanceof Date) return Number.isNaN(value.getTime()) ? null : value.toISOString();

  const within = new Set(above).add(value);
  if (Array.isArray(value)) return value.slice(0, LONGEST_LIST).map((entry) => copyOf(entry, depth + 1, within));
  const record = httpEssence(value) ?? (value instanceof Error ? errorFields(value) : value);
  return Object.fromEntries(
    Object.entries(record).map(([name, field]) => [
      name,
      isNamedSecret(name) ? secretCopy(name, field, depth + 1, within) : copyOf(field, depth + 1, within),
    ]),
  );
}

/** Of a record under a secret's name every text is masked: a token may come as {value, expiration}. */
function secretCopy(name: string, value: unknown, depth: number, above: Set<object>): unknown {
  if (typeof value === 'string' || typeof value === 'number') return maskFor(name, String(value));
  if (typeof value !== 'object' || value === null) return value;
  if (above.has(value) || depth > DEEPEST) return '…';
  const within = new Set(above).add(value);
  if (Array.isArray(value))
    return value.slice(0, LONGEST_LIST).map((entry) => secretCopy(name, entry, depth + 1, within));
  return Object.fromEntries(
    Object.entries(value).map(([field, inner]) => [field, secretCopy(`${name}.value`, inner, depth + 1, within)]),
  );
}

function maskFor(name: string, secret: string): string {
  // Of something short the last characters would be half of it.
  return isId(name) && secret.length >= 16 ? `${MASK}${secret.slice(-4)}` : MASK;
}

function isId(name: string): boolean {
  return ID_NAMES.has(name.replace(/[^a-z]/gi, '').toLowerCase());
}

function isNamedSecret(name: string): boolean {
  if (isId(name) || REVIEW_NAMES.has(name)) return true;
  const words = name
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .replace(/([A-Z])([A-Z][a-z])/g, '$1 $2')
    .toLowerCase()
    .split(/[^a-z]+/);
  return words.some((word) => SECRET_WORDS.has(word));
}

interface HttpReply {
  status?: number;
  data?: unknown;
  config?: HttpRequest;
}

interface HttpRequest {
  method?: string;
  url?: string;
  data?: unknown;
}

/** What identifies a reply or a failed call of the HTTP client; its request's headers, query and body stay behind. */
function httpEssence(value: object): object | undefined {
  const { config, response, message, code, status, data } = value as HttpReply & {
    response?: HttpReply;
    message?: string;
    code?: string;
  };
  if (typeof config !== 'object' || config === null || !('headers' in config)) return undefined;
  const request = { method: config.method?.toUpperCase(), path: config.url?.replace(/^https?:\/\/[^/]+|\?.*$/g, '') };
  return value instanceof Error
    ? { message, code, status: response?.status, ...request, reply: withoutQuotes(response?.data, config) }
    : { status, ...request, reply: data };
}

function errorFields(error: Error): object {
  const { name, message, stack, cause } = error;
  return { ...error, name, message, stack, cause };
}
