import {Children, type ReactNode} from 'react';
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';

type CardProps = {title?: string; children: ReactNode; style?: StyleProp<ViewStyle>};

export function Card({title, children, style}: CardProps) {
  return (
    <View style={[styles.card, styles.padded, style]}>
      {title !== undefined && (
        <AdaptorText role="heading" style={styles.title}>
          {title}
        </AdaptorText>
      )}
      {children}
    </View>
  );
}

/** A card of `Row`s with hairlines between them. */
export function Rows({children, style}: {children: ReactNode; style?: StyleProp<ViewStyle>}) {
  return (
    <View style={[styles.card, style]}>
      {Children.toArray(children).map((row, index) => (
        // Rows keep their place: they are written out in the page.
        <View key={index}>
          {index > 0 && <View style={styles.hairline} />}
          {row}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  padded: {padding: space.padding},
  title: {fontSize: type.body, fontWeight: '600', color: colours.ink, marginBottom: 10},
  hairline: {height: StyleSheet.hairlineWidth, marginHorizontal: space.padding, backgroundColor: colours.hairline},
});
