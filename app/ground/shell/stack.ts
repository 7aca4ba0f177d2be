import type {NavigationContainerRefWithCurrent, NavigationState, ParamListBase} from '@react-navigation/native';

export type Container = NavigationContainerRefWithCurrent<ParamListBase>;

let announce = () => {};

/** Settles when pages can be opened: links and adverts from the launch wait for it. */
export const navigationReady = new Promise<void>(resolve => (announce = resolve));

/** The navigator, once it stands. */
export let container: Container | undefined;

export function setContainer(navigation: Container) {
  container = navigation;
  announce();
}

let hasten: (() => void) | undefined;

/** Tells the view that stands in the navigator's place that the navigator is needed. */
export const onPagesWanted = (handler: () => void) => void (hasten = handler);

/** A promise to wait for before a page can be opened; undefined if there is nothing to wait for. */
export function pagesToCome() {
  if (!hasten || container) return undefined;
  hasten();
  return navigationReady;
}

/** The pages that lie over one another, the tabs at the bottom. */
export function stack(): NavigationState | undefined {
  return container?.isReady() ? container.getRootState() : undefined;
}

export const topPage = () => stack()?.routes.at(-1);

/** Tells whenever another page is seen. Returns how to stop. */
export const onPageChange = (listener: () => void) => container?.addListener('state', listener) ?? (() => {});
