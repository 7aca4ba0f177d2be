/*
 * Lets somebody say, or correct, which category a chart is read for. MatterRead shows the present
 * category as one short line and gives way to the row of Matters when opened or when the card
 * isn't plain. The last entry of that row leads on to a picker with all categories. Whichever way
 * is taken, the choice ends in the same answer callback as a pair, the group in type1 and the kind
 * in type2.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {type Card, firstOf, kindsToChoose, nameOf} from '../../../almanac/liuyao/asked/cardFor.ts';
import {pickUnion} from '../../charts/inputs/index.ts';
import {type CardAnswer, hasCategory, lyTypeData, type PaiPan, typeDataTitle} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {readable, t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

const text = (key: string, values?: object) => t(`bus.question.card.${key}`, {...values});

type Props = {paipan: PaiPan; answer(given: CardAnswer): unknown};

/**
 * A read that is left out marks no chip. Left out or 0, it also makes the picker start at the
 * chart's own type1 and type2 instead of at the kind that was read.
 */
type MattersProps = Props & {
  /** What the chart is read for so far. */
  read?: number;
};

/** All categories there are. */
const chooseOther = ({paipan, answer, read = 0}: MattersProps) =>
  pickUnion({
    title: text('category'),
    data: lyTypeData.filter(({value}) => value > 0),
    levels: typeDataTitle,
    value: read > 0 ? [firstOf(read), read] : [paipan.type1, paipan.type2],
    // The picker has two levels, so its value comes back as a pair in the order that answer needs.
    onChange: ([type1, type2]) => answer({type1, type2}),
  });

/** Likely matters, by the names of their categories. */
export function Matters(props: MattersProps) {
  const {paipan, answer, read} = props;
  // Chips are compared by name and not by number, so one is marked even if read is a different
  // kind that goes by the same name.
  const chips = kindsToChoose(paipan).map(kind => (
    <Chip
      key={kind}
      isOn={read !== undefined && nameOf(kind) === nameOf(read)}
      onPress={() => answer({type1: firstOf(kind), type2: kind})}
    >
      {nameOf(kind)}
    </Chip>
  ));
  // The last chip shares an inner row with the press for other categories, so both wrap together.
  // Of the chips A, B and C, the first two stand freely and C moves with it. Without chips, that
  // press is left alone.
  return (
    <View role="group" aria-label={readable(text('matter'), true)} style={styles.row}>
      {chips.slice(0, -1)}
      {/* It never stands alone in a line. */}
      <View style={styles.end}>
        {chips.at(-1)}
        <Press reach={8} onPress={() => chooseOther(props)}>
          <AdaptorText byApp style={[styles.name, {color: colours.soft}]}>
            {text('other')}
          </AdaptorText>
        </Press>
      </View>
    </View>
  );
}

type ChipProps = {children: string; isOn: boolean; onPress(): unknown};

const Chip = ({children, isOn, onPress}: ChipProps) => (
  <Press
    aria-pressed={isOn}
    style={[styles.chip, isOn && {backgroundColor: colours.accentStrong}]}
    onPress={() => void onPress()}
  >
    <AdaptorText byApp style={[styles.name, {color: isOn ? colours.onStrong : colours.accentStrong}]}>
      {children}
    </AdaptorText>
  </Press>
);

/** Masters who answer for a reward rely on the category that they were shown. */
const isFixed = (paipan: PaiPan) => paipan.offerState > 0 && hasCategory(paipan);

type ReadProps = Props & {card: Extract<Card, {shows: 'reading'}>};

/** What the question was taken for. The other matters are a press away, and stand open where it may well mean one of them. */
export function MatterRead({card: {kind, isPlain}, ...props}: ReadProps) {
  // The state comes before the early return because hooks have to run in the same order on each
  // draw.
  const [isOpen, open] = useState(false);
  if (isFixed(props.paipan)) return null;
  // More than one kind is needed to unfold anything. With one or none, the press below skips the
  // row and opens the picker at once, starting at the kind that was read.
  const hasOthers = kindsToChoose(props.paipan).length > 1;
  if (hasOthers && (isOpen || !isPlain)) return <Matters {...props} read={kind} />;
  return (
    <Press style={styles.as} onPress={() => (hasOthers ? open(true) : chooseOther({...props, read: kind}))}>
      <AdaptorText byApp style={styles.side}>
        {text('readAs', {name: nameOf(kind)})}
      </AdaptorText>
      <Sign icon={ChevronDown} size={16} color={colours.soft} />
    </Press>
  );
}

/**
 * inFront is spread first, so the keys written after it win where both set the same one.
 */
const styles = StyleSheet.create({
  row: {...inFront, flexDirection: 'row', flexWrap: 'wrap', gap: 6, paddingTop: 8, paddingBottom: 16},
  end: {flexGrow: 1, flexDirection: 'row', gap: 6},
  chip: {
    flexGrow: 1,
    flexShrink: 1,
    alignItems: 'center',
    borderRadius: space.touch / 2,
    paddingHorizontal: 6,
    paddingVertical: 4,
    backgroundColor: colours.card,
  },
  name: {fontSize: type.text, lineHeight: 20, fontWeight: '500', textAlign: 'center'},
  as: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start', alignSelf: 'flex-start', gap: 2},
  side: {fontSize: type.side, lineHeight: 20, color: colours.soft},
});
