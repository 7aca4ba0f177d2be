import {observer} from 'mobx-react-lite';
import {EmptyState, FailedState, LoadingState} from '../kit/States.tsx';
import {NETWORK_FAILURE} from '../network/request.ts';
import {loggedIn} from '../shell/loggedIn.ts';
import {LoginContext} from './LoginContext.ts';
import {loginManager} from './loginManager.ts';
import {loginStore} from './loginStore.ts';

/**
 * Stands where a user would see what is theirs, and says what a login brings. Users whose phone keeps their login read that the
 * service can't be reached: they would think that they had been logged out.
 */
export const LoginInvitation = observer(function LoginInvitation({text}: {text: string}) {
  if (LoginContext.isLogging()) return <LoadingState text="正在登录" />;
  if (loginStore.isUnanswered)
    return <FailedState text={NETWORK_FAILURE} onPress={() => loginManager.autoLogin().catch(() => {})} />;
  return <EmptyState isMain text={text} action="登录 / 注册" onPress={() => loggedIn('')} />;
});
