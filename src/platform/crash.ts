import { firebaseCrashlytics } from './firebase';
import { maskedText } from './log/logMasking';

export interface CrashAttribute {
  key: string;
  data: string;
}

export interface CrashReport {
  type: 'Render' | 'Global';
  isFatal?: boolean;
  log?: string;
  attribute?: CrashAttribute | CrashAttribute[];
  error: { name: string; message: string; cause: unknown; stack?: string };
}

export interface CrashRoute {
  key?: string;
  name: string;
  params?: object;
  isDrawer?: boolean;
}

const HISTORY = 'route_navigation_history';
/** The crash service cuts what is longer; of a history the end counts. */
const LONGEST_VALUE = 1000;

class CrashReporter {
  private readonly attributes = new Map<string, CrashAttribute>();

  /** Describes the app in the reports that follow. With `mark` the change also shows in their log lines. */
  recordAttributes(recorded: CrashAttribute | CrashAttribute[], mark = false): void {
    const list = [recorded].flat();
    for (const attribute of list) this.attributes.set(attribute.key, attribute);
    const texts = Object.fromEntries(list.map(({ key, data }) => [key, data.slice(-LONGEST_VALUE)]));
    firebaseCrashlytics?.setAttributes(texts).catch(() => undefined);
    if (mark) firebaseCrashlytics?.log(list.map(({ key, data }) => `${key}: ${data.slice(-LONGEST_VALUE)}`).join(', '));
  }

  getAttribute(key: string): CrashAttribute | undefined {
    return this.attributes.get(key);
  }

  report({ type, isFatal = false, log, attribute, error }: CrashReport): void {
    this.recordAttributes([
      ...[attribute ?? []].flat(),
      { key: 'report_type', data: type },
      { key: 'report_is_fatal', data: String(isFatal) },
    ]);
    if (log) firebaseCrashlytics?.log(maskedText(log));
    const name = maskedText(error.name);
    const reported = new Error(`${error.message}: ${name}`);
    if (error.stack) reported.stack = maskedText(error.stack);
    firebaseCrashlytics?.recordError(reported, name);
  }

  /**
   * The attributes that tell where the shopper is. Of the route's parameters only the names: their values
   * may be personal. A drawer opens on top of the screens, so it is added to the history as it stands.
   */
  transformRouteInfo(route: CrashRoute, routes?: readonly CrashRoute[]): CrashAttribute[] {
    const earlier = this.getAttribute(HISTORY)?.data;
    const history = routes?.map(({ name }) => name) ?? [...(earlier ? [earlier] : []), route.name];
    return [
      { key: 'route_name', data: route.name },
      { key: 'route_kind', data: route.isDrawer ? 'drawer' : 'screen' },
      { key: 'route_params', data: Object.keys(route.params ?? {}).join(', ') },
      { key: HISTORY, data: history.join(' > ').slice(-LONGEST_VALUE) },
    ];
  }
}

export const Crash = new CrashReporter();
