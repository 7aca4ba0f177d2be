import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {type Card, firstOf, type InNeed, mayBeRead, nameOf, Onward} from '../../../almanac/liuyao/asked/cardFor.ts';
import {pickUnion} from '../../charts/inputs/index.ts';
import {type CardAnswer, hasCategory, lyTypeData, type PaiPan, typeDataTitle} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {callsOf} from '../../ground/kit/HelpCalls.tsx';
import {HelpWords} from '../../ground/kit/HelpWords.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {callNumber} from '../../ground/platform/callNumber.ts';
import {readable, t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

const text = (key: string, values?: object) => t(`bus.question.card.${key}`, {...values});

type Answering = {
  paipan: PaiPan;
  answer(given: CardAnswer): unknown;
};

/** The name of what a chart is read for stands above it where the question itself asks for something else. */
export const matterRead = (card: Card | undefined) =>
  card?.shows === 'reading' && card.inNeed ? nameOf(card.kind) : undefined;

/** Masters who answer for a reward rely on the category that they were shown. */
const isFixed = (paipan: PaiPan) => paipan.offerState > 0 && hasCategory(paipan);

/** No chart decides what troubles somebody in need. */
const questionOf = ({inNeed}: {inNeed?: InNeed}) => text(inNeed ? 'otherMatter' : 'matter');

/** What the card asks in place of its sentence, and the row that answers it. */
export function askedBy(card: Card | undefined, answering: Answering): {question: string; row: ReactNode} | undefined {
  if (card?.shows === 'care') return {question: careQuestion(card), row: <Care {...answering} {...card} />};
  if (card?.shows !== 'matters') return undefined;
  return {question: questionOf(card), row: <Matters {...answering} kinds={card.kinds} inNeed={card.inNeed} />};
}

type CareProps = Pick<Answering, 'answer'> & {isAboutMoney: boolean};

const careQuestion = ({isAboutMoney}: Pick<CareProps, 'isAboutMoney'>) => text(isAboutMoney ? 'transfer' : 'care');

/** The two answers, the calm one first. */
const careAnswers = ({isAboutMoney, answer}: CareProps) => [
  {says: text(isAboutMoney ? 'noTransfer' : 'fine'), press: () => answer({need: 'none'})},
  {
    says: text(isAboutMoney ? 'isTransfer' : 'notFine'),
    press: () => (isAboutMoney ? answer({need: 'swindle'}) : showSheet(<NeedSheet answer={answer} />)),
  },
];

const Care = (props: CareProps) => (
  <View role="group" aria-label={readable(careQuestion(props), true)} style={styles.row}>
    {careAnswers(props).map(({says, press}) => (
      <Chip key={says} isHalf onPress={press}>
        {says}
      </Chip>
    ))}
  </View>
);

/** At the foot of a chart's page, in the place of what is sold: among the cards a small phone would cut its answers off. */
export const CareFoot = (props: CareProps) => (
  <View role="group" aria-label={readable(careQuestion(props), true)}>
    <AdaptorText byApp style={styles.careQuestion}>
      {careQuestion(props)}
    </AdaptorText>
    <View style={styles.careAnswers}>
      {careAnswers(props).map(({says, press}) => (
        <Button key={says} kind="soft" style={styles.careAnswer} onPress={press}>
          {says}
        </Button>
      ))}
    </View>
  </View>
);

const NEEDS = ['emergency', 'violence', 'missing', 'despair', 'harm', 'swindle', 'none'] as const;

function NeedSheet({answer}: Pick<Answering, 'answer'>) {
  const overlay = useOverlay();
  return (
    <Sheet title={text('what')} choices>
      {NEEDS.map(need => (
        <Row
          key={need}
          title={text(need)}
          right={<></>}
          onPress={() => overlay.close(() => void answer({need, onward: Onward.notYet}))}
        />
      ))}
    </Sheet>
  );
}

type MattersProps = Answering & {kinds: readonly number[]; inNeed?: InNeed; onChosen?(): void};

/** Likely matters, by the names of their categories. */
export function Matters({paipan, answer, kinds, inNeed, onChosen}: MattersProps) {
  const choose = (type1: number, type2: number) => {
    onChosen?.();
    return answer({type1, type2, ...(inNeed && {need: inNeed.need, onward: Onward.toMatter})});
  };
  const chooseOther = () =>
    pickUnion({
      title: text('category'),
      data: lyTypeData
        .map(each => ({...each, values: each.values.filter(({value}) => value > 0 && mayBeRead(value, inNeed))}))
        .filter(({values}) => values.length),
      levels: typeDataTitle,
      value: [paipan.type1, paipan.type2],
      onChange: ([type1, type2]) => choose(type1, type2),
    });
  return (
    <View role="group" aria-label={readable(questionOf({inNeed}), true)} style={styles.row}>
      {kinds.map(kind => {
        const type1 = firstOf(kind);
        return (
          <Chip key={kind} onPress={() => choose(type1, kind)}>
            {nameOf(kind)}
          </Chip>
        );
      })}
      <Chip isQuiet onPress={chooseOther}>
        {text('other')}
      </Chip>
    </View>
  );
}

type ChipProps = {children: string; isHalf?: boolean; isQuiet?: boolean; onPress(): unknown};

const Chip = ({children, isHalf = false, isQuiet = false, onPress}: ChipProps) => (
  <Press style={[styles.chip, isHalf && styles.half, isQuiet && styles.quiet]} onPress={() => void onPress()}>
    <AdaptorText
      byApp
      style={[styles.chipText, isHalf && styles.halfText, {color: isQuiet ? colours.soft : colours.accentStrong}]}
    >
      {children}
    </AdaptorText>
  </Press>
);

type ReadAsProps = {
  paipan: PaiPan;
  kind: number;
  /** How far presses reach beyond the word, which is drawn no higher than its line. */
  reach?: number;
  onPress(): void;
};

/** What the question was taken for. A press brings back the row of matters. */
export function ReadAs({paipan, kind, reach, onPress}: ReadAsProps) {
  if (isFixed(paipan)) return null;
  return (
    <Press reach={reach} style={styles.as} onPress={onPress}>
      <AdaptorText byApp style={styles.side}>
        {text('readAs', {name: nameOf(kind)})}
      </AdaptorText>
      <Sign icon={ChevronDown} size={16} color={colours.soft} />
    </Press>
  );
}

const FINE = {need: 'none', onward: Onward.notYet} as const;
/** The matter was only read in place of their question. */
const UNCHOSEN = {type1: 0, type2: 0};

/**
 * What its owner has told of themselves follows them to their chart: the number that helps, and the way to say that it isn't needed
 * any more, or is needed after all.
 */
export function Lifeline({card, answer}: {card: Card | undefined} & Pick<Answering, 'answer'>) {
  const {inNeed} = card ?? {};
  if (inNeed) {
    const {help, isClear} = inNeed;
    const [number] = callsOf(help);
    const dial = number && (
      <Press style={styles.as} onPress={() => callNumber(number)}>
        <AdaptorText byApp style={[styles.call, {color: colours.accentStrong}]}>
          {text('call', {number})}
        </AdaptorText>
      </Press>
    );
    if (isClear) return dial;
    return (
      <View style={styles.lifeline}>
        {dial}
        <Press style={styles.as} onPress={() => void answer(card?.shows === 'reading' ? {...FINE, ...UNCHOSEN} : FINE)}>
          <AdaptorText style={styles.side}>{text('fineNow')}</AdaptorText>
        </Press>
      </View>
    );
  }
  // A row of matters is as high as the question before it.
  if (card?.shows !== 'reading' || !card.isWell) return null;
  return (
    <Press style={styles.as} onPress={() => void showSheet(<NeedSheet answer={answer} />)}>
      <AdaptorText style={styles.side}>{text('needHelp')}</AdaptorText>
    </Press>
  );
}

/** The last line of the card. */
export const FootLine = ({children}: {children: ReactNode}) => <View style={styles.foot}>{children}</View>;

type HelpCardProps = Answering & {
  inNeed: InNeed;
  /** The owner has gone on to their chart, which is only a figure. Now they can say that all is well. */
  isGone?: boolean;
};

/** For somebody who needs help first: what to do, and the way to their chart all the same. */
export function HelpCard({inNeed: {need, help, isClear}, isGone = false, paipan, answer}: HelpCardProps) {
  return (
    <View role="status" style={[styles.help, {backgroundColor: colours.accentSoft}]}>
      <View style={styles.head}>
        <AdaptorText style={[styles.kept, {color: colours.accentStrong}]}>{text('kept')}</AdaptorText>
        {/* A published question keeps its category: nobody could choose another matter to read. */}
        {isGone && !isClear && (
          <Press reach={12} onPress={() => void answer(FINE)}>
            <AdaptorText style={styles.side}>{text('fineNow')}</AdaptorText>
          </Press>
        )}
        {!isGone && !isFixed(paipan) && (
          <Press reach={12} style={styles.look} onPress={() => void answer({need, onward: Onward.toChart})}>
            <AdaptorText style={styles.side}>{text('look')}</AdaptorText>
            <Sign icon={ChevronRight} size={16} color={colours.soft} />
          </Press>
        )}
      </View>
      <HelpWords help={help} />
    </View>
  );
}

const styles = StyleSheet.create({
  careQuestion: {fontSize: type.title, lineHeight: 28, fontWeight: '600', textAlign: 'center', color: colours.ink},
  careAnswers: {...inFront, flexDirection: 'row', gap: 8, paddingTop: 8},
  careAnswer: {flexGrow: 1, flexBasis: 0},
  row: {...inFront, flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingTop: 8, paddingBottom: 16},
  chip: {
    flexGrow: 1,
    alignItems: 'center',
    borderRadius: space.touch / 2,
    paddingHorizontal: 6,
    paddingVertical: 4,
    backgroundColor: colours.card,
  },
  half: {flexBasis: 0, minWidth: '40%'},
  quiet: {flexGrow: 0, paddingHorizontal: 12},
  chipText: {fontSize: type.text, lineHeight: 20, fontWeight: '500', textAlign: 'center'},
  halfText: {fontSize: type.body},
  as: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start', alignSelf: 'flex-start', gap: 2},
  side: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  foot: {...inFront, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 16},
  // Both stay on one line, if need be below what else stands there.
  lifeline: {flexDirection: 'row', flexGrow: 1, justifyContent: 'space-between', columnGap: 16},
  call: {fontSize: type.text, fontWeight: '600'},
  help: {
    margin: space.margin,
    marginBottom: 0,
    paddingHorizontal: space.padding,
    paddingVertical: 14,
    borderRadius: space.radius,
  },
  head: {...inFront, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  kept: {flexShrink: 1, fontSize: type.side, lineHeight: 20, fontWeight: '600'},
  look: {flexDirection: 'row', alignItems: 'center', marginRight: -4},
});
