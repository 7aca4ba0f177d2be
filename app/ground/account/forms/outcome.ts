import {loginExecuteType, type LoginFlow} from '../loginActions.ts';
import {loginManager, type LoginStateEvent} from '../loginManager.ts';
import {LoginState} from '../loginStore.ts';
import {LoginType} from '../LoginType.ts';

type Handlers = {onSuccess?(event: LoginStateEvent): void; onError?(event: LoginStateEvent): void};

/** Tells a screen how the logins end that its own flow has started. Answers how to stop listening. */
export function onLoginOutcome(flow: LoginFlow, {onSuccess, onError}: Handlers) {
  const own = (handler?: (event: LoginStateEvent) => void) => (event: LoginStateEvent) => {
    // A refresh counts as a success too. One that follows at once would make a page that is leaving go back again.
    if (loginExecuteType === flow && event.loginType !== LoginType.REFRESH) handler?.(event);
  };
  const callbacks = [
    [LoginState.SUCCESS, own(onSuccess)],
    [LoginState.ERROR, own(onError)],
  ] as const;
  for (const [state, callback] of callbacks) loginManager.addLoginStateCallback(state, callback);
  return () => {
    for (const [state, callback] of callbacks) loginManager.removeLoginStateCallback(state, callback);
  };
}
