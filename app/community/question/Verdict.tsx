import ChartColumn from 'lucide-react-native/icons/chart-column';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText, lineSize} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useAnnounced} from '../../ground/kit/useAnnounced.ts';
import {evenLines, noLoneSign, wholePhrases, wholeWords} from '../../ground/kit/webStyle.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

type HeadProps = {
  title: string;
  /** The words for where a press on the card leads. */
  more?: string;
};

export const VerdictHead = ({title, more}: HeadProps) => (
  <View style={styles.head}>
    <Sign icon={ChartColumn} size={16} color={colours.accentStrong} weight={2.4} />
    <AdaptorText role="heading" style={[styles.title, {color: colours.accentStrong}]}>
      {title}
    </AdaptorText>
    {more !== undefined && (
      <View style={styles.more}>
        <AdaptorText style={styles.moreText}>{more}</AdaptorText>
        <Sign icon={ChevronRight} size={16} color={colours.soft} />
      </View>
    )}
  </View>
);

type Props = HeadProps & {
  /** One sentence. */
  answer: string;
  /** Drawn paler, for a reading that stands among people's answers. */
  isQuiet?: boolean;
  /** Its answer is a question to the asker, whose answer comes in its place. */
  asks?: boolean;
  onPress?(): void;
  children?: ReactNode;
  /** Stands outside of the area that opens the card, because it has controls of its own. */
  foot?: ReactNode;
};

type WordsProps = {children: string; isQuiet?: boolean; selectable?: boolean};

/** The answer itself stands out from what is added to it, such as a warning. */
export function AnswerWords({children, isQuiet = false, selectable}: WordsProps) {
  const [, said, rest] = /^([^。；]+)[。；](.+)$/.exec(children) ?? [];
  return (
    <>
      <AdaptorText selectable={selectable} style={[styles.answer, isQuiet && styles.quietAnswer]}>
        {rest ? `${said}。` : children}
      </AdaptorText>
      {rest && (
        <AdaptorText selectable={selectable} style={styles.rest}>
          {rest}
        </AdaptorText>
      )}
    </>
  );
}

const EDGE = 14;
const HEAD = 20;
const LINE = 28;
const GAP = 4;
const REASONS = 24;

/**
 * Room for an answer of so many lines, the way to its reasons, and a row of buttons. A card that asks has that of two from the
 * beginning, so that nothing below it moves when its question becomes an answer.
 */
const heightFor = (lines: number) =>
  EDGE + lineSize(HEAD) + GAP + lines * lineSize(LINE) + lineSize(REASONS) + space.touch;

/** A reading of the service: the answer comes first, and its reasons behind a press. */
export const Verdict = observer(function Verdict({
  title,
  more,
  answer,
  isQuiet = false,
  asks = false,
  onPress,
  children,
  foot,
}: Props) {
  /** It never gets smaller under the finger that has pressed something in it. */
  const [height, setHeight] = useState(0);
  const [first] = useState(answer);
  // What a press has brought.
  useAnnounced(answer === first ? undefined : answer);
  const content = (
    <>
      <VerdictHead title={title} more={more} />
      <View style={styles.said}>
        <AnswerWords isQuiet={isQuiet}>{answer}</AnswerWords>
        {children}
      </View>
    </>
  );
  const look = [styles.card, isQuiet && styles.quiet, {backgroundColor: colours.accentSoft}];
  if (foot === undefined) {
    return onPress ? (
      <Press activeOpacity={0.7} style={look} onPress={onPress}>
        {content}
      </Press>
    ) : (
      <View style={look}>{content}</View>
    );
  }
  return (
    <View
      style={[look, styles.withFoot, {minHeight: Math.max(height, heightFor(asks ? 2 : 1))}]}
      onLayout={({nativeEvent}) => setHeight(Math.max(height, nativeEvent.layout.height))}
    >
      {onPress ? (
        <Press activeOpacity={0.7} style={styles.words} onPress={onPress}>
          {content}
        </Press>
      ) : (
        <View style={styles.words}>{content}</View>
      )}
      {foot}
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    justifyContent: 'flex-start',
    margin: space.margin,
    marginBottom: 0,
    paddingHorizontal: space.padding,
    paddingVertical: EDGE,
    borderRadius: space.radius,
  },
  quiet: {paddingVertical: 10},
  // What stands at its end reaches the edge.
  withFoot: {paddingBottom: 0},
  words: {flexGrow: 1, justifyContent: 'flex-start'},
  // In the middle of the room that it has, so that a short answer leaves no hole.
  said: {flexGrow: 1, justifyContent: 'center'},
  head: {flexDirection: 'row', alignItems: 'center', gap: 6},
  title: {fontSize: type.side, lineHeight: HEAD, fontWeight: '600'},
  more: {flexDirection: 'row', alignItems: 'center', marginLeft: 'auto', marginRight: -4},
  moreText: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  answer: {
    marginTop: GAP,
    fontSize: type.title,
    lineHeight: LINE,
    fontWeight: '600',
    color: colours.ink,
    ...evenLines,
    ...wholeWords,
  },
  rest: {fontSize: type.text, lineHeight: 22, color: colours.ink, ...noLoneSign, ...wholePhrases},
  quietAnswer: {marginTop: 2, fontSize: type.body, lineHeight: 24},
});
