import {StyleSheet} from 'react-native';
import type {BaziGuaxiang} from '../../../almanac/bazi/index.ts';
import {readBirth} from '../../../almanac/fortune/readBirth.ts';
import {isUnclear} from '../../../almanac/liuyao/asked/subjectOf.ts';
import type {LyGuaxiang} from '../../../almanac/liuyao/index.ts';
import {type Interpretation, interpret} from '../../../almanac/liuyao/interpretation/interpret.ts';
import {isBzPaiPan, isLyPaiPan, type PaiPanPage, SexEnum} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {readingsKey} from './Readings.tsx';
import {saveToRead} from './ReleaseButton.tsx';
import {Verdict} from './Verdict.tsx';

/** As the service will do it, the most important one first. */
function interpretationsOf({guaxiang, paipan}: PaiPanPage): Interpretation[] {
  const {paiPanTypeId, sex, type1} = paipan;
  if (isLyPaiPan(paiPanTypeId)) return interpret(guaxiang as LyGuaxiang, paipan);
  // Two people are compared by those who know them.
  if (!isBzPaiPan(paiPanTypeId) || 'hePan' in guaxiang) return [];
  const asked = {isMan: sex === SexEnum.man, type1, year: new Date().getFullYear()};
  return readBirth(guaxiang as unknown as BaziGuaxiang, asked).toSorted((one, other) => other.level - one.level);
}

/** The first sentence of a reading. The asker reads it at once, even as a guest. The rest comes from the service. */
export function FirstReading({page}: {page: ResultPageHandler}) {
  const {data, isSave} = page;
  const [first] = interpretationsOf(data);
  if (!first) return null;
  const [answer, reasons] = first.text.split('\n');
  const held = [reasons && 'why', first.yingQi && 'when', first.advice && 'what'].filter(Boolean);
  /** A person in despair reads all there is to say at once, with no hint of more. */
  const isMore = !!reasons && !isSave;
  const isToBeTold = !isSave && isLyPaiPan(data.paipan.paiPanTypeId) && isUnclear(data.paipan);
  return (
    <Verdict
      title={t(readingsKey(data.paipan))}
      answer={answer}
      onPress={isMore || isToBeTold ? () => void saveToRead(page) : undefined}
    >
      {isMore && (
        <AdaptorText style={styles.more}>{held.map(part => t(`bus.question.unsaved.${part}`)).join('、')}</AdaptorText>
      )}
      {isToBeTold && (
        <AdaptorText style={[styles.free, {color: colours.accentStrong}]}>{t('bus.question.unsaved.tell')}</AdaptorText>
      )}
      {isMore && (
        <AdaptorText style={[styles.free, {color: colours.accentStrong}]}>{t('bus.question.unsaved.free')}</AdaptorText>
      )}
    </Verdict>
  );
}

const styles = StyleSheet.create({
  more: {fontSize: type.text, lineHeight: 24, color: colours.soft},
  free: {fontSize: type.text, lineHeight: 24, fontWeight: '600'},
});
