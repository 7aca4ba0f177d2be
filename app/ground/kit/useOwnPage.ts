import {NavigationRouteContext} from '@react-navigation/native';
import {useContext} from 'react';
import type {PageData, PageName} from '../shell/pages.ts';
import {router} from '../shell/router.ts';
import {stack, topPage} from '../shell/stack.ts';

/**
 * The page that calls it, for what follows a late answer: by then its user may have gone back, or on to another page, which nobody
 * should close for them.
 */
export function useOwnPage() {
  const key = useContext(NavigationRouteContext)?.key;
  const isThere = () => stack()?.routes.some(route => route.key === key) ?? false;
  return {
    isOnTop: () => topPage()?.key === key,
    /** Closes it, and with a larger count those right below. */
    leave(count = 1) {
      if (isThere()) router.pop(count, key);
    },
    replace<Name extends PageName>(name: Name, ...[pageData]: PageData<Name>) {
      if (isThere()) router.replaceAt(key!, name, pageData);
    },
  };
}
