import {observer} from 'mobx-react-lite';
import {EmptyState, FailedState} from '../../ground/kit/States.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {leadTo} from '../../ground/shell/powers.ts';
import {newsManager} from './NewsManager.ts';

type Props = {
  text: string;
  /** Names the act and the page that would bring the first one. */
  wayOn?: readonly [action: string, page: string];
};

/** Stands in place of messages. Only the service can say that there are none. */
export const NoMessages = observer(function NoMessages({text, wayOn}: Props) {
  const manager = newsManager();
  if (manager.isHeard)
    return <EmptyState text={text} action={wayOn?.[0]} onPress={wayOn && (() => leadTo(wayOn[1]))} />;
  if (manager.isRefreshing || !manager.hasFailed) return <WaitingRows count={3} picture="round" />;
  return <FailedState text="消息没有收到，请检查网络" onPress={() => manager.refresh()} />;
});

/** The same in the row of something that has news now and then. */
export const noNews = (isHeard: boolean, text: string) =>
  isHeard ? text : newsManager().hasFailed ? '暂时收不到' : '收取中…';
