import {useEffect, useState} from 'react';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {SHOP_CHANGED} from './records.ts';

/** As the `key` of what a page has loaded it makes it load anew when cart, addresses or orders have changed. */
export function useShopChanges() {
  const [changes, change] = useState(0);
  useEffect(() => {
    const changed = emitter.addListener(SHOP_CHANGED, () => change(count => count + 1));
    return () => changed.remove();
  }, []);
  return changes;
}
