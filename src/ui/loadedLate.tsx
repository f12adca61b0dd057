import { type ComponentType, createElement, useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator } from 'react-native';
import { useBackKey } from '@/platform/device/backKey';
import { Logger } from '@/platform/log/logger';
import { Shield } from './Shield';
import { colours } from './theme';
import { toastService } from './toast/toastService';

export type Load<Props> = () => Promise<{ default: ComponentType<Props> }>;

interface StandIns<Props> {
  /** Drawn until the code is there; nothing when absent. */
  Waiting?: ComponentType<Props>;
  /** Drawn instead after the code failed to come. */
  Missing?: ComponentType<{ onRetry: () => void }>;
}

interface LateProps {
  /**
   * For what a tap opens over a page. Each opening asks for the code; when it does not come, the shopper is told and
   * `close` takes the tap back, as the back key does meanwhile.
   */
  overlay?: { isOpen: boolean; close: () => void };
}

export type LateComponent<Props> = ComponentType<Props & LateProps> & {
  /** Fetches the code ahead of its use. Never fails: what did not come is asked for again when it is drawn. */
  preload: () => Promise<unknown>;
};

export const CANNOT_OPEN = 'We could not open this. Please check your connection and try again.';

/** How long a spinner may keep the page from the shopper. */
const PATIENCE_MS = 10_000;

const pauseAfter = (failures: number) => Math.min(2000 * 2 ** failures, 60_000);

/**
 * A component whose code is fetched when it is first drawn, which in a browser can fail. Unlike React's `lazy` it
 * throws nothing then and does not keep the failure: it asks again, less and less often, for as long as it is drawn.
 */
export function loadedLate<Props extends object>(
  load: Load<Props>,
  { Waiting, Missing }: StandIns<NoInfer<Props>> = {},
): LateComponent<Props> {
  let loaded: ComponentType<Props> | undefined;
  const fetchCode = () =>
    load().then(
      (code) => (loaded = code.default),
      (error: unknown) => void Logger.warn('Code did not come', String(error)),
    );

  function Late({ overlay, ...props }: Props & LateProps) {
    const [Component, setComponent] = useState(() => loaded);
    const [isMissing, setMissing] = useState(false);
    const [retries, setRetries] = useState(0);
    const isOpen = overlay?.isOpen;

    // Else the page below would close, and the overlay would open over another one.
    useBackKey(() => {
      overlay?.close();
      return true;
    }, !Component && !!isOpen);

    const onFailure = useEffectEvent(() => {
      setMissing(true);
      if (!overlay?.isOpen) return;
      overlay.close();
      toastService.notify({ text: CANNOT_OPEN, hapticSuccess: false, minorPadding: false, setWidth: 260 });
    });
    useEffect(() => {
      if (Component) return;
      let isWanted = true;
      let timer: ReturnType<typeof setTimeout> | undefined;
      const ask = async (failures: number) => {
        const component = await fetchCode();
        if (!isWanted) return;
        if (component) return setComponent(() => component);
        onFailure();
        timer = setTimeout(() => void ask(failures + 1), pauseAfter(failures));
      };
      void ask(0);
      const patience = isOpen ? setTimeout(onFailure, PATIENCE_MS) : undefined;
      return () => {
        isWanted = false;
        clearTimeout(timer);
        clearTimeout(patience);
      };
    }, [Component, isOpen, retries]);

    if (Component) return createElement(Component, props as Props);
    if (isOpen)
      return (
        <Shield>
          <ActivityIndicator size="large" color={colours.text} aria-label="Loading" />
        </Shield>
      );
    if (!isMissing || !Missing) return Waiting ? createElement(Waiting, props as Props) : null;
    const retry = () => {
      setMissing(false);
      setRetries(retries + 1);
    };
    return <Missing onRetry={retry} />;
  }
  return Object.assign(Late, { preload: fetchCode });
}
