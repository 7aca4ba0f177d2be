/*
 * Draws the coming stretches of time as stages in a card. The start of each is taken out and
 * becomes its note, so month 3 and day 5 read 3月5日; the rest goes to `Stages` as it is.
 */
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Stages} from '../../ground/kit/Stages.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import type {Written} from './Written.ts';

/** How the months or days to come treat the matter. */
export const Course = ({report: {course, follows}}: {report: Written}) => (
  <Card title="往后的走势">
    <AdaptorText style={styles.note}>{follows}，向右得力，向左受制</AdaptorText>
    <Stages stages={course.map(({from, ...stage}) => ({...stage, note: `${from.month}月${from.day}日`}))} />
  </Card>
);

const styles = StyleSheet.create({
  note: {marginBottom: 12, fontSize: type.side, lineHeight: 20, color: colours.soft},
});
