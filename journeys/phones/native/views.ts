import { type Device, lenient, SCREEN } from './device';

/** React's own record of a component. */
export interface Fiber {
  return: Fiber | null;
  pendingProps: Record<string, any>;
}

export interface NativeView {
  tag: number;
  name: string;
  props: Record<string, any>;
  fiber: Fiber;
  children: NativeView[];
}

const flat = (views: NativeView[], isLeftOut = (_: NativeView) => false): NativeView[] =>
  views.flatMap((view) => (isLeftOut(view) ? [] : [view, ...flat(view.children, isLeftOut)]));

// Android and iOS each have their own mark.
const isHidden = ({ props }: NativeView) =>
  props.importantForAccessibility === 'no-hide-descendants' || Boolean(props.accessibilityElementsHidden);

const isModal = ({ name }: NativeView) => name.endsWith('ModalHostView');

/** The screen as a tree of records. There is no layout: every view is told the size of the screen. */
export class Views {
  roots: NativeView[] = [];
  private readonly known = new Set<number>();
  private dispatch?: (fiber: Fiber, event: string, data: object) => void;

  constructor(private readonly device: Device) {}

  /** What a shopper can reach: the topmost modal, else all that is not hidden. */
  get shown(): NativeView[] {
    const modal = flat(this.roots).findLast((view) => isModal(view) && view.props.visible);
    return flat(modal ? [modal] : this.roots, isHidden);
  }

  send(view: NativeView, event: string, data: object = {}) {
    this.dispatch?.(view.fiber, event, { target: view.tag, ...data });
  }

  /** What React's renderer draws with. */
  get manager() {
    const { width, height } = SCREEN;
    const clone = (view: NativeView, children: NativeView[], props?: object) => ({
      ...view,
      children,
      props: { ...view.props, ...props },
    });
    type Measured = (...numbers: number[]) => void;
    return lenient({
      createNode: (tag: number, name: string, _root: number, props: object | null, fiber: Fiber) =>
        clone({ tag, name, fiber, props: props ?? {}, children: [] }, []),
      cloneNodeWithNewChildren: (view: NativeView, children = []) => clone(view, children),
      cloneNodeWithNewProps: (view: NativeView, props: object) => clone(view, [...view.children], props),
      cloneNodeWithNewChildrenAndProps: (view: NativeView, props: object) => clone(view, [], props),
      createChildSet: () => [],
      appendChild: (parent: NativeView, child: NativeView) => parent.children.push(child),
      appendChildToSet: (set: NativeView[], child: NativeView) => set.push(child),
      registerEventHandler: (handler: Views['dispatch']) => (this.dispatch = handler),
      completeRoot: (_root: number, roots: NativeView[]) => {
        this.roots = roots;
        for (const root of roots) this.mount(root);
      },
      measure: (_: NativeView, done: Measured) => done(0, 0, width, height, 0, 0),
      measureInWindow: (_: NativeView, done: Measured) => done(0, 0, width, height),
      measureLayout: (_: NativeView, _in: NativeView, _failed: unknown, done: Measured) => done(0, 0, width, 200),
      unstable_DefaultEventPriority: 32,
      unstable_DiscreteEventPriority: 2,
      unstable_getCurrentEventPriority: () => 32,
    });
  }

  private mount(view: NativeView, parent?: NativeView) {
    const { tag, name, props, fiber } = view;
    const later = (event: string, data?: object) => this.device.later(() => this.send(view, event, data));
    // iOS keeps a closed modal until it has told of its end.
    if (isModal(view) && !props.visible) later('topDismiss');
    if (!this.known.has(tag)) {
      this.known.add(tag);
      if (name === 'RCTRawText' && !parent?.name.endsWith('Text'))
        this.device.fault(`"${props.text}" is outside <Text>`);
      for (const source of [fiber.pendingProps.source].flat()) this.checkAddress(source?.uri);
      if (props.onLayout) later('topLayout', { layout: SCREEN });
      if (name === 'RNCSafeAreaProvider') {
        later('topInsetsChange', { insets: { top: 47, bottom: 34, left: 0, right: 0 }, frame: SCREEN });
      }
    }
    for (const child of view.children) this.mount(child, view);
  }

  /** A picture or a web page is a request too. */
  private checkAddress(address = '') {
    if (/^https?:/.test(address) && !address.startsWith(`${this.device.shopUrl}/`)) {
      this.device.fault(`A request left the shop: ${address}`);
    }
  }
}
