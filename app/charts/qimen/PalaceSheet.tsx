import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {type ReactNode, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import type {QimenGuaxiang} from '../../../almanac/qimen/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {JiuGong, WuXing} from '../paipan/index.ts';
import * as signs from './signs.ts';

/** Tells what each sign of a palace means. */
export const showPalace = (chart: QimenGuaxiang, number: number) =>
  showSheet(<PalaceSheet chart={chart} first={number} />);

function PalaceSheet({chart: {palaces, envoy}, first}: {chart: QimenGuaxiang; first: number}) {
  const [number, open] = useState(first);
  const {god, star, door, heaven, earth, isVoid, isHorse} = palaces[number - 1];
  const native = signs.HOME_DOORS[number - 1];
  const nowAt = palaces.findIndex(palace => palace.door === native) + 1;
  const [stem, lodger] = heaven;
  return (
    <Sheet title={`${JiuGong[number - 1]}宫 · ${signs.DIRECTIONS[number - 1]}`} choices flush={false}>
      <Told sign={god}>{[signs.GODS[god]]}</Told>
      <Told sign={star}>{[signs.STARS[star], signs.HOME_STARS[number - 1] === star && signs.AT_HOME]}</Told>
      <Told sign={door}>{[signs.DOORS[door], signs.GATE_TO_PALACE[gateToPalace(door, number)]]}</Told>
      <Told sign={stem + earth} isPlain>
        {[
          signs.STEMS[stem],
          stem === earth ? signs.REPEATED : signs.MEETINGS[stem + earth],
          lodger && `${lodger}从中宫寄来。`,
        ]}
      </Told>
      {(isVoid || isHorse) && (
        <Told sign={[isVoid && '空', isHorse && '马'].filter(Boolean).join(' ')} isPlain>
          {[isVoid && signs.VOID, isHorse && signs.HORSE]}
        </Told>
      )}
      {nowAt !== number && (
        <Press onPress={() => open(nowAt)}>
          <Told sign={native} end={<Sign icon={ChevronRight} size={18} color={colours.outline} />}>
            {[native === envoy && '值使。', `本宫在${JiuGong[number - 1]}，此时到了${JiuGong[nowAt - 1]}宫`]}
          </Told>
        </Press>
      )}
    </Sheet>
  );
}

const gateToPalace = (door: string, number: number) =>
  WuXing.getRelationOfWuxing(signs.ELEMENTS.doors[door], signs.ELEMENTS.palaces[number - 1]) ?? 0;

type ToldProps = {sign: string; isPlain?: boolean; end?: ReactNode; children: (string | false | undefined)[]};

const Told = ({sign, isPlain = false, end, children}: ToldProps) => (
  <View style={styles.row}>
    <AdaptorText style={styles.sign}>{isPlain ? sign : signs.signName(sign)}</AdaptorText>
    <View style={styles.texts}>
      {children.map(
        text =>
          !!text && (
            <AdaptorText key={text} style={styles.text}>
              {text}
            </AdaptorText>
          ),
      )}
    </View>
    {end}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  sign: {width: 56, alignSelf: 'flex-start', fontSize: type.bar, lineHeight: 25, fontWeight: '600', color: colours.ink},
  texts: {flex: 1},
  text: {fontSize: type.text, lineHeight: 25, color: colours.ink},
});
