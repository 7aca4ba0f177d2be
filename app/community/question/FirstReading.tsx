import {StyleSheet} from 'react-native';
import type {LyGuaxiang} from '../../../almanac/liuyao/index.ts';
import {interpret} from '../../../almanac/liuyao/interpretation/interpret.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {saveToRead} from './ReleaseButton.tsx';
import {Verdict} from './Verdict.tsx';

/** The first sentence of a reading. The asker reads it at once, even as a guest. The rest comes from the service. */
export function FirstReading({page}: {page: ResultPageHandler}) {
  const {data, isSave} = page;
  const [first] = interpret(data.guaxiang as LyGuaxiang, data.paipan);
  const [answer, reasons] = first.text.split('\n');
  const held = [reasons && 'why', first.yingQi && 'when', first.advice && 'what'].filter(Boolean);
  /** A person in despair reads all there is to say at once, with no hint of more. */
  const isMore = !!reasons && !isSave;
  return (
    <Verdict
      title={t('bus.question.readings')}
      answer={answer}
      onPress={isMore ? () => void saveToRead(page) : undefined}
    >
      {isMore && (
        <AdaptorText style={styles.more}>{held.map(part => t(`bus.question.unsaved.${part}`)).join('、')}</AdaptorText>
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
