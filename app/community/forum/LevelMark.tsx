import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {Mark} from './Mark.tsx';
import type {Post} from './records.ts';

/** How far a writer has come in the circle; a press tells how to get there. Nothing beside those without a name. */
export function LevelMark({user: {name, userLevel}}: Pick<Post, 'user'>) {
  if (!userLevel) return null;
  const explain = () =>
    showCustomConfirm({
      title: `${name}：${userLevel.levelName}`,
      content: '在易圈里读、赞、回复、解读，都能完成任务，得到经验。经验够了就升一级，最高 12 级。',
      btnSource: [{text: '知道了'}, {text: '去做任务', fun: () => void gotoNamed('taskIndex')}],
    });
  return (
    <Press reach={12} onPress={explain}>
      <Mark>{userLevel.levelName}</Mark>
    </Press>
  );
}
