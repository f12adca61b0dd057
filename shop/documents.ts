import { invalid, notFound } from './refusal';
import { defineSlice, type State } from './state';

export type Fields = Record<string, unknown>;

export interface Write {
  kind: 'set' | 'merge' | 'update' | 'delete';
  path: string;
  fields?: Fields;
}

export interface StoredDocument {
  path: string;
  fields: Fields;
}

const documentsSlice = defineSlice('documents', () => ({ byPath: {} as Record<string, Fields> }));

const collectionOf = (path: string) => path.slice(0, path.lastIndexOf('/'));

/** The document database that phones share: documents in collections, which lie in documents again. */
export class Documents {
  private readonly live: { byPath: Record<string, Fields> };

  constructor(
    state: State,
    private readonly now: () => number,
    private readonly onChange: (collection: string) => void,
  ) {
    this.live = state.of(documentsSlice);
  }

  read(path: string): StoredDocument[] {
    const fields = this.fieldsAt(path);
    return fields ? [{ path, fields }] : [];
  }

  /** The documents directly in the collection, by their ids, that hold these values. */
  list(collection: string, where: Fields = {}): StoredDocument[] {
    return Object.entries(this.live.byPath)
      .filter(([path]) => collectionOf(path) === collection)
      .filter(([, fields]) => Object.entries(where).every(([name, value]) => fields[name] === value))
      .sort(([one], [other]) => (one < other ? -1 : 1))
      .map(([path, fields]) => ({ path, fields }));
  }

  /** All of them, or none when one is refused. */
  write(writes: readonly Write[]): void {
    const changed = new Map<string, Fields | undefined>();
    for (const { kind, path, fields = {} } of writes) {
      if (!isDocumentPath(path)) throw invalid('path', `"${path}" leads to no document`);
      const held = changed.has(path) ? changed.get(path) : this.fieldsAt(path);
      if (kind === 'update' && !held) throw notFound(path, 'There is no such document');
      changed.set(path, kind === 'delete' ? undefined : this.merged(kind === 'set' ? {} : (held ?? {}), fields));
    }
    for (const [path, fields] of changed) {
      if (fields) this.live.byPath[path] = fields;
      else delete this.live.byPath[path];
    }
    for (const collection of new Set([...changed.keys()].map(collectionOf))) this.onChange(collection);
  }

  private fieldsAt(path: string): Fields | undefined {
    return Object.hasOwn(this.live.byPath, path) ? this.live.byPath[path] : undefined;
  }

  private merged(held: Fields, fields: Fields): Fields {
    const written = Object.entries(fields).map(([name, value]) => [name, this.valueOf(value, held[name])]);
    return { ...held, ...Object.fromEntries(written) };
  }

  /** Some values are worked out here, from what the field held. */
  private valueOf(value: unknown, held: unknown): unknown {
    const { $value, entries = [] } = (value ?? {}) as { $value?: string; entries?: unknown[] };
    const list: unknown[] = Array.isArray(held) ? held : [];
    switch ($value) {
      case 'serverTime':
        return new Date(this.now()).toISOString();
      case 'arrayUnion':
        return [...list, ...entries.filter((entry) => !list.includes(entry))];
      case 'arrayRemove':
        return list.filter((entry) => !entries.includes(entry));
      default:
        return value;
    }
  }
}

/** Collection, document, collection, document: an even number of names, none of them empty or special. */
function isDocumentPath(path: unknown): path is string {
  if (typeof path !== 'string') return false;
  const names = path.split('/');
  return names.length % 2 === 0 && names.every((name) => name !== '' && name !== '.' && name !== '..');
}
