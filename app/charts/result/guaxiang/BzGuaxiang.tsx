/*
 * Cuts the string of pillars into pairs of signs and draws each pair as a column: caption, the two
 * signs one under the other, then the reading. The colour of a sign is found by its name in a
 * joint list of stems and branches.
 */
import {StyleSheet, View} from 'react-native';
import {guaxiangRules, Reading, tianGan, Zhi} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {colours, space, type} from '../../../ground/skins/look.ts';

type Props = {
  data: {guaxiang?: {sizhu?: string}};
};

const names = ['年柱', '月柱', '日柱', '时柱'];
const signs = [...tianGan, ...Zhi.diZhi];

/** A four-pillars chart: each pillar's stem over its branch, in the colours of their elements. */
export function BzGuaxiang({data: {guaxiang = {}}}: Props) {
  // Spaces go first, so that no pair straddles one: '甲子 乙丑' gives 甲子 and 乙丑. A missing or empty
  // `sizhu` gives no columns, since match returns null when nothing fits, and an odd last sign
  // would be dropped.
  const pillars = guaxiang.sizhu?.replace(/\s/g, '').match(/../g) ?? [];
  return (
    <View style={styles.chart}>
      {pillars.map((pillar, index) => (
        <View key={index} style={styles.pillar}>
          <AdaptorText style={styles.name}>{names[index]}</AdaptorText>
          {[...pillar].map((sign, at) => (
            <AdaptorText key={at} asWritten style={[styles.sign, {color: colourOf(sign)}]}>
              {sign}
            </AdaptorText>
          ))}
          <Reading of={pillar} />
        </View>
      ))}
    </View>
  );
}

/**
 * A sign in neither list passes undefined on to getWXColor.
 */
const colourOf = (sign: string) => guaxiangRules.getWXColor(signs.find(({name}) => name === sign)?.wuxing);

const styles = StyleSheet.create({
  chart: {flexDirection: 'row', gap: 8, paddingVertical: space.margin},
  pillar: {
    flex: 1,
    alignItems: 'center',
    gap: 6,
    paddingVertical: 12,
    borderRadius: 8,
    backgroundColor: colours.ground,
  },
  name: {fontSize: type.caption, color: colours.faint},
  sign: {fontSize: type.greeting, fontWeight: '600'},
});
