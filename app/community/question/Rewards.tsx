/*
 * Turns the reward records of an answer into lines, a picture or coin sign with its text, and
 * draws them as a list. What a line says depends on who reads: the amount, the reason and a reward
 * without coins are put into words for the receiver alone. Records that leave nothing to say drop
 * out first, so the fold and the number on its press go by lines, not by records.
 */
import Coins from 'lucide-react-native/icons/coins';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {RewardRow} from './records.ts';
import {isPerson} from './talk.ts';

type Props = {
  rewards?: RewardRow[];
  viewerId: number;
  /** Whether a message has led to it. */
  isNew?(id: number): boolean;
};

/** More of them open with a press. */
const FEW = 3;

/** The rewards of an answer. Only their receiver reads how many coins there were, and that there were none. */
export function Rewards({rewards = [], viewerId, isNew}: Props) {
  const lines = rewards.flatMap(reward => {
    const {id, gift, rewardMoney, rewardReason, toUserId, rewardFromNickName: giver} = reward;
    const isReceiver = isPerson(toUserId, viewerId);
    const icon = gift ? (
      <PictureView source={{uri: DomainUtil.getImgUrl(gift.icon)}} style={PICTURE} />
    ) : (
      <Sign icon={Coins} size={16} color={colours.gold} />
    );
    // A gift goes before coins: the money and reason of the same record aren't told then, and
    // everybody reads how many were given.
    if (gift) return {id, icon, text: t('bus.question.gift', {giver, name: gift.giftName, count: gift.giftNum})};
    if (rewardMoney > 0) {
      const amount = isReceiver ? ` ${coinText(rewardMoney)}` : '';
      const reason = isReceiver && rewardReason ? `：${rewardReason}` : '';
      return {id, icon, text: t('bus.question.rewarded', {giver}) + amount + reason};
    }
    // Without a gift or coins there is a line only for a receiver who was given a reason. The
    // empty list makes flatMap drop the record.
    return isReceiver && rewardReason ? {id, icon, text: t('bus.question.noReward') + rewardReason} : [];
  });
  // Stands before the early return, since React needs the same hooks in each render.
  const [isLong, setLong] = useState(false);
  if (!lines.length) return null;
  // Four lines are shown whole, five become three and a press, so that a press never opens just
  // one more.
  const shown = isLong || lines.length <= FEW + 1 ? lines : lines.slice(0, FEW);
  return (
    <View style={styles.list}>
      {shown.map(({id, icon, text}) => (
        <View key={id} style={styles.line}>
          {icon}
          <AdaptorText style={styles.text}>{text}</AdaptorText>
          {isNew?.(id) && <AdaptorText style={styles.new}>{t('bus.question.new')}</AdaptorText>}
        </View>
      ))}
      {shown.length < lines.length && (
        <Press reach={8} style={styles.more} onPress={() => setLong(true)}>
          <AdaptorText style={styles.text}>{t('bus.question.allRewards', {count: lines.length})}</AdaptorText>
        </Press>
      )}
    </View>
  );
}

const PICTURE = {width: 18, height: 18};

const styles = StyleSheet.create({
  list: {gap: 4, marginTop: 10},
  more: {alignSelf: 'flex-start'},
  line: {flexDirection: 'row', alignItems: 'center', gap: 6},
  text: {flexShrink: 1, fontSize: type.side, lineHeight: 20, color: colours.gold},
  new: {fontSize: type.caption, fontWeight: '600', color: colours.red},
});
