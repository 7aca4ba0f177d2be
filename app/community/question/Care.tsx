/*
 * Asks the owner of a chart whether they are well, and keeps help within reach if they are not.
 * CareFoot puts the question, NeedSheet lists what may be wrong, HelpCard shows the help itself,
 * and HelpInSight is the narrow line for cards that show something else. They hold no state: what
 * is pressed goes as a need to the answer function they were given, and what appears next depends
 * on the card their caller passes in.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {StyleSheet, View} from 'react-native';
import type {Card} from '../../../almanac/liuyao/asked/cardFor.ts';
import type {Help} from '../../../almanac/liuyao/asked/helpFor.ts';
import type {CardAnswer} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {callsOf, callText} from '../../ground/kit/HelpCalls.tsx';
import {HelpWords} from '../../ground/kit/HelpWords.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {callNumber} from '../../ground/platform/callNumber.ts';
import {readable, t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

/**
 * Spreading values turns a missing argument into an empty object, so t gets an object either way.
 */
const text = (key: string, values?: object) => t(`bus.question.card.${key}`, {...values});

/**
 * The result is unknown because nothing here waits for it or reads it; a caller may pass a
 * function that returns a promise.
 */
type Answering = {answer(given: CardAnswer): unknown};

/** At the foot of a chart's page, in the place of what is sold: among the cards a small phone would cut its answers off. */
export const CareFoot = ({answer}: Answering) => (
  <View role="group" aria-label={readable(text('care'), true)}>
    <AdaptorText byApp style={styles.question}>
      {text('care')}
    </AdaptorText>
    <View style={styles.answers}>
      <Button kind="soft" style={styles.answer} onPress={() => answer({need: 'none'})}>
        {text('fine')}
      </Button>
      <Button kind="soft" style={styles.answer} onPress={() => void showSheet(<NeedSheet answer={answer} />)}>
        {text('notFine')}
      </Button>
    </View>
  </View>
);

/**
 * The rows appear in this order. Each word is both the need that is sent and the last part of its
 * text's key, so a new one needs a text as well. The last, none, is the same answer that the
 * button for being fine gives.
 */
const NEEDS = ['emergency', 'violence', 'missing', 'despair', 'harm', 'swindle', 'none'] as const;

/**
 * Opened from CareFoot when somebody is not fine, and from HelpInSight when they ask for help
 * after all. Only pressing a row gives an answer from here.
 */
function NeedSheet({answer}: Answering) {
  // A row hands its answer to close as a callback instead of calling it in the press itself, so
  // closing the sheet and answering stay tied together.
  const overlay = useOverlay();
  return (
    <Sheet title={text('what')} choices>
      {NEEDS.map(need => (
        <Row key={need} title={text(need)} right={<></>} onPress={() => overlay.close(() => void answer({need}))} />
      ))}
    </Sheet>
  );
}

/**
 * Help is required here, unlike on a card, where HelpInSight has to check for it. The caller
 * renders HelpCard only for a card that shows help.
 */
type HelpProps = Answering & {help: Help};

/** What to do, for somebody who needs help first. Their chart is theirs all the same, as soon as they say that all is well. */
export const HelpCard = ({help, answer}: HelpProps) => (
  <View role="status" style={[styles.help, {backgroundColor: colours.accentSoft}]}>
    <View style={styles.line}>
      <AdaptorText style={[styles.kept, {color: colours.accentStrong}]}>{text('kept')}</AdaptorText>
      <Press reach={12} style={styles.way} onPress={() => void answer({need: 'none'})}>
        <AdaptorText style={styles.side}>{text('fine')}</AdaptorText>
        <Sign icon={ChevronRight} size={16} color={colours.soft} />
      </Press>
    </View>
    <HelpWords help={help} />
  </View>
);

/** Whoever has said that all is well, though their words sound otherwise, has help in sight wherever they read. */
export function HelpInSight({card, answer}: Answering & {card: Card | undefined}) {
  // On care and help cards the question or the help itself is already on the page, and this line
  // would double it. Any other card gets it only if it carries help, so a card for matters or a
  // reading without help shows nothing.
  if (!card || card.shows === 'care' || card.shows === 'help' || !card.help) return null;
  // Only the first number has room in the line. If callsOf gives none, number is undefined and the
  // way to the sheet stands alone.
  const [number] = callsOf(card.help);
  return (
    <View style={[styles.line, styles.inSight]}>
      {number && (
        <Press reach={12} onPress={() => callNumber(number)}>
          <AdaptorText byApp style={[styles.call, {color: colours.accentStrong}]}>
            {callText(number)}
          </AdaptorText>
        </Press>
      )}
      <Press reach={12} style={styles.way} onPress={() => void showSheet(<NeedSheet answer={answer} />)}>
        <AdaptorText style={styles.side}>{text('needHelp')}</AdaptorText>
        <Sign icon={ChevronRight} size={16} color={colours.soft} />
      </Press>
    </View>
  );
}

const styles = StyleSheet.create({
  question: {fontSize: type.title, lineHeight: 28, fontWeight: '600', textAlign: 'center', color: colours.ink},
  answers: {...inFront, flexDirection: 'row', gap: 8, paddingTop: 8},
  answer: {flexGrow: 1, flexBasis: 0},
  help: {
    margin: space.margin,
    marginBottom: 0,
    paddingHorizontal: space.padding,
    paddingVertical: 14,
    borderRadius: space.radius,
  },
  line: {...inFront, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  inSight: {minHeight: space.touch, paddingHorizontal: space.margin + space.padding, backgroundColor: colours.card},
  kept: {flexShrink: 1, fontSize: type.side, lineHeight: 20, fontWeight: '600'},
  way: {flexDirection: 'row', alignItems: 'center', marginRight: -4},
  side: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  call: {fontSize: type.text, lineHeight: 20, fontWeight: '600'},
});
