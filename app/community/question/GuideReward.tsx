import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {FeedbackEvaluation} from './evaluations.ts';
import {markOf} from './floors.ts';
import type {MasterReply} from './records.ts';
import {type Floor, isPerson} from './talk.ts';
import type {Thread} from './Thread.ts';

/** From so many on it says how many have thanked the master. */
const MANY = 5;

/** Whether an asker is reminded of giving thanks: for what has proved wrong nobody does, and somebody must have been first. */
export const isGuided = (floor: Floor): floor is MasterReply =>
  floor.dataType === 2 &&
  (floor.rewardMyUserCount ?? 0) > 0 &&
  markOf(floor.exprReplys) !== FeedbackEvaluation.INACCURATE;

/** Invites the asker to thank a master whom others have thanked. */
export const GuideReward = observer(function GuideReward({thread, floor, onPress}: Props) {
  const {rewardMyUserCount: givers = 0, rewards = [], user} = floor;
  const isAgain = rewards.some(({user: giver}) => isPerson(giver.id, thread.viewer.userId));
  return (
    <View style={styles.line}>
      <View style={styles.texts}>
        <AdaptorText numberOfLines={1} style={styles.text}>
          {t(`bus.question.${isAgain ? 'guideAgain' : 'guide'}`, {name: user.nickName})}
        </AdaptorText>
        {givers >= MANY && <AdaptorText style={styles.note}>{t('bus.question.givers', {count: givers})}</AdaptorText>}
      </View>
      <Button small kind="soft" onPress={onPress}>
        {t(`bus.question.${isAgain ? 'rewardAgain' : 'act.reward'}`)}
      </Button>
    </View>
  );
});

type Props = {thread: Thread; floor: MasterReply; onPress(): void};

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 12},
  texts: {flex: 1},
  text: {fontSize: type.text, lineHeight: 21, color: colours.soft},
  note: {fontSize: type.caption, lineHeight: 16, color: colours.faint},
});
