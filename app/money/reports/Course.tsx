import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import type {Written} from './Findings.tsx';

const MOST = 3;

/** The months or days to come, each with a bar to the side to which it leans. */
export const Course = ({report: {course, follows}}: {report: Written}) => (
  <Card title="往后的走势" style={styles.list}>
    <AdaptorText style={styles.says}>{follows}，向右得力，向左受制</AdaptorText>
    {course.map(({name, from, weight, says}) => (
      <View key={name + from.day} style={styles.row}>
        <View style={styles.when}>
          <AdaptorText style={styles.name}>{name}</AdaptorText>
          <AdaptorText numberOfLines={1} style={styles.date}>{`${from.month}月${from.day}日`}</AdaptorText>
        </View>
        <View style={styles.track}>
          <View style={styles.half}>
            {weight < 0 && <Bar weight={-weight} colour={weight === -MOST ? colours.red : colours.outline} />}
          </View>
          <View style={styles.middle} />
          <View style={[styles.half, styles.good]}>
            {weight > 0 && <Bar weight={weight} colour={colours.accentStrong} />}
          </View>
        </View>
        <AdaptorText style={styles.says}>{says}</AdaptorText>
      </View>
    ))}
  </Card>
);

const Bar = ({weight, colour}: {weight: number; colour: string}) => (
  <View style={[styles.bar, {width: `${(weight / MOST) * 100}%`, backgroundColor: colour}]} />
);

const styles = StyleSheet.create({
  list: {gap: 10},
  row: {flexDirection: 'row', alignItems: 'center', gap: 12},
  when: {minWidth: 58},
  name: {fontSize: type.text, lineHeight: 20, fontWeight: '500', color: colours.ink},
  date: {fontSize: type.caption, lineHeight: 16, color: colours.faint},
  track: {flexDirection: 'row', alignItems: 'center', width: 73},
  half: {width: 36, alignItems: 'flex-end'},
  good: {alignItems: 'flex-start'},
  middle: {width: 1, height: 28, backgroundColor: colours.hairline},
  bar: {height: 8, borderRadius: 4},
  says: {flexShrink: 1, fontSize: type.side, lineHeight: 18, color: colours.soft},
});
