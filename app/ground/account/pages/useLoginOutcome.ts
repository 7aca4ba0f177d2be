import {useEffect, useEffectEvent} from 'react';
import {onLoginOutcome} from '../forms/outcome.ts';
import type {LoginFlow} from '../loginActions.ts';
import type {LoginStateEvent} from '../loginManager.ts';

type Handler = (event: LoginStateEvent) => void;

/** Tells the calling view, while it is shown, how the logins end that its own kind of form has started. */
export function useLoginOutcome(flow: LoginFlow, handlers: {onSuccess: Handler; onError: Handler}) {
  const onSuccess = useEffectEvent(handlers.onSuccess);
  const onError = useEffectEvent(handlers.onError);
  useEffect(
    () => onLoginOutcome(flow, {onSuccess: event => onSuccess(event), onError: event => onError(event)}),
    [flow],
  );
}
