/*
 * Shows a running download as a bar, an amount in megabytes and, where the size is known, a
 * percentage. It holds no state: `UpdateDownload` first shows it with the text and a way to
 * cancel, then updates it with new byte counts as they are reported. Each drawing is worked out
 * from the props alone.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {t, readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';

export type ProgressProps = {
  text?: string;
  isDisplayNo?: boolean;
  APPIcon?: unknown;
  /** Cancels. */
  onPress?(): void;
  /** Both are missing until the first bytes have come. */
  receiveBytes?: number;
  /**
   * Zero or missing means that the size is unknown.
   */
  totalBytes?: number;
};

/**
 * One megabyte is 1024 × 1024 bytes here, so 1,572,864 bytes read as 1.5.
 */
const megabytes = (bytes: number) => (bytes / 1_048_576).toFixed(1);

/** How far a download has come. */
export function LoadProgressModal({text = '', onPress, receiveBytes, totalBytes = 0}: ProgressProps) {
  // Some servers don't say how much will come.
  const isKnown = totalBytes > 0;
  // Rounding down keeps 100 for a download that has all its bytes: 999 of 1000 gives 99. The upper
  // limit keeps the bar inside its track when more arrives than was announced, as 1100 of 1000
  // would give 110. With an unknown size the bar stays empty.
  const percent = isKnown ? Math.min(Math.floor(((receiveBytes ?? 0) / totalBytes) * 100), 100) : 0;
  // Gives "1.5 / 3.0 MB" with a known size and "1.5 MB" without one.
  const total = isKnown ? ` / ${megabytes(totalBytes)}` : '';
  // A missing count shows the connecting text, while a count of 0 already shows "0.0 MB"; so the
  // check is for undefined and not for a falsy value.
  return (
    <View role="dialog" aria-label={readable(t('public.download.title'), true)} style={styles.card}>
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
        <View style={[styles.done, {width: `${percent}%`, backgroundColor: colours.accentStrong}]} />
      </View>
      <View style={styles.numbers}>
        <AdaptorText style={styles.bytes}>
          {receiveBytes === undefined ? '正在连接…' : `${megabytes(receiveBytes)}${total} MB`}
        </AdaptorText>
        {isKnown && <AdaptorText style={styles.bytes}>{percent}%</AdaptorText>}
      </View>
      <Press style={styles.cancel} onPress={onPress}>
        <AdaptorText style={styles.cancelText}>{t('public.download.laterCancel')}</AdaptorText>
      </Press>
    </View>
  );
}

/**
 * `done` gets its width while drawing, and `track` clips it to the rounded ends. Digits of equal
 * width keep the numbers from jittering as they change.
 */
const styles = StyleSheet.create({
  card: {
    width: 300,
    alignSelf: 'center',
    paddingHorizontal: 24,
    paddingTop: 22,
    borderRadius: 14,
    backgroundColor: colours.card,
  },
  title: {marginBottom: 8, fontSize: type.bar, fontWeight: '600', color: colours.ink, textAlign: 'center'},
  line: {fontSize: type.text, lineHeight: 24, color: colours.soft},
  track: {height: 6, borderRadius: 3, marginTop: 16, backgroundColor: colours.hairline, overflow: 'hidden'},
  done: {height: 6, borderRadius: 3},
  numbers: {flexDirection: 'row', justifyContent: 'space-between', marginTop: 8},
  bytes: {fontSize: type.side, color: colours.faint, fontVariant: ['tabular-nums']},
  cancel: {alignItems: 'center', marginVertical: 4},
  cancelText: {fontSize: type.body, color: colours.soft},
});
