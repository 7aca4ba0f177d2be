import {NavigationRouteContext} from '@react-navigation/native';
import {useContext} from 'react';
import type {PageName, Pages} from '../shell/pages.ts';

/** The data that the calling page was opened with. A link may have left out anything. */
export function usePageData<Name extends PageName>(): Partial<Exclude<Pages[Name], void>> {
  const route = useContext(NavigationRouteContext);
  return (route?.params as {pageData?: object} | undefined)?.pageData ?? {};
}
