import {useState} from 'react';
import {Image, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {isDeleted, type PaiPan, TimePlugIn} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {Config} from './Config.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours} from '../../ground/skins/look.ts';
import {getQiguaMethodAndInput} from './getQiguaMethodAndInput.ts';

const MAN = 1;
const HIDDEN = '****';

type Props = {
  paipan: PaiPan;
  /** The owner's identity is hidden. */
  isHideGZInfo?: boolean;
  /** In place of the panel's own row. */
  contentStyle?: StyleProp<ViewStyle>;
};

/** Who has cast a chart, how, and when it was saved; nothing for a chart that nobody has saved. */
export function UserInfo({paipan, isHideGZInfo = false, contentStyle}: Props) {
  const {user, zyData, saveTime} = paipan;
  if (!(paipan.id > 0)) return null;
  const isHidden = isHideGZInfo || isDeleted(paipan);
  const label = offerLabelOf(paipan);
  return (
    <View style={contentStyle ?? styles.panel}>
      <Avatar path={isHidden ? '' : user.headPhotoSource} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <AdaptorText asWritten numberOfLines={1} style={styles.name}>
            {isHidden ? HIDDEN : user.name}
          </AdaptorText>
          {!!user.gender && (
            <PictureView
              source={user.gender === MAN ? 'personalCenter/boy.png' : 'personalCenter/girl.png'}
              style={styles.gender}
            />
          )}
          {zyData && (
            <View style={styles.rate}>
              <AdaptorText style={styles.rateText}>
                {t('bus.userInfo.feedback')}:{Math.round(zyData.feedbackRate)}%
              </AdaptorText>
            </View>
          )}
        </View>
        <AdaptorText numberOfLines={1} style={styles.method}>
          {getQiguaMethodAndInput(paipan)}
        </AdaptorText>
      </View>
      <View style={styles.end}>
        <TimePlugIn time={saveTime} viewStyle={undefined} textStyle={styles.time} />
        {!!label && (
          <View style={styles.label}>
            <AdaptorText style={styles.labelText}>{t(`bus.userInfo.${label}`)}</AdaptorText>
          </View>
        )}
      </View>
    </View>
  );
}

/** What a chart with a high or a pinned reward is called. */
export function offerLabelOf({offerAmount = 0, topExpiryTime = 0}: {offerAmount?: number; topExpiryTime?: number}) {
  if (!Config.release.offerTop) return '';
  const isHigh = offerAmount >= Config.offerHighAmountNum;
  const isPinned = topExpiryTime > Date.now();
  if (isHigh) return isPinned ? 'highAmountSetTop' : 'highAmount';
  return isPinned ? 'setTop' : '';
}

/** The owner's picture; a sign for nobody in particular while there is none to show. */
function Avatar({path}: {path: string}) {
  const [failed, setFailed] = useState('');
  if (!path || failed === path) return <PictureView source="personalCenter/unLogin.png" style={styles.avatar} />;
  return <Image source={{uri: getAvatar(path)}} style={styles.avatar} onError={() => setFailed(path)} />;
}

const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingBottom: 12,
    marginBottom: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  avatar: {width: 35, height: 35, borderRadius: 17.5, backgroundColor: colours.ground},
  texts: {flex: 1, gap: 1},
  line: {flexDirection: 'row', alignItems: 'center', gap: 5},
  name: {flexShrink: 1, fontSize: 13, fontWeight: '500', color: colours.ink},
  gender: {width: 10, height: 10},
  rate: {borderRadius: 9, paddingHorizontal: 6, backgroundColor: colours.accentSoft},
  rateText: {fontSize: 11, color: colours.accent},
  method: {fontSize: 11, color: colours.faint},
  end: {alignItems: 'flex-end', gap: 2},
  time: {fontSize: 11, color: colours.faint},
  label: {borderWidth: 0.5, borderColor: colours.red, borderRadius: 2, paddingHorizontal: 3, marginRight: 5},
  labelText: {fontSize: 10, color: colours.red},
});
