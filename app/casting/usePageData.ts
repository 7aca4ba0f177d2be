import {NavigationRouteContext} from '@react-navigation/native';
import {useContext} from 'react';

/** What the calling page was opened with; nothing when it was opened without. */
export function usePageData<Data>() {
  const route = useContext(NavigationRouteContext);
  return (route?.params as {pageData?: Data} | undefined)?.pageData;
}
