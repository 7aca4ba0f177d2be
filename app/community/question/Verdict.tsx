import ChartColumn from 'lucide-react-native/icons/chart-column';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {evenLines} from '../../ground/kit/webStyle.ts';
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
  /** Among what people have said it steps back. */
  isQuiet?: boolean;
  onPress?(): void;
  children?: ReactNode;
};

/** A reading of the service: the answer comes first, and its reasons behind a press. */
export function Verdict({title, more, answer, isQuiet = false, onPress, children}: Props) {
  const content = (
    <>
      <VerdictHead title={title} more={more} />
      <AdaptorText style={[styles.answer, isQuiet && styles.quietAnswer]}>{answer}</AdaptorText>
      {children}
    </>
  );
  const look = [styles.card, isQuiet && styles.quiet, {backgroundColor: colours.accentSoft}];
  return onPress ? (
    <Press activeOpacity={0.7} style={look} onPress={onPress}>
      {content}
    </Press>
  ) : (
    <View style={look}>{content}</View>
  );
}

const styles = StyleSheet.create({
  card: {
    justifyContent: 'flex-start',
    margin: space.margin,
    marginBottom: 0,
    paddingHorizontal: space.padding,
    paddingVertical: 14,
    borderRadius: space.radius,
  },
  quiet: {paddingVertical: 10},
  head: {flexDirection: 'row', alignItems: 'center', gap: 6},
  title: {fontSize: type.side, lineHeight: 20, fontWeight: '600'},
  more: {flexDirection: 'row', alignItems: 'center', marginLeft: 'auto', marginRight: -4},
  moreText: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  answer: {marginTop: 4, fontSize: type.title, lineHeight: 28, fontWeight: '600', color: colours.ink, ...evenLines},
  quietAnswer: {marginTop: 2, fontSize: type.body, lineHeight: 24},
});
