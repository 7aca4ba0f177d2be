import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {getStyle} from '../../ground/skins/index.ts';

export type ProgressProps = {
  text?: string;
  isDisplayNo?: boolean;
  APPIcon?: unknown;
  /** Cancels. */
  onPress?(): void;
  /** Both are missing until the first bytes have come. */
  receiveBytes?: number;
  totalBytes?: number;
};

const megabytes = (bytes: number) => (bytes / 1_048_576).toFixed(1);

/** How far a download has come. */
export function LoadProgressModal({text = '', onPress, receiveBytes, totalBytes = 0}: ProgressProps) {
  const {progressColor, downloadTextColor, viewBackgroundColor} = getStyle('downloadStyle').loadProgressPageStyle;
  // Some servers don't say how much will come.
  const isKnown = totalBytes > 0;
  const percent = isKnown ? Math.min(Math.floor(((receiveBytes ?? 0) / totalBytes) * 100), 100) : 0;
  const total = isKnown ? ` / ${megabytes(totalBytes)}` : '';
  return (
    <View
      role="dialog"
      aria-label={t('public.download.title')}
      style={[styles.card, {backgroundColor: viewBackgroundColor}]}
    >
      <AdaptorText role="heading" style={styles.title}>
        {t('public.download.title')}
      </AdaptorText>
      {text
        .split(',')
        .filter(Boolean)
        .map((line, index) => (
          <AdaptorText key={index} style={styles.line} numberOfLines={1}>
            {line}
          </AdaptorText>
        ))}
      <View role="progressbar" aria-valuenow={percent} aria-valuemin={0} aria-valuemax={100} style={styles.track}>
        <View style={[styles.done, {width: `${percent}%`, backgroundColor: progressColor}]} />
      </View>
      <View style={styles.numbers}>
        <AdaptorText style={styles.bytes}>
          {receiveBytes === undefined ? '正在连接…' : `${megabytes(receiveBytes)}${total} MB`}
        </AdaptorText>
        {isKnown && <AdaptorText style={[styles.bytes, {color: downloadTextColor}]}>{percent}%</AdaptorText>}
      </View>
      <Press style={styles.cancel} onPress={onPress}>
        <AdaptorText style={styles.cancelText}>{t('public.download.laterCancel')}</AdaptorText>
      </Press>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {width: 280, alignSelf: 'center', borderRadius: space.radius, paddingHorizontal: 20, paddingTop: 20},
  title: {fontSize: type.title, fontWeight: '600', color: colours.ink, textAlign: 'center', marginBottom: 8},
  line: {fontSize: type.side, lineHeight: 22, color: colours.soft},
  track: {height: 6, borderRadius: 3, marginTop: 14, backgroundColor: colours.ground, overflow: 'hidden'},
  done: {height: 6, borderRadius: 3},
  numbers: {flexDirection: 'row', justifyContent: 'space-between', marginTop: 8},
  bytes: {fontSize: type.side, color: colours.faint},
  cancel: {alignItems: 'center', marginTop: 6, marginBottom: 6},
  cancelText: {fontSize: type.text, color: colours.soft},
});
