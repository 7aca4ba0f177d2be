import {Menu, type MenuRow} from '../../ground/kit/Menu.tsx';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {BlackList} from '../../people/relations/index.ts';
import {type Post, TOPICS_CHANGED} from './records.ts';

/** By which the service finds what a report is about. */
const [TOPIC, POST] = [10, 11];

type Props = {
  post: Pick<Post, 'id' | 'topicId' | 'user' | 'isOwn' | 'summaryText'>;
  rows?: MenuRow[];
  onBlocked?(): void;
};

/** What can be done about something that somebody has written, behind what its place offers besides. */
export function PostMenu({post: {id, topicId, user, isOwn, summaryText}, rows = [], onBlocked}: Props) {
  const report = () =>
    gotoNamed('accusation', {
      content: summaryText,
      paipanId: topicId,
      replyId: id,
      replyType: id === topicId ? TOPIC : POST,
      reportedId: currentLogin.userId(),
      beReportedUser: user,
    });
  const block = async () => {
    if (!(await BlackList.toggle(user.id, user.name))) return;
    emitter.emit(TOPICS_CHANGED);
    onBlocked?.();
  };
  const all = [
    ...rows,
    ...(isOwn ? [] : [{text: '举报', onPress: () => void report()}]),
    // Nobody learns from their black list who an anonymous writer is.
    ...(isOwn || !user.id ? [] : [{text: `拉黑 ${user.name}`, danger: true, onPress: () => void block()}]),
  ];
  return all.length ? <Menu rows={all} /> : null;
}
