import { setTimeout as pause } from 'node:timers/promises';
import type { NavigationContainerRef, ParamListBase } from '@react-navigation/native';
import type { FastifyInstance } from 'fastify';
import { bundleOf } from './bundle';
import { type Platform, Storage } from './native/device';
import { startApp } from './native/engine';
import type { Fiber, NativeView } from './native/views';

export type Words = string | RegExp;

const PATIENCE_MS = 20_000;

const textOf = (view: NativeView): string => view.props.text ?? view.children.map(textOf).join('');
const nameOf = (view: NativeView): string => view.props.accessibilityLabel ?? textOf(view);
const says = (text: string, words: Words) => (typeof words === 'string' ? text.trim() === words : words.test(text));

const isText = ({ name }: NativeView) => name === 'RCTText';
const isField = ({ name }: NativeView) => name.includes('TextInput');
const isControl = ({ props }: NativeView) =>
  !['heading', 'header', undefined].includes(props.role ?? props.accessibilityRole) &&
  props.accessible &&
  !props.accessibilityState?.disabled;

/** A phone with the app on it. Each step waits for what it needs, and fails at the app's first fault. */
export class Phone {
  /** Every page that the app has, as far as it has told, and those that were on top. */
  readonly pages = new Set<string>();
  readonly opened = new Set<string>();
  private readonly storage = new Storage();
  private readonly faults: string[] = [];
  private readonly expected: RegExp[] = [];
  private readonly bundle;
  private app!: ReturnType<typeof startApp>;
  private container?: NavigationContainerRef<ParamListBase>;

  constructor(
    private readonly platform: Platform,
    private readonly hasFirebase: boolean,
    readonly shop: FastifyInstance,
  ) {
    this.bundle = bundleOf(platform);
  }

  /** Starts the app, anew when it runs. */
  start() {
    this.end();
    const { platform, hasFirebase, bundle, shop, storage } = this;
    const fault = (problem: unknown) => void this.faults.push((problem as Error)?.stack ?? String(problem));
    this.app = startApp({
      platform,
      hasFirebase,
      script: bundle.script,
      shopUrl: shop.listeningOrigin,
      fault,
      storage,
    });
    this.notePages();
  }

  end() {
    this.app?.end();
    this.container = undefined;
  }

  /** From now on these warnings and logged errors are no faults. */
  mayWarn(...warnings: RegExp[]) {
    this.expected.push(...warnings);
  }

  async sees(...texts: Words[]) {
    for (const words of texts) await this.find((view) => isText(view) || isControl(view), words);
  }

  async tap(name: Words) {
    const view = await this.find(isControl, name);
    const touch = { identifier: 0, target: view.tag, pageX: 1, pageY: 1, timestamp: Date.now() };
    this.app.views.send(view, 'topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
    this.app.views.send(view, 'topTouchEnd', { ...touch, touches: [], changedTouches: [touch] });
  }

  async type(label: Words, text: string) {
    for (let length = 1; length <= text.length; length++) {
      const field = await this.find(isField, label);
      this.app.views.send(field, 'topChange', { text: text.slice(0, length), eventCount: length });
    }
  }

  /** Lets the web view load its page; with `fields`, that page's form is then sent. */
  async loadWebPage(fields?: Record<string, string>) {
    const view = await this.until('web view', () => this.app.views.shown.find(({ name }) => name === 'RNCWebView'));
    const page = await this.app.webView.load(view, view.props.newSource.uri);
    if (!page) throw new Error('The app refuses the first address of its own web view');
    if (!fields) return;
    const action = new URL(/<form[^>]* action="([^"]*)"/.exec(page.html)?.[1] ?? '', page.url).href;
    await this.app.webView.load(view, action, { method: 'POST', body: new URLSearchParams(fields) });
  }

  /** Opens a page as the app's own code would, above the home page. */
  async open(name: string, params: object = {}) {
    const navigation = await this.until('navigation', () => this.navigation);
    const { key } = navigation.getRootState()!.routes[0]!;
    // Some pages give way to a drawer at once.
    this.opened.delete(name);
    const stop = navigation.addListener('state', () => this.notePages());
    navigation.resetRoot({
      index: 1,
      routes: [
        { key, name: 'Home' },
        { name, params },
      ],
    });
    await this.until(`page ${name}`, () => this.opened.has(name));
    stop();
  }

  async isOn(name: string) {
    await this.until(`page ${name}`, () => this.navigation?.getCurrentRoute()?.name === name);
  }

  /** Waits until all that the app has logged has arrived: a change of page writes a line, and lines keep their order. */
  async hasLoggedAll() {
    const now = Date.now();
    await this.open('Category');
    await this.until('new line in the log', () => this.log.some(({ time }) => time >= now));
  }

  private get log() {
    return this.shop.shop.outside.records('log') as { level: string; time: number }[];
  }

  /** The app's navigation container, found in React's own tree above the first text that the app shows. */
  private get navigation() {
    let fiber: Fiber | null | undefined = this.container ? null : this.app.views.shown.find(isText)?.fiber;
    while (fiber && !fiber.pendingProps?.value?.getRootState) fiber = fiber.return;
    this.container ??= fiber?.pendingProps.value;
    return this.container?.isReady() ? this.container : undefined;
  }

  private notePages() {
    const state = this.navigation?.getRootState();
    if (!state) return;
    for (const name of state.routeNames) this.pages.add(name);
    this.opened.add(state.routes[state.index]!.name);
  }

  private find(is: (view: NativeView) => boolean, words: Words) {
    return this.until(`"${words}"`, () => this.app.views.shown.find((view) => is(view) && says(nameOf(view), words)));
  }

  private async until<Found>(what: string, look: () => Found): Promise<NonNullable<Found>> {
    for (const end = Date.now() + PATIENCE_MS; Date.now() < end;) {
      await pause(20);
      this.notePages();
      this.throwFaults();
      const found = look();
      if (found) return found;
    }
    const list = (is: typeof isText) => this.app.views.shown.filter(is).map(nameOf).join(' | ').slice(0, 1500);
    throw new Error(`No ${what}.\nTexts: ${list(isText)}\nControls: ${list(isControl)}\nFields: ${list(isField)}`);
  }

  /** Also what the app has caught, and has only told its log or its crash reports. */
  private throwFaults() {
    const logged = this.log.filter(({ level }) => level === 'Error' || level === 'Critical');
    const reported = [...logged, ...this.shop.shop.outside.records('crashes')];
    const faults = [...this.faults, ...reported.map((record) => JSON.stringify(record))].filter(
      (fault) => !this.expected.some((warning) => warning.test(fault)),
    );
    const short = (fault: string) => this.bundle.withSources(fault.split('\n').slice(0, 8).join('\n'));
    if (faults.length > 0) throw new Error([...new Set(faults)].map(short).join('\n\n'));
  }
}
