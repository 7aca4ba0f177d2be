/*
 * Draws the card that offers a new version, with its news, a button to take it and a link to put
 * it off. It keeps no state and doesn't close itself: presses go to the callbacks, and the caller
 * decides what follows. Only the store link acts by itself, through `goPraise`, which also notes
 * the user as having answered, so that going there for an update puts off the request for a rating
 * too.
 */
import Columns from 'lucide-react-native/icons/columns-4';
import Crown from 'lucide-react-native/icons/crown';
import Rocket from 'lucide-react-native/icons/rocket';
import {ScrollView, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {isFpApp, isZBApp} from '../../ground/shell/device.ts';
import {t, readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {goPraise} from './RatingPrompt.ts';

export type DownloadModalProps = {
  /** What is new, with commas between the lines. */
  text?: string;
  serviceVersion?: string;
  APPIcon?: unknown;
  isDisplayNo?: boolean;
  /** Offers the store as another way. */
  isShowAppStore?: boolean;
  /**
   * `UpdateManager` passes the download here, or on iOS the way to the store.
   */
  onPressNow?(): void;
  onPressLater?(): void;
  /**
   * Takes the place of the card's whole style and isn't merged with it, so width, padding and
   * background must come along.
   */
  checkView?: StyleProp<ViewStyle>;
};

/** More lines than these scroll. */
const MOST_LINES = 4;

/** The offer of a new version. */
export function DownloadModal({text = '', isShowAppStore, onPressNow, onPressLater, checkView}: DownloadModalProps) {
  // Empty pieces fall out: "a,,b," gives a and b, and an empty text gives no lines and so no label
  // above them. A comma inside a sentence splits it in two.
  const lines = text.split(',').filter(Boolean);
  const list = lines.map((line, index) => (
    // Lines may repeat, and never change places.
    <AdaptorText key={index} style={styles.line}>
      {line}
    </AdaptorText>
  ));
  // Up to four lines stand in the card at their natural height; from the fifth on they move into a
  // scroll view of fixed height, so that long news can't push the buttons off the screen.
  return (
    <View role="dialog" aria-label={readable(t('public.download.title'), true)} style={checkView ?? styles.card}>
      <View style={[styles.sign, {backgroundColor: colours.accentSoft}]}>
        <Sign icon={isFpApp() ? Columns : isZBApp() ? Crown : Rocket} size={32} color={colours.accentStrong} />
      </View>
      <AdaptorText role="heading" style={styles.title}>
        {t('public.download.title')}
      </AdaptorText>
      {lines.length > 0 && <AdaptorText style={styles.label}>{t('public.download.newFunction')}</AdaptorText>}
      {lines.length > MOST_LINES ? <ScrollView style={styles.scroll}>{list}</ScrollView> : list}
      <Button style={styles.now} onPress={onPressNow}>
        {t('public.download.downloadNow')}
      </Button>
      <Press style={styles.link} onPress={onPressLater}>
        <AdaptorText style={styles.later}>{t('public.download.downloadLater')}</AdaptorText>
      </Press>
      {isShowAppStore && (
        <Press role="link" style={styles.link} onPress={() => void goPraise()}>
          <AdaptorText style={[styles.store, {color: colours.accentStrong}]}>前往应用商店更新</AdaptorText>
        </Press>
      )}
    </View>
  );
}

/**
 * The height of `scroll`, the `lineHeight` of `line` and `MOST_LINES` belong together: four lines
 * of 22 take 88 of the 100, which leaves 12 for the fifth. Change one and the others have to
 * follow.
 */
const styles = StyleSheet.create({
  card: {
    width: 300,
    alignSelf: 'center',
    paddingHorizontal: 24,
    paddingTop: 24,
    paddingBottom: 8,
    borderRadius: 14,
    backgroundColor: colours.card,
  },
  sign: {width: 64, height: 64, borderRadius: 32, alignSelf: 'center', alignItems: 'center', justifyContent: 'center'},
  title: {marginTop: 12, fontSize: type.bar, fontWeight: '600', color: colours.ink, textAlign: 'center'},
  label: {marginTop: 16, marginBottom: 4, fontSize: type.side, color: colours.faint},
  scroll: {height: 100},
  // The fifth line is cut in half, and so tells that there are more.
  line: {fontSize: type.text, lineHeight: 22, color: colours.soft},
  now: {marginTop: 20},
  link: {alignItems: 'center'},
  later: {fontSize: type.text, color: colours.soft},
  store: {fontSize: type.side},
});
