/** A view as the phone's own part draws it. `fiber` is React's side of it. */
type View = {tag: number; viewName: string; props: Record<string, any>; fiber: object; children: View[]};
type Handler = (fiber: object, event: string, payload: object) => void;

export const SIZE = {width: 390, height: 844};
export const INSETS = {top: 47, right: 0, bottom: 34, left: 0};
const FRAME = {x: 0, y: 0, ...SIZE};

/** What React Native draws on. It lays nothing out: views hear that they are as large as they ask to be, or as the screen. */
export class Screen {
  /** Counts what has been drawn. */
  changes = 0;
  private roots = new Map<number, View[]>();
  private tell: Handler = () => {};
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
    registerEventHandler: (handler: Handler) => void (this.tell = handler),
  };

  private layOut(views: View[], height = SIZE.height) {
    for (const {viewName, props, fiber, tag, children} of views) {
      if (!this.known.has(fiber)) {
        this.known.add(fiber);
        const tell = (event: string, payload: object = {}) => this.tell(fiber, event, {target: tag, ...payload});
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

  /** What the page on top says, or the tabs where no page lies over them. */
  words() {
    const views = [...this.roots.values()].flat();
    const page = topPage(views);
    return textsOf(page ? [page] : views);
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
const isText = ({viewName}: View) => /^(RCTText|Paragraph|Text)$/.test(viewName);
const wordsOf = ({viewName, props, children}: View): string =>
  viewName === 'RCTRawText' || viewName === 'RawText' ? props.text : children.map(wordsOf).join('');
