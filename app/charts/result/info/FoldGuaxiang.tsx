import {StyleSheet, View} from 'react-native';
import {hasCategory, type PaiPan, qiguaType} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {colours} from '../../../ground/skins/look.ts';

type Props = {
  paipan: PaiPan;
  /** The chart time's lunar date. */
  guaxiang: {nongli?: string};
  isHideGZInfo?: boolean;
  /** For small cards. */
  isMiniInfo?: boolean;
  /** Room for what stands in the block's corner. */
  corner?: number;
};

/** What was asked, about whom and when. */
export function FoldGuaxiang({paipan, guaxiang, isHideGZInfo = false, isMiniInfo = false, corner = 0}: Props) {
  const {desc, theTime} = paipan;
  const text = isMiniInfo ? styles.miniText : styles.text;
  return (
    <View style={styles.block}>
      <Line label="占问： " text={text} style={{paddingRight: corner}} isBold>
        {desc}
      </Line>
      <Line label="占类： " text={text} style={{paddingRight: corner}}>
        {categoryText(paipan)}
      </Line>
      <Line label="卦主： " text={text}>
        {getGuaZhu(paipan, isHideGZInfo)}
      </Line>
      <View style={styles.line}>
        <AdaptorText style={text}>{'时间： '}</AdaptorText>
        {/* Where there is no room for both dates, the lunar one goes below as a whole. */}
        <View style={styles.times}>
          {timeTexts(theTime, guaxiang.nongli).map(part => (
            <AdaptorText key={part} style={text}>
              {part}
            </AdaptorText>
          ))}
          {isMovingTime(paipan) && <AdaptorText style={styles.movingTime}>{t('bus.userInfo.MovingTime')}</AdaptorText>}
        </View>
      </View>
    </View>
  );
}

type LineProps = {label: string; text: object; style?: object; isBold?: boolean; children: React.ReactNode};

/** A long text goes on below itself, not below its label. */
const Line = ({label, text, style, isBold, children}: LineProps) => (
  <View style={[styles.line, style]}>
    <AdaptorText style={[text, isBold && styles.bold]}>{label}</AdaptorText>
    <AdaptorText style={[text, styles.rest, isBold && styles.bold]}>{children}</AdaptorText>
  </View>
);

type Category = Pick<PaiPan, 'type1' | 'type2' | 'type1Name' | 'type2Name'>;

export const categoryText = ({type1Name, type2Name, ...category}: Category) =>
  hasCategory(category) ? `${type1Name}·${type2Name}` : '未填写';

export function getGuaZhu({name, sexName, age, profession}: Partial<PaiPan>, isHideGZInfo = false) {
  if (!name && !sexName && !age && !profession) return '未填写';
  const who = name && (isHideGZInfo ? 'Ruvazu用户 ' : `${name} `);
  return [who, sexName && `${sexName} `, age && `${age}岁 `, profession].filter(Boolean).join('');
}

const WEEKDAYS = '日一二三四五六';

/** Wall-clock time in China: nothing here may read it in the phone's own zone. */
function timeTexts(theTime: string, nongli = '') {
  const weekday = WEEKDAYS[new Date(`${theTime.slice(0, 10)}T00:00:00Z`).getUTCDay()] ?? '';
  return [`${theTime.length > 16 ? theTime : `${theTime}:00`} 周${weekday} `, `(${nongli})`];
}

export const timeText = (theTime: string, nongli?: string) => timeTexts(theTime, nongli).join('');

/** Of a chart cast with two numbers: whether the time gave its moving line. */
export function isMovingTime({qigua, input}: Pick<PaiPan, 'qigua' | 'input'>) {
  return qigua === qiguaType.EVEN && input?.split(',')[3]?.trim() === 'true';
}

const styles = StyleSheet.create({
  block: {gap: 3},
  line: {flexDirection: 'row', alignItems: 'flex-start'},
  rest: {flex: 1},
  times: {flex: 1, flexDirection: 'row', flexWrap: 'wrap'},
  text: {fontSize: 15, lineHeight: 20, color: '#000000'},
  miniText: {fontSize: 12, lineHeight: 16, color: '#000000'},
  bold: {fontWeight: '700'},
  movingTime: {marginLeft: 2, fontSize: 7, color: colours.red},
});
