interface Kinds {
  toggle: boolean;
  number: number;
  text: string;
}

/** One value that a tester may change while the shop runs. */
export type Switch = {
  [K in keyof Kinds]: {
    kind: K;
    label: string;
    hint?: string;
    read(): Kinds[K];
    write(value: Kinds[K]): void;
  };
}[keyof Kinds];

export interface Action {
  label: string;
  hint?: string;
  /** What the tester fills in first, each with the value that stands there. */
  fields?: Readonly<Record<string, string>>;
  run(fields: Readonly<Record<string, string>>): void;
}

export interface Table {
  label: string;
  rows(): readonly object[];
}

/** What one room shows and offers to testers. */
export interface Section {
  title: string;
  switches?: Readonly<Record<string, Switch>>;
  actions?: Readonly<Record<string, Action>>;
  tables?: Readonly<Record<string, Table>>;
}

/** The testers' desk: rooms add their sections, the page and the tests read and turn them by name. */
export class Testers {
  private readonly sections = new Map<string, Section>();
  private readonly resets: (() => void)[] = [];

  add(name: string, section: Section): void {
    this.sections.set(name, section);
    for (const entry of Object.values(section.switches ?? {})) this.resets.push(resetOf(entry));
  }

  /** Every switch as it stood when the shop started. */
  restore(): void {
    for (const reset of this.resets) reset();
  }

  describe() {
    return [...this.sections].map(([name, { title, switches = {}, actions = {}, tables = {} }]) => ({
      name,
      title,
      switches: Object.entries(switches).map(([id, { kind, label, hint, read }]) => ({
        name: id,
        kind,
        label,
        hint,
        value: read(),
      })),
      actions: Object.entries(actions).map(([id, { label, hint, fields = {} }]) => ({ name: id, label, hint, fields })),
      tables: Object.entries(tables).map(([id, { label, rows }]) => ({ name: id, label, rows: rows() })),
    }));
  }

  /** Turns switches by name. Throws a readable error before anything is changed. */
  turn(sectionName: string, values: Readonly<Record<string, unknown>>): void {
    const switches = this.section(sectionName).switches ?? {};
    const changes = Object.entries(values).map(([name, value]) => {
      const found = Object.hasOwn(switches, name) ? switches[name] : undefined;
      if (!found) throw new Error(`"${sectionName}" has no switch "${name}": ${Object.keys(switches).join(', ')}`);
      return changeOf(found, name, value);
    });
    for (const change of changes) change();
  }

  act(sectionName: string, actionName: string, fields: Readonly<Record<string, unknown>>): void {
    const actions = this.section(sectionName).actions ?? {};
    const action = Object.hasOwn(actions, actionName) ? actions[actionName] : undefined;
    if (!action) throw new Error(`"${sectionName}" has no action "${actionName}": ${Object.keys(actions).join(', ')}`);
    const given = Object.entries(fields).map(([name, value]) => [name, String(value)]);
    action.run({ ...action.fields, ...Object.fromEntries(given) });
  }

  private section(name: string): Section {
    const section = this.sections.get(name);
    if (!section) throw new Error(`There is no section "${name}": ${[...this.sections.keys()].join(', ')}`);
    return section;
  }
}

function resetOf(entry: Switch): () => void {
  const { read, write } = entry as { read(): unknown; write(value: unknown): void };
  const first = read();
  return () => {
    if (read() !== first) write(first);
  };
}

function changeOf(found: Switch, name: string, value: unknown): () => void {
  if (found.kind === 'toggle' && typeof value === 'boolean') return () => found.write(value);
  if (found.kind === 'number' && typeof value === 'number' && Number.isFinite(value)) return () => found.write(value);
  if (found.kind === 'text' && typeof value === 'string') return () => found.write(value);
  throw new Error(`"${name}" takes a ${found.kind === 'toggle' ? 'true or false' : found.kind}`);
}
