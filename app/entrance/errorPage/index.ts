import type {ErrorPageData} from './ErrorPage.tsx';
import {Config} from './Config.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    errorPage: ErrorPageData;
  }
}

export const initErrorPage = () =>
  initStackPages({errorPage: {screen: lazyPage(() => import('./ErrorPage.tsx'), 'ErrorPage')}});

export const errorTypes = (): Record<string, string> =>
  Object.fromEntries(Object.keys(Config.page.errorPage.imgSource).map(type => [type, type]));

/** Shows a failure with what the user can do about it. */
export function toErrorPage(
  errorType: string,
  errorInfo: string,
  errorSuggestion?: ErrorPageData['errorSuggestion'],
  onErrorHandle?: () => void,
) {
  const pageData: ErrorPageData = {errorType, errorInfo, errorSuggestion, onErrorHandle};
  return gotoCheck('errorPage', undefined, pageData);
}
