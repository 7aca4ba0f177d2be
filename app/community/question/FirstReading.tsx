import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import type {BaziGuaxiang} from '../../../almanac/bazi/index.ts';
import {readBirth} from '../../../almanac/fortune/readBirth.ts';
import type {LyGuaxiang} from '../../../almanac/liuyao/index.ts';
import {type Interpretation, interpret} from '../../../almanac/liuyao/interpretation/interpret.ts';
import {isBzPaiPan, isLyPaiPan, type PaiPanPage, SexEnum} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {cardOf, isHeldUp} from './cardOf.ts';
import {MatterRead, Matters} from './Matters.tsx';
import {readingsKey} from './Readings.tsx';
import {saveToRead} from './ReleaseButton.tsx';
import {Verdict} from './Verdict.tsx';

/** As the service will do it, the most important one first. */
function interpretationsOf({guaxiang, paipan}: PaiPanPage): Interpretation[] {
  const {paiPanTypeId, sex, type1, theTime} = paipan;
  if (isLyPaiPan(paiPanTypeId)) {
    const card = cardOf(paipan);
    return card?.shows === 'reading' ? interpret(guaxiang as LyGuaxiang, {...card.asked, theTime}) : [];
  }
  // Two people are compared by those who know them.
  if (!isBzPaiPan(paiPanTypeId) || 'hePan' in guaxiang) return [];
  const asked = {isMan: sex === SexEnum.man, type1, year: new Date().getFullYear()};
  return readBirth(guaxiang as unknown as BaziGuaxiang, asked).toSorted((one, other) => other.level - one.level);
}

/**
 * The first sentence of a reading, or what has to be asked before it. The asker reads and answers it at once, even as a guest. The
 * rest comes from the service.
 */
export const FirstReading = observer(function FirstReading({page}: {page: ResultPageHandler}) {
  const {data, isSave, isPaipanType, paipan, answerCard} = page;
  const card = cardOf(paipan);
  if (isHeldUp(card)) return null;
  const title = t(readingsKey(paipan));
  // The lines stay where they are when it comes.
  if (!card && isLyPaiPan(paipan.paiPanTypeId))
    return <Verdict title={title} answer={t('bus.question.reading')} foot={<></>} />;
  const answering = {
    paipan,
    answer: answerCard,
  };
  if (card?.shows === 'matters')
    return <Verdict title={title} answer={t('bus.question.card.matter')} asks foot={<Matters {...answering} />} />;
  const [first] = interpretationsOf(data);
  if (!first) return null;
  const [answered, reasons] = first.text.split('\n');
  const held = [reasons && 'why', first.advice && 'what', first.yingQi && 'when'].filter(Boolean).slice(0, 2);
  const isMore = !!reasons && !isSave;
  const rest = isMore && (
    <View style={styles.held}>
      <AdaptorText style={styles.more}>{held.map(part => t(`bus.question.unsaved.${part}`)).join('、')}</AdaptorText>
      <AdaptorText style={[styles.free, {color: colours.accentStrong}]}>{t('bus.question.unsaved.free')}</AdaptorText>
    </View>
  );
  return (
    <Verdict
      title={title}
      answer={answered}
      onPress={isMore ? () => void saveToRead(page) : undefined}
      // Masters rely on the category of a published question.
      foot={card?.shows === 'reading' && !isPaipanType && <MatterRead key={card.kind} card={card} {...answering} />}
    >
      {rest}
    </Verdict>
  );
});

const styles = StyleSheet.create({
  held: {flexDirection: 'row', flexWrap: 'wrap', columnGap: 8},
  more: {fontSize: type.text, lineHeight: 24, color: colours.soft},
  free: {fontSize: type.text, lineHeight: 24, fontWeight: '600'},
});
