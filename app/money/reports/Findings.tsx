/*
 * Lays out a written report as a column of cards: the conclusion, the reasons for and against, the
 * course of time, the masters' shared points and the ways to improve. Everything comes from the
 * one `report` and nothing is kept here. `Course` and `Improvements` get it whole and pick their
 * own parts, while `Side` draws both scales from the same kind of list.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Course} from './Course.tsx';
import {Improvements} from './Improvements.tsx';
import type {Written} from './Written.ts';

/** What was bought, the answer first. */
export const Findings = ({report}: {report: Written}) => {
  // `replyCount` is the whole that each `num` is a part of: 3 of 5 masters read 3/5 位.
  const {conclusion, findings, useGod, yingQi, helps, harms, viewPoints, replyCount} = report;
  // Texts and points serve as keys, so two equal ones in a list would clash. `ratio` goes straight
  // into the bar's width; the cast checks nothing, so it has to arrive as a percentage such as
  // 60%.
  return (
    <>
      <Card title="结论">
        <AdaptorText style={styles.conclusion}>{conclusion}</AdaptorText>
        {findings.map(text => (
          <AdaptorText key={text} style={styles.text}>
            {text}
          </AdaptorText>
        ))}
        <AdaptorText style={styles.text}>{useGod}。</AdaptorText>
        <AdaptorText style={styles.text}>应期：{yingQi}。</AdaptorText>
      </Card>
      <Card title="助力与阻力">
        <View style={styles.list}>
          <Side name="助力" reasons={helps} colour={colours.accentStrong} nothing="卦里没有明显的助力" />
          <Side name="阻力" reasons={harms} colour={colours.red} nothing="卦里没有明显的阻力" />
        </View>
      </Card>
      <Course report={report} />
      {viewPoints.length > 0 && (
        <Card title="大师们看重什么">
          <View style={styles.list}>
            {viewPoints.map(({point, note, num, ratio}) => (
              <View key={point} style={styles.opinion}>
                <View style={styles.line}>
                  <AdaptorText style={styles.point}>{point}</AdaptorText>
                  <AdaptorText style={styles.note}>{`${num}/${replyCount} 位`}</AdaptorText>
                </View>
                <View style={styles.track}>
                  <View style={[styles.bar, {width: ratio as `${number}%`, backgroundColor: colours.accentStrong}]} />
                </View>
                <AdaptorText style={styles.note}>{note}</AdaptorText>
              </View>
            ))}
          </View>
        </Card>
      )}
      <Improvements report={report} />
    </>
  );
};

/**
 * `helps` and `harms` share this shape. `weight` is a count of dots, so it must be a whole number
 * from 0 up: 3 draws three dots, and the label speaks the number for those who can't see them.
 * `nothing` is shown in place of an empty list.
 */
type SideProps = {name: string; reasons: Written['helps']; colour: string; nothing: string};

/** What lies on one of the scales, with its weight in dots. */
const Side = ({name, reasons, colour, nothing}: SideProps) => (
  <View style={styles.side}>
    <AdaptorText style={[styles.name, {color: colour}]}>{name}</AdaptorText>
    <View style={styles.reasons}>
      {reasons.length ? (
        reasons.map(({says, weight}) => (
          <View key={says} style={styles.line}>
            <AdaptorText style={styles.reason}>{says}</AdaptorText>
            <View role="img" aria-label={readable(`分量 ${weight}`, true)} style={styles.dots}>
              {Array.from({length: weight}, (_, index) => (
                <View key={index} style={[styles.dot, {backgroundColor: colour}]} />
              ))}
            </View>
          </View>
        ))
      ) : (
        <AdaptorText style={styles.note}>{nothing}</AdaptorText>
      )}
    </View>
  </View>
);

/**
 * `reason` and `point` may shrink, so a long text wraps and leaves room for the dots or the count
 * beside it. `track` clips its bar to the rounded ends.
 */
const styles = StyleSheet.create({
  conclusion: {marginBottom: 10, fontSize: type.title, lineHeight: 28, fontWeight: '600', color: colours.ink},
  text: {marginTop: 4, fontSize: type.text, lineHeight: 24, color: colours.soft},
  list: {gap: 16},
  side: {flexDirection: 'row', gap: 16},
  name: {fontSize: type.text, lineHeight: 24, fontWeight: '600'},
  reasons: {flex: 1, gap: 8},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  reason: {flexShrink: 1, fontSize: type.text, lineHeight: 24, color: colours.ink},
  dots: {flexDirection: 'row', gap: 4},
  dot: {width: 7, height: 7, borderRadius: 3.5},
  opinion: {gap: 6},
  point: {flexShrink: 1, fontSize: type.text, lineHeight: 22, color: colours.ink},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  track: {height: 6, borderRadius: 3, backgroundColor: colours.ground, overflow: 'hidden'},
  bar: {height: 6, borderRadius: 3},
});
