import {StyleSheet, View} from 'react-native';
import type {PaiPan} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {colours, type} from '../../ground/skins/look.ts';

type Props = {
  /** A four-pillars chart with the person that it is about. */
  data: {paipan: Pick<PaiPan, 'desc' | 'name' | 'sexName' | 'theTime'> & {city?: string}; guaxiang: {nongli?: string}};
  showCalendar?(): void;
};

/** Whose four pillars stand below: the question, the person, and their birth by both calendars. */
export function BzMingzhuInfo({data: {paipan, guaxiang}, showCalendar}: Props) {
  const {desc, name, sexName, city, theTime} = paipan;
  const lunar = <Row label="农历" text={guaxiang.nongli} isGrey />;
  return (
    <View style={styles.block}>
      <Row label="占问" text={desc} />
      <View style={styles.ends}>
        <Row label="姓名" text={name} />
        <Row label="性别" text={sexName} />
      </View>
      <Row label="出生地点" text={city} />
      <Row label="公历" text={theTime} />
      {showCalendar ? (
        <Press aria-label="日历" onPress={showCalendar}>
          {lunar}
        </Press>
      ) : (
        lunar
      )}
    </View>
  );
}

const Row = ({label, text, isGrey}: {label: string; text?: string; isGrey?: boolean}) => (
  <View style={[styles.row, isGrey && styles.grey]}>
    <AdaptorText numberOfLines={1} style={styles.text}>{`${label}：${text || '未填写'}`}</AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  block: {marginBottom: 10},
  ends: {flexDirection: 'row', justifyContent: 'space-between'},
  row: {minHeight: 28, paddingHorizontal: 10, justifyContent: 'center', backgroundColor: colours.card},
  grey: {backgroundColor: colours.ground},
  text: {fontSize: type.text, color: colours.ink},
});
