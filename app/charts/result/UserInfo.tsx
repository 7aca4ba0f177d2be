import {StyleSheet, View} from 'react-native';
import {isDeleted, type PaiPan, TimePlugIn, TO_ONE_MASTER} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {Avatar} from '../../ground/kit/person/Avatar.tsx';
import {GenderSign} from '../../ground/kit/person/GenderSign.tsx';
import {PersonName} from '../../ground/kit/person/PersonName.tsx';
import {Config} from './Config.ts';
import {now} from '../../ground/shell/clock.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';

const HIDDEN = '****';

type Props = {
  paipan: PaiPan;
  /** The owner's identity is hidden. */
  isHideGZInfo?: boolean;
};

/** The user who has cast a chart, and when it was saved; nothing for a chart that nobody has saved. */
export function UserInfo({paipan, isHideGZInfo = false}: Props) {
  const {user, zyData, saveTime} = paipan;
  if (!(paipan.id > 0)) return null;
  const isHidden = isHideGZInfo || isDeleted(paipan);
  const label = offerLabelOf(paipan);
  return (
    <View style={styles.panel}>
      <Avatar
        isNamed
        size={28}
        name={user.name}
        source={getAvatar(user.headPhotoSource)}
        userId={user.id}
        emblem={user.emblem}
        hideGZInfo={isHidden}
      />
      <View style={styles.who}>
        <PersonName name={isHidden ? HIDDEN : user.name} userId={isHidden ? 0 : user.id} style={styles.name} />
        <GenderSign gender={user.gender} />
        {/* 0 is left out: newcomers have it, too, since nobody has answered them yet. */}
        {!!zyData?.feedbackRate && (
          <AdaptorText style={styles.note}>反馈率 {Math.round(zyData.feedbackRate)}%</AdaptorText>
        )}
      </View>
      {!!label && <AdaptorText style={styles.label}>{t(`bus.userInfo.${label}`)}</AdaptorText>}
      <TimePlugIn time={saveTime} style={styles.note} />
    </View>
  );
}

type Offered = {paipantype?: number; offerAmount?: number; topExpiryTime?: number};

/** The label of a chart with a high or a pinned reward, or of one that is for its owner's master alone. */
export function offerLabelOf({paipantype, offerAmount = 0, topExpiryTime = 0}: Offered) {
  if (paipantype === TO_ONE_MASTER) return 'oneToOne';
  if (!Config.release.offerTop) return '';
  const isHigh = offerAmount >= Config.offerHighAmountNum;
  const isPinned = topExpiryTime > now();
  if (isHigh) return isPinned ? 'highAmountSetTop' : 'highAmount';
  return isPinned ? 'setTop' : '';
}

const styles = StyleSheet.create({
  panel: {flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 10},
  who: {flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6},
  name: {flexShrink: 1, fontSize: type.side, fontWeight: '500', color: colours.ink},
  note: {fontSize: type.caption, color: colours.faint},
  label: {
    borderRadius: 4,
    paddingHorizontal: 5,
    fontSize: type.caption,
    fontWeight: '500',
    color: colours.gold,
    backgroundColor: colours.goldSoft,
  },
});
