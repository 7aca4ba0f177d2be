import Crown from 'lucide-react-native/icons/crown';
import Columns from 'lucide-react-native/icons/columns-4';
import Rocket from 'lucide-react-native/icons/rocket';
import {ScrollView, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {AutoLockButton} from '../../ground/kit/AutoLockButton.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {isFpApp, isZBApp} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {getStyle} from '../../ground/skins/index.ts';
import {goPraise} from './RatingPrompt.ts';

export type DownloadModalProps = {
  /** What is new, with commas between the lines. */
  text?: string;
  serviceVersion?: string;
  APPIcon?: unknown;
  isDisplayNo?: boolean;
  /** Offers the store as another way. */
  isShowAppStore?: boolean;
  onPressNow?(): void;
  onPressLater?(): void;
  checkView?: StyleProp<ViewStyle>;
};

/** More lines than these scroll. */
const MOST_LINES = 4;

/** The offer of a new version. */
export function DownloadModal({text = '', isShowAppStore, onPressNow, onPressLater, checkView}: DownloadModalProps) {
  const look = getStyle('downloadStyle').downloadPageStyle;
  const {bottomColor = '#2F86FF', viewBackgroundColor = '#FFFFFF', titleBackgroundColor = bottomColor} = look;
  const lines = text.split(',').filter(Boolean);
  const list = lines.map((line, index) => (
    // Lines may repeat, and never change places.
    <AdaptorText key={index} style={styles.line}>
      {line}
    </AdaptorText>
  ));
  return (
    <View
      role="dialog"
      aria-label={t('public.download.title')}
      style={checkView ?? [styles.card, {backgroundColor: viewBackgroundColor}]}
    >
      <View style={[styles.head, {backgroundColor: titleBackgroundColor}]}>
        <Sign icon={isFpApp() ? Columns : isZBApp() ? Crown : Rocket} size={40} color={look.titleColor} />
        <AdaptorText role="heading" style={[styles.title, {color: look.titleColor}]}>
          {t('public.download.title')}
        </AdaptorText>
      </View>
      <View style={styles.body}>
        <AdaptorText style={styles.label}>{t('public.download.newFunction')}</AdaptorText>
        {lines.length > MOST_LINES ? <ScrollView style={styles.scroll}>{list}</ScrollView> : list}
        <AutoLockButton style={[styles.now, {backgroundColor: bottomColor}]} onPress={onPressNow}>
          <AdaptorText style={styles.nowText}>{t('public.download.downloadNow')}</AdaptorText>
        </AutoLockButton>
        <AutoLockButton style={styles.link} onPress={onPressLater}>
          <AdaptorText style={styles.later}>{t('public.download.downloadLater')}</AdaptorText>
        </AutoLockButton>
        {isShowAppStore && (
          <AutoLockButton style={styles.link} onPress={goPraise}>
            <AdaptorText style={[styles.store, {color: bottomColor}]}>前往应用商店更新</AdaptorText>
          </AutoLockButton>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {width: 260, alignSelf: 'center', borderRadius: space.radius, overflow: 'hidden'},
  head: {alignItems: 'center', gap: 8, paddingVertical: 22},
  title: {fontSize: type.title, fontWeight: '600'},
  body: {paddingHorizontal: 20, paddingTop: 16, paddingBottom: 8},
  label: {fontSize: type.text, fontWeight: '600', color: colours.ink, marginBottom: 6},
  scroll: {height: 100},
  line: {fontSize: type.side, lineHeight: 22, color: colours.soft},
  now: {alignItems: 'center', height: 42, borderRadius: 21, marginTop: 16},
  nowText: {fontSize: type.text, fontWeight: '600', color: '#FFFFFF'},
  link: {alignItems: 'center'},
  later: {fontSize: type.side, color: colours.faint},
  store: {fontSize: type.side},
});
