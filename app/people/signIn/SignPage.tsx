/*
 * Shows the daily sign-in: a prompt, a row of days with their rewards, and the button to sign.
 * Loaded fetches the state and gives Streak both the answer and a way to fetch it again. Streak
 * keeps no copy, so after signing in the days and the button change through that second fetch.
 * Prompt and rewards are worked out by promptOf and rewardOf from the same answer.
 */
import Check from 'lucide-react-native/icons/check';
import Coins from 'lucide-react-native/icons/coins';
import {StyleSheet, View} from 'react-native';
import {ask} from '../../ground/network/ask.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {promptOf, rewardOf, type SignInfo} from './promptOf.ts';

const showRules = () =>
  showCustomConfirm({
    title: '签到规则',
    content:
      '每天可以签到一次，以北京时间 0 点为界。连续七天为一轮，越往后奖励越多；中断后从第一天重新开始。易币签到后立即到账。',
    btnSource: [{text: '知道了'}],
  });

/** A coin or a part of one for each day on which the user looks in. */
export const SignPage = () => (
  <Page title="每日签到" name="用户签到页" right={<TitleButton onPress={showRules}>规则</TitleButton>}>
    <Loaded fresh load={() => ask('signAction', 'getSignInfo')}>
      {(info, again) => <Streak info={info} again={again} />}
    </Loaded>
  </Page>
);

/**
 * Days are numbered by position, and the keys of dayRewards serve just as React keys. With
 * continueDay 3 the indexes 0 to 2 are done, so days 1 to 3 get a check and day 4 still shows
 * coins.
 */
function Streak({info, again}: {info: SignInfo; again(): Promise<void>}) {
  const {isSign, continueDay, dayRewards} = info;
  const signIn = async () => {
    // A failure becomes undefined instead of an exception, so that the state is fetched again in
    // either case.
    const signed = await ask('signAction', 'signIn', {}, {busy: true}).catch(() => undefined);
    // They may have signed on another phone.
    await again();
    // Without a successful answer there is no reward to announce, and listeners have no new user
    // data to fetch.
    if (!signed) return;
    Toast.show(signed.succText);
    // Tells the rest of the app that the user's data has changed, since signing in can add to it.
    ListenerManager.sendListener(ListenerManager.NAME.userDataUpdated);
  };
  return (
    <Card>
      <AdaptorText role="heading" style={styles.prompt}>
        {promptOf(info)}
      </AdaptorText>
      <View style={styles.days}>
        {Object.keys(dayRewards).map((key, index) => (
          <Day key={key} day={index + 1} reward={rewardOf(info, index + 1)} isDone={index < continueDay} />
        ))}
      </View>
      <Button disabled={isSign} onPress={signIn}>
        {isSign ? '今天已签到' : '签到'}
      </Button>
    </Card>
  );
}

/**
 * The column is narrow, so just the first word of the reward is drawn: "5 coins" becomes +5, and
 * an empty reward a dash. The label carries the full reward and whether the day is done, which the
 * picture otherwise tells by icon and colour alone.
 */
const Day = ({day, reward, isDone}: {day: number; reward: string; isDone: boolean}) => (
  <View
    role="img"
    aria-label={readable(`第 ${day} 天，${reward || '没有奖励'}${isDone ? '，已签到' : ''}`, true)}
    style={[styles.day, isDone && {backgroundColor: colours.accentSoft}]}
  >
    <AdaptorText style={styles.number}>{`第${day}天`}</AdaptorText>
    <Sign icon={isDone ? Check : Coins} size={20} color={isDone ? colours.accentStrong : colours.gold} />
    <AdaptorText numberOfLines={1} style={[styles.reward, isDone && {color: colours.accentStrong}]}>
      {reward ? `+${reward.split(' ')[0]}` : '–'}
    </AdaptorText>
  </View>
);

/**
 * flex: 1 gives the days equal widths, however many the answer holds.
 */
const styles = StyleSheet.create({
  prompt: {textAlign: 'center', fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  days: {flexDirection: 'row', gap: 6, marginVertical: 20},
  day: {flex: 1, alignItems: 'center', gap: 6, paddingVertical: 10, borderRadius: 8, backgroundColor: colours.ground},
  number: {fontSize: type.caption, color: colours.soft},
  reward: {fontSize: type.side, fontWeight: '600', color: colours.gold},
});
