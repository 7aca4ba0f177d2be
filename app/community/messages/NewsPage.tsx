/*
 * Shows the message centre to a logged user and an invitation to log in to anyone else. As an
 * observer it follows the manager's state: the title tells of a running refresh, and the button
 * appears while something is unread. Refreshes are triggered by the hook below, not by rendering.
 */
import {NavigationContext} from '@react-navigation/native';
import CheckCheck from 'lucide-react-native/icons/check-check';
import {observer} from 'mobx-react-lite';
import {useContext, useEffect} from 'react';
import {AppState} from 'react-native';
import {Page} from '../../ground/kit/Page.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {Toast} from '../../ground/shell/Toast.ts';
import {LoginContext, LoginInvitation} from '../../ground/account/index.ts';
import {NewsCenter} from './NewsCenter.tsx';
import {newsManager} from './NewsManager.ts';
import {unreadTotal} from './unread.ts';

/** What people and the system have told the user. */
export const NewsPage = observer(function NewsPage() {
  const isLogged = LoginContext.isLogged();
  // Runs before the login is looked at, as hooks must; without a user `refresh` returns at once.
  useRefreshing();
  return (
    <Page
      title={newsManager().isRefreshing && isLogged ? '消息（收取中…）' : '消息'}
      name="消息页"
      scrolls={false}
      right={
        isLogged &&
        unreadTotal() > 0 && (
          <TitleButton icon={CheckCheck} onPress={readAll}>
            全部标为已读
          </TitleButton>
        )
      }
    >
      {isLogged ? <NewsCenter /> : <LoginInvitation text="登录后，解读和回复都在这里" />}
    </Page>
  );
});

/**
 * Success is told only after service and tables are done; a failure ends here without a toast.
 */
async function readAll() {
  await newsManager()
    .clearAllUnReadMessages()
    .then(
      () => Toast.show('已全部标为已读'),
      () => {},
    );
}

const SOON = 1000;

/** Coming back to the app, or to the tab, asks for what is new: once, however often that happens within a second. */
function useRefreshing() {
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    let waiting: ReturnType<typeof setTimeout> | undefined;
    const soon = () => {
      // `??=` keeps the first timer: triggers at 0, 300 and 900 ms give one refresh at 1000 ms.
      // Clearing `waiting` lets the next trigger start anew.
      waiting ??= setTimeout(() => {
        waiting = undefined;
        void newsManager().refresh();
      }, SOON);
    };
    const pressed = navigation?.addListener('tabPress' as never, soon);
    const returned = AppState.addEventListener('change', state => state === 'active' && soon());
    // A timer still pending is dropped too, so no refresh follows once the page is gone.
    return () => {
      clearTimeout(waiting);
      pressed?.();
      returned.remove();
    };
  }, [navigation]);
}
