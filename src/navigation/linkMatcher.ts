export interface UrlTransformInput {
  /** The link as it came. */
  input: string;
  /** Host and path cut at "/", each element decoded; one empty element when there is nothing after the scheme. */
  path: string[];
  /** In the order written; a "+" stays a "+". */
  query: { key: string; value: string }[];
}

export interface LinkKind<Params = object> {
  is: (link: UrlTransformInput) => boolean;
  handle: (link: UrlTransformInput) => Params;
}

/** Kinds by name, some of them in variants. The first whose test passes names the link. */
export type LinkTable = Record<string, LinkKind | Record<string, LinkKind>>;

type Variants<Type, Kinds> = {
  [Variant in keyof Kinds]: Kinds[Variant] extends LinkKind<infer Params>
    ? { type: Type; variant: Variant; params: Params }
    : never;
}[keyof Kinds];

/** What a link is about: one record for each kind of the table. */
export type LinkResult<Table> = {
  [Type in keyof Table]: Table[Type] extends LinkKind<infer Params>
    ? { type: Type; variant?: undefined; params: Params }
    : Variants<Type, Table[Type]>;
}[keyof Table];

const SCHEME = /^[a-z][a-z\d+.-]*:\/\//i;
/** What follows it is the address of another site. */
const CARRIED = 'link:';

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

function parse(input: string): UrlTransformInput {
  const [beforeFragment = ''] = input.replace(SCHEME, '').split('#', 1);
  const queryStart = beforeFragment.indexOf('?');
  const place = queryStart < 0 ? beforeFragment : beforeFragment.slice(0, queryStart);
  const query = queryStart < 0 ? '' : beforeFragment.slice(queryStart + 1);

  const path = place.replace(CARRIED, `${CARRIED}/`).split('/').filter(Boolean).map(decoded);
  return {
    input,
    path: path.length > 0 ? path : [''],
    query: query.split('&').map((pair) => {
      const [key = '', ...value] = pair.split('=');
      return { key: decoded(key), value: decoded(value.join('=')) };
    }),
  };
}

function isKind(entry: LinkKind | Record<string, LinkKind>): entry is LinkKind {
  return typeof entry.is === 'function';
}

function firstMatch(table: LinkTable, link: UrlTransformInput) {
  for (const [type, entry] of Object.entries(table)) {
    if (isKind(entry)) {
      if (entry.is(link)) return { type, params: entry.handle(link) };
      continue;
    }
    for (const [variant, kind] of Object.entries(entry)) {
      if (kind.is(link)) return { type, variant, params: kind.handle(link) };
    }
  }
  return null;
}

/** The kind of a link with its parameters, or null when no kind takes it or one fails over it. */
export function urlTransform<Table extends LinkTable>(table: Table, url: string): LinkResult<Table> | null {
  try {
    return firstMatch(table, parse(url)) as LinkResult<Table> | null;
  } catch {
    return null;
  }
}
