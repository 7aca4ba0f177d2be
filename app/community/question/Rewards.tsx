import Coins from 'lucide-react-native/icons/coins';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {RewardRow} from './records.ts';
import {isPerson} from './talk.ts';

/** What an answer has earned. Only whoever got them reads how many coins, and that there were none. */
export function Rewards({rewards = [], viewerId}: {rewards?: RewardRow[]; viewerId: number}) {
  const lines = rewards.flatMap(reward => {
    const {id, gift, rewardMoney, rewardReason, toUserId, rewardFromNickName: giver} = reward;
    const isReceiver = isPerson(toUserId, viewerId);
    const icon = gift ? (
      <PictureView source={{uri: DomainUtil.getImgUrl(gift.icon)}} style={PICTURE} />
    ) : (
      <Sign icon={Coins} size={16} color={colours.gold} />
    );
    if (gift) return {id, icon, text: t('bus.question.gift', {giver, name: gift.giftName, count: gift.giftNum})};
    if (rewardMoney > 0) {
      const amount = isReceiver ? ` ${coinText(rewardMoney)}` : '';
      const reason = isReceiver && rewardReason ? `：${rewardReason}` : '';
      return {id, icon, text: t('bus.question.rewarded', {giver}) + amount + reason};
    }
    return isReceiver && rewardReason ? {id, icon, text: t('bus.question.noReward') + rewardReason} : [];
  });
  if (!lines.length) return null;
  return (
    <View style={styles.list}>
      {lines.map(({id, icon, text}) => (
        <View key={id} style={styles.line}>
          {icon}
          <AdaptorText style={styles.text}>{text}</AdaptorText>
        </View>
      ))}
    </View>
  );
}

const PICTURE = {width: 18, height: 18};

const styles = StyleSheet.create({
  list: {gap: 4, marginTop: 10},
  line: {flexDirection: 'row', alignItems: 'center', gap: 6},
  text: {flexShrink: 1, fontSize: type.side, lineHeight: 20, color: colours.gold},
});
