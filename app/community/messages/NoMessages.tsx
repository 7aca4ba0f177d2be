import {observer} from 'mobx-react-lite';
import {EmptyState, FailedState} from '../../ground/kit/States.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {newsManager} from './NewsManager.ts';

/** Stands in place of messages. Only the service can say that there are none. */
export const NoMessages = observer(function NoMessages({text}: {text: string}) {
  const manager = newsManager();
  if (manager.isHeard) return <EmptyState text={text} />;
  if (manager.isRefreshing || !manager.hasFailed) return <WaitingRows count={3} picture="round" />;
  return <FailedState text="消息没有收到，请检查网络" onPress={() => manager.refresh()} />;
});

/** The same in the row of something that has news now and then. */
export const noNews = (isHeard: boolean, text: string) =>
  isHeard ? text : newsManager().hasFailed ? '暂时收不到' : '收取中…';
