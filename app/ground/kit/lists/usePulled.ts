import {useEffect, useState} from 'react';
import type {RefreshControlProps} from 'react-native';

/**
 * A list goes down for the finger that has pulled it, and for nothing else: what starts it over otherwise would move a button
 * between touch and release, and the press would be lost.
 */
export function usePulled({refreshing, onRefresh}: Pick<RefreshControlProps, 'refreshing' | 'onRefresh'>) {
  const [isPulled, setPulled] = useState(false);
  useEffect(() => {
    if (refreshing) return () => setPulled(false);
  }, [refreshing]);
  const pull = () => {
    setPulled(true);
    onRefresh?.();
  };
  return {isDown: refreshing && isPulled, pull};
}
