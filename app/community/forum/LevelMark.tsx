import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {ask} from '../../ground/network/ask.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {Mark} from './Mark.tsx';
import type {Post} from './records.ts';

/** How far a writer has come in the circle; a press tells how to get there. Nothing beside those without a name. */
export function LevelMark({user: {id, name, userLevel}}: Pick<Post, 'user'>) {
  if (!userLevel) return null;
  const explain = async () => {
    const {levelName, experience, levelObj} = (await ask('userTask', 'getCircleLevel', {userId: id}, {busy: true}))
      .data;
    showCustomConfirm({
      title: `${name}：${levelName}`,
      content: `经验 ${experience} / ${levelObj.maxExperience}。在易圈里读、赞、回复、解读，都能完成任务，得到经验`,
      btnSource: [{text: '知道了'}, {text: '去做任务', fun: () => void gotoNamed('taskIndex')}],
    });
  };
  return (
    <Press reach={12} onPress={() => void explain().catch(() => {})}>
      <Mark>{userLevel.levelName}</Mark>
    </Press>
  );
}
