import Ellipsis from 'lucide-react-native/icons/ellipsis';
import {isFormatted} from '../../../markup/bbcodeToHtml.ts';
import {Menu} from '../../ground/kit/Menu.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours} from '../../ground/skins/look.ts';
import {BlackList} from '../../people/relations/index.ts';
import {type Post, TOPICS_CHANGED} from './records.ts';

/** The numbers by which the service finds what a report is about. */
const [TOPIC, POST] = [10, 11];

type Props = {
  post: Pick<Post, 'id' | 'topicId' | 'user' | 'isOwn' | 'text' | 'summaryText' | 'upSum'>;
  /** In a line of text, not in a title bar. */
  small?: boolean;
  onBlocked?(): void;
};

/** Nothing can be done about a plain topic of one's own. */
export const hasActs = ({isOwn, text}: Pick<Post, 'isOwn' | 'text'>) => !isOwn || isFormatted(text);

/** What can be done about something that somebody has written. */
export function PostMenu({post: {id, topicId, user, isOwn, text, summaryText, upSum}, small, onBlocked}: Props) {
  const isTopic = id === topicId;
  const report = () =>
    gotoNamed('accusation', {
      content: summaryText,
      paipanId: topicId,
      replyId: id,
      replyType: isTopic ? TOPIC : POST,
      reportedId: currentLogin.userId(),
      beReportedUser: user,
    });
  const block = async () => {
    if (!(await BlackList.toggle(user.id, user.name))) return;
    emitter.emit(TOPICS_CHANGED);
    onBlocked?.();
  };
  const edit = async () => (await import('./editArticle.ts')).editArticle(topicId, {busy: true}).catch(() => {});
  const rows = [
    ...(isTopic && isOwn && isFormatted(text) ? [{text: '编辑', onPress: () => void edit()}] : []),
    // Below a topic their faces stand.
    ...(isTopic || !upSum ? [] : [{text: '赞过的人', onPress: () => router.push('upUserPage', {id})}]),
    ...(isOwn ? [] : [{text: '举报', onPress: () => void report()}]),
    // Nobody learns from their black list who an anonymous writer is.
    ...(isOwn || !user.id ? [] : [{text: `拉黑 ${user.name}`, danger: true, onPress: () => void block()}]),
  ];
  if (!rows.length) return null;
  return (
    <Menu small={small} rows={rows}>
      {small ? <Sign icon={Ellipsis} size={18} color={colours.faint} /> : undefined}
    </Menu>
  );
}
