import {NavigationRouteContext} from '@react-navigation/native';
import {useContext} from 'react';

/** What the page was opened with, whether the router handed it over or a link, whose pairs are all texts. */
export function useParams<Params extends object>(): Partial<Params> {
  const {pageData, ...params} = (useContext(NavigationRouteContext)?.params ?? {}) as {pageData?: object};
  return {...params, ...pageData} as Partial<Params>;
}
