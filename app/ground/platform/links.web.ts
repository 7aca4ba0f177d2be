/** Read at once: the navigator writes its own address over it with the first screen. */
const opened = location.href;
let given = false;

export const launchLink = async () => opened;

/** The addresses of the app through which the user came, from the one that opened the page back. A reload leaves them in place. */
export const ownAddresses = () => addresses;
const addresses = [opened];
const {navigation} = window;
const entry = navigation?.currentEntry;
/** How far the user has moved from the page that opened. Browsers keep 50 places and count them anew when one falls out. */
const moved = () => (navigation?.currentEntry?.index ?? 0) - (entry?.index ?? 0);
for (const {sameDocument, url} of navigation?.entries().slice(0, entry?.index).reverse() ?? []) {
  if (!sameDocument || !url) break;
  addresses.push(url);
}

const PAGES = 'openPages';

/** What lies open in this tab, for a reload: phones do that, too, when somebody comes back from another app. */
export const openPages = {
  write(pages: object) {
    try {
      sessionStorage.setItem(PAGES, JSON.stringify(pages));
    } catch {
      // Then only the page on top comes back.
    }
  },
  /** Nothing after a new start. */
  read(): object | undefined {
    const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
    return start?.type === 'navigate' ? undefined : JSON.parse(sessionStorage.getItem(PAGES) ?? '{}');
  },
};

/**
 * After a reload the page that the address names is opened anew. It takes its old place in the browser's history when the app
 * begins on the address before it; otherwise the way back would lead through the start once more for each page.
 */
export async function beginBelow() {
  // A user who has gone back already doesn't want the page any more.
  if (moved() < 0) given = true;
  else if (moved() === 0 && addresses.length > 1) await stepBack();
}

async function stepBack() {
  const arrived = new Promise(resolve => {
    window.addEventListener('popstate', resolve, {once: true});
    // If the browser refuses, the app begins with the page that is there.
    setTimeout(resolve, 500);
  });
  history.go(-1);
  await arrived;
}

/** A page that gets another address from outside starts anew. */
export const onLink = (_handler: (url: string) => void) => () => {};

/** Gives the address once: coming back to the browser's tab is no new opening. */
export const IntentHandleModule = {
  async getInitialURL() {
    if (given) return '';
    given = true;
    return opened;
  },
};

export async function openLink(url: string): Promise<unknown> {
  if (!/^(https?|mailto|tel):/i.test(url)) throw new Error(`A browser has nothing for ${url}`);
  return window.open(url, '_blank', 'noopener');
}
