/*
 * Lays out a list of heading and text pairs inside one card, in the order given. An empty heading
 * is left out altogether, so that no blank line stands above its text.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {colours, type} from '../../ground/skins/look.ts';

/** Each with or without a heading. */
export const Paragraphs = ({parts}: {parts: [heading: string, text: string][]}) => (
  <Card style={styles.text}>
    {parts.map(([heading, text]) => (
      <View key={text} style={styles.part}>
        {heading !== '' && (
          <AdaptorText role="heading" style={styles.heading}>
            {heading}
          </AdaptorText>
        )}
        <AdaptorText style={styles.paragraph}>{text}</AdaptorText>
      </View>
    ))}
  </Card>
);

/**
 * The texts also serve as React keys, so they must differ within one list. Every part keeps 20
 * below it, the last one too.
 */
const styles = StyleSheet.create({
  text: {margin: 0},
  part: {marginBottom: 20},
  heading: {marginBottom: 6, fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  paragraph: {fontSize: type.body, lineHeight: 27, color: colours.soft},
});
