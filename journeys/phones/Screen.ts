/** A view as the phone's own part draws it. `fiber` is React's side of it. */
export type View = {tag: number; viewName: string; props: Record<string, any>; fiber: object; children: View[]};
type Fiber = {pendingProps: {onClick?: unknown}};
type Handler = (fiber: object, event: string, payload: object) => void;

export const SIZE = {width: 390, height: 844};
export const INSETS = {top: 47, right: 0, bottom: 34, left: 0};
const KEYBOARD = 336;
const FRAME = {x: 0, y: 0, ...SIZE};

/**
 * The surface on which React Native draws. It lays nothing out: views hear that they are as large as they ask to be, or as the
 * screen.
 */
export class Screen {
  /** Counts what has been drawn. */
  changes = 0;
  private roots = new Map<number, View[]>();
  private send: Handler = () => {};
  private readonly known = new WeakSet<object>();

  /** The interface of React Native's renderer. */
  readonly manager = {
    createNode: (tag: number, viewName: string, _root: number, props: object, fiber: object): View => ({
      tag,
      viewName,
      props: {...props},
      fiber,
      children: [],
    }),
    cloneNode: (view: View): View => ({...view, children: [...view.children]}),
    // React adds the children anew.
    cloneNodeWithNewChildren: (view: View): View => ({...view, children: []}),
    cloneNodeWithNewProps: (view: View, props: object): View => ({
      ...view,
      children: [...view.children],
      props: {...view.props, ...props},
    }),
    cloneNodeWithNewChildrenAndProps: (view: View, props: object): View => ({
      ...view,
      children: [],
      props: {...view.props, ...props},
    }),
    createChildSet: (): View[] => [],
    appendChild: (parent: View, child: View) => (parent.children.push(child), parent),
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot: (tag: number, views: View[]) => {
      this.roots.set(tag, views);
      this.changes++;
      setTimeout(() => this.layOut(views));
    },
    dispatchCommand: (view: View, command: string) => {
      if (command === 'blur') this.endWriting(view);
    },
    registerEventHandler: (handler: Handler) => void (this.send = handler),
  };

  private layOut(views: View[], height = SIZE.height) {
    for (const view of views) {
      const {viewName, props, fiber, children} = view;
      if (!this.known.has(fiber)) {
        this.known.add(fiber);
        const tell = (event: string, payload?: object) => this.tell(view, event, payload);
        const size = (given: unknown, otherwise: number) => (typeof given === 'number' ? given : otherwise);
        tell('topLayout', {
          layout: {...FRAME, width: size(props.width, SIZE.width), height: size(props.height, height)},
        });
        if (viewName === 'RNCSafeAreaProvider') tell('topInsetsChange', {insets: INSETS, frame: FRAME});
        if (viewName === 'RNSScreen') for (const event of ['topWillAppear', 'topAppear']) tell(event);
      }
      this.layOut(children, height);
    }
  }

  /** Lets a view know of a touch, or of what the phone has done to it. */
  tell({fiber, tag}: View, event: string, payload?: object) {
    this.send(fiber, event, {target: tag, ...payload});
  }

  /** Called when the keyboard has come or gone, with its height. */
  onKeyboard = (_height: number) => {};

  startWriting(input: View) {
    this.tell(input, 'topFocus');
    this.onKeyboard(KEYBOARD);
  }

  private endWriting(input: View) {
    this.tell(input, 'topBlur');
    this.onKeyboard(0);
  }

  /** Presses what carries these words or this label, as a finger or a screen reader does. */
  press(text: string) {
    const isMeant = (view: View) => view.props.accessibilityLabel === text || (isText(view) && wordsOf(view) === text);
    const wayTo = (views: View[]): View[] | undefined => {
      for (const view of views.toReversed()) {
        const below = wayTo(view.children) ?? (isMeant(view) ? [] : undefined);
        if (below) return [view, ...below];
      }
    };
    const pressed = wayTo([...this.roots.values()].flat())?.findLast(
      ({fiber}) => (fiber as Fiber).pendingProps.onClick,
    );
    if (!pressed) throw new Error(`Nothing called ${text} can be pressed`);
    this.tell(pressed, 'topClick');
  }

  /** Writes into the field with this placeholder. */
  write(placeholder: string, text: string) {
    const input = this.find(({props}) => props.placeholder === placeholder);
    this.startWriting(input);
    this.tell(input, 'topChange', {text, eventCount: 1});
    this.endWriting(input);
  }

  /** The last view of all that are drawn of which this is true. */
  find(is: (view: View) => boolean) {
    const all = (views: View[]): View[] => views.flatMap(view => [view, ...all(view.children)]);
    const found = all([...this.roots.values()].flat()).findLast(is);
    if (!found) throw new Error('There is no such view');
    return found;
  }

  /** The words of the page on top, or of the tabs if no page lies over them. */
  words() {
    return textsOf(this.shown());
  }

  /** What a screen reader says there without its standing on the screen. */
  labels() {
    return labelsOf(this.shown());
  }

  private shown() {
    const views = [...this.roots.values()].flat();
    const page = topPage(views);
    return page ? [page] : views;
  }
}

function topPage(views: View[]): View | undefined {
  for (const view of views.toReversed()) {
    const page = view.viewName === 'RNSScreen' ? view : topPage(view.children);
    if (page) return page;
  }
}

const textsOf = (views: View[]): string[] =>
  views.flatMap(view => (isText(view) ? [wordsOf(view)] : textsOf(view.children))).filter(Boolean);
const labelsOf = (views: View[]): string[] =>
  views.flatMap(({props, children}) => [props.accessibilityLabel, ...labelsOf(children)]).filter(Boolean);
const isText = ({viewName}: View) => /^(RCTText|Paragraph|Text)$/.test(viewName);
const wordsOf = ({viewName, props, children}: View): string =>
  viewName === 'RCTRawText' || viewName === 'RawText' ? props.text : children.map(wordsOf).join('');
