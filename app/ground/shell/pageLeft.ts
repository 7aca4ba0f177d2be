import {onPageChange, stack} from './stack.ts';

/** Settles when the page with this data has gone, also by the phone's or the browser's own way back, of which no page hears. */
export const pageLeft = (pageData: object) =>
  new Promise<void>(resolve => {
    const forget = onPageChange(() => {
      if (stack()?.routes.some(({params}) => (params as {pageData?: unknown} | undefined)?.pageData === pageData))
        return;
      forget();
      resolve();
    });
  });
