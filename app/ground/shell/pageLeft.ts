import {onPageChange, stack} from './stack.ts';

/**
 * Settles when the page with this data has gone. Phones and browsers have ways back of their own, and the page itself doesn't hear
 * of them.
 */
export const pageLeft = (pageData: object) =>
  new Promise<void>(resolve => {
    const forget = onPageChange(() => {
      if (stack()?.routes.some(({params}) => (params as {pageData?: unknown} | undefined)?.pageData === pageData))
        return;
      forget();
      resolve();
    });
  });
