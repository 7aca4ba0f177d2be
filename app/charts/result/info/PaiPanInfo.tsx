import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {categoryText, isLyPaiPan, isOfBirth, isXsPaiPan, joined, type PaiPan} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {inFront, Press} from '../../../ground/kit/Press.tsx';
import {evenLines, wholeParts} from '../../../ground/kit/webStyle.ts';
import {spellsSigns, t} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {showCalendarModal} from '../../calendar/index.ts';
import {getQiguaMethodAndInput} from '../getQiguaMethodAndInput.ts';
import {getGuaZhu, isMovingTime, timeText} from './about.ts';

type Props = {
  paipan: PaiPan;
  /** The chart time's lunar date. */
  guaxiang: {nongli?: string};
  isHideGZInfo?: boolean;
  /** False below a title that says it already. */
  question?: boolean;
  /** Beside the question. */
  corner?: ReactNode;
  /** The owner's acts for it. */
  children?: ReactNode;
};

/** Above it stands what its owner can do. */
const BELOW = {top: 2, right: 0, bottom: 22, left: 0};

/** An age at the end of a line goes to the next one whole. */
const unbroken = (person: string) => person.replace(/\d(?=岁)/, '$&\u2060');

/** The question, and below it, quietly, about whom, when and how. Facts that nobody has told are left out. */
export function PaiPanInfo({paipan, guaxiang, isHideGZInfo, question = true, ...props}: Props) {
  const {corner, children} = props;
  // The category says what was read from pictures, and whether it is a he or a she.
  const isOfPictures = isXsPaiPan(paipan.paiPanTypeId);
  const how = !isOfPictures && getQiguaMethodAndInput(paipan);
  const person = getGuaZhu(isOfPictures ? {...paipan, sexName: ''} : paipan, isHideGZInfo);
  // Births have no time of asking: how they are read belongs to the person.
  const hasBirth = isOfBirth(paipan.paiPanTypeId);
  // The card below an unsaved hexagram says it, and changes it: nothing above may move with that.
  const category = isLyPaiPan(paipan.paiPanTypeId) && paipan.id === 0 ? '' : categoryText(paipan);
  const about = joined([category, unbroken(person), hasBirth && how]);
  // Spelled out, the lunar date would need a line of its own. The calendar has it.
  const nongli = spellsSigns() ? undefined : guaxiang.nongli;
  const time = (
    <AdaptorText style={styles.note}>
      {joined([timeText(paipan.theTime, nongli), !hasBirth && how])}
      {isMovingTime(paipan) && <AdaptorText style={styles.moving}> {t('bus.userInfo.MovingTime')}</AdaptorText>}
    </AdaptorText>
  );
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <View style={styles.texts}>
          {question && !!paipan.desc && (
            <AdaptorText byPeople role="heading" style={[styles.question, wholeParts(paipan.desc)]}>
              {paipan.desc}
            </AdaptorText>
          )}
          <View style={styles.about}>
            {!!about && <AdaptorText style={styles.note}>{about}</AdaptorText>}
            {children}
          </View>
        </View>
        {corner}
      </View>
      <Press role="link" reach={BELOW} onPress={() => void showCalendarModal({date: paipan.theTime})}>
        {time}
      </Press>
    </View>
  );
}

const styles = StyleSheet.create({
  block: {...inFront, gap: 2},
  head: {flexDirection: 'row', gap: 12},
  texts: {flex: 1, gap: 4},
  question: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink, ...evenLines},
  about: {flexDirection: 'row', flexWrap: 'wrap', columnGap: 10},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  moving: {fontSize: type.caption, color: colours.red},
});
