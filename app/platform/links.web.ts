/** Read at once: the navigator writes its own address over it with the first screen. */
const opened = location.href;
let given = false;

export const launchLink = async () => opened;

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
