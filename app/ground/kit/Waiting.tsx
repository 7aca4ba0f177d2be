import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Hairline} from './Card.tsx';
import {STILL_WAITING, useLate} from './frame/useLate.ts';

type Shape = {
  /** What stands before the lines: a person, a chart's tile, a cover. */
  picture?: 'round' | 'square' | 'wide';
  /** A button stands at the right end. */
  button?: boolean;
};

/** A row whose content is on its way, in grey and in its own shape. */
const WaitingRow = ({picture, button = false}: Shape) => (
  <View style={styles.row}>
    {picture && <View style={[styles.grey, styles[picture]]} />}
    <View style={styles.lines}>
      <View style={[styles.grey, styles.title]} />
      <View style={[styles.grey, styles.note]} />
    </View>
    {button && <View style={[styles.grey, styles.button]} />}
  </View>
);

/** As many as fill a screen, or the place that is left. */
export const WaitingRows = ({count = 10, ...shape}: Shape & {count?: number}) => (
  <View role="progressbar" aria-label={readable('加载中', true)} style={styles.rows}>
    {Array.from({length: count}, (_, index) => (
      <View key={index}>
        {index > 0 && <Hairline />}
        <WaitingRow {...shape} />
      </View>
    ))}
  </View>
);

/** After a while it says above such rows why nothing comes. */
export function Waits({children}: {children: ReactNode}) {
  const late = useLate();
  return (
    <>
      {late && <AdaptorText style={styles.word}>{STILL_WAITING}</AdaptorText>}
      {children}
    </>
  );
}

const styles = StyleSheet.create({
  word: {marginTop: space.margin, fontSize: type.side, color: colours.soft, textAlign: 'center'},
  rows: {
    flexShrink: 1,
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    paddingHorizontal: space.padding,
    paddingVertical: 10,
  },
  grey: {backgroundColor: colours.hairline},
  round: {width: 44, height: 44, borderRadius: 22},
  square: {width: 44, height: 44, borderRadius: 10},
  wide: {width: 120, height: 68, borderRadius: 8},
  lines: {flex: 1, gap: 8},
  title: {width: '55%', height: 16, borderRadius: 4},
  note: {width: '85%', height: 12, borderRadius: 4},
  button: {width: 62, height: 34, borderRadius: 17},
});
