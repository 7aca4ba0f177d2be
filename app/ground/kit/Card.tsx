import {Children, type ReactNode} from 'react';
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours, space} from '../skins/look.ts';
import {Press} from './Press.tsx';
import {SectionHead} from './SectionHead.tsx';

type CardProps = {
  title?: string;
  /** Adds "看更多" to the title. */
  onMore?(): void;
  /** It ends with inline fields, of which the last needs no line below it. */
  lines?: boolean;
  /** The whole card leads somewhere. */
  onPress?(): void;
  /** A control with a press of its own on such a card: at its upper right corner, where the content leaves room for it. */
  corner?: ReactNode;
  /** The same below the content. */
  foot?: ReactNode;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
};

export function Card({title, onMore, lines = false, onPress, corner, foot, children, style}: CardProps) {
  const look = [styles.card, styles.padded, lines && styles.lines, lines && title === undefined && styles.flush, style];
  const content = (
    <>
      {title !== undefined && (
        <View style={styles.head}>
          <SectionHead title={title} onMore={onMore} />
        </View>
      )}
      {lines ? <View style={styles.overlap}>{children}</View> : children}
    </>
  );
  if (!onPress) return <View style={look}>{content}</View>;
  if (!corner && !foot) {
    return (
      <Press style={look} activeOpacity={0.7} onPress={onPress}>
        {content}
      </Press>
    );
  }
  return (
    <View style={[styles.card, style]}>
      <Press style={[styles.padded, !!foot && styles.aboveFoot]} activeOpacity={0.7} onPress={onPress}>
        {content}
      </Press>
      {corner && <View style={styles.corner}>{corner}</View>}
      {foot && <View style={styles.foot}>{foot}</View>}
    </View>
  );
}

type RowsProps = {
  children: ReactNode;
  /** For rows that exclude each other. */
  role?: 'radiogroup';
  /** What is chosen among them. */
  label?: string;
  style?: StyleProp<ViewStyle>;
};

/** A card of rows with hairlines between them. */
export function Rows({children, role, label, style}: RowsProps) {
  return (
    <View role={role} aria-label={readable(label, true)} style={[styles.card, style]}>
      {Children.toArray(children).map((row, index) => (
        // Rows keep their place: they are written out in the page.
        <View key={index}>
          {index > 0 && <Hairline />}
          {row}
        </View>
      ))}
    </View>
  );
}

/** Between the rows of a card. */
export const Hairline = () => <View style={styles.hairline} />;

const styles = StyleSheet.create({
  card: {
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  padded: {padding: space.padding},
  corner: {position: 'absolute', top: space.padding, right: space.padding},
  aboveFoot: {paddingBottom: 0},
  foot: {paddingHorizontal: space.padding, paddingBottom: space.padding},
  lines: {paddingBottom: 0},
  flush: {paddingTop: 0},
  // Hides the line below the last row beyond the edge of the card.
  overlap: {marginBottom: -1},
  head: {marginBottom: 10},
  hairline: {height: 1, marginHorizontal: space.padding, backgroundColor: colours.hairline},
});
