import {useEffect, useEffectEvent} from 'react';
import {onBackKey} from '../platform/backKey';

/** Answers the back key while the calling view is shown; true keeps it from what lies below. */
export function useBackKey(handler: () => boolean) {
  // Registered once: a redrawn view keeps its place below those that were opened after it.
  const answer = useEffectEvent(handler);
  useEffect(() => onBackKey(() => answer()), []);
}
