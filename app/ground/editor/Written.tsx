/*
 * Shows a finished subject and text on a card, with drawKept passed to the rich text so that
 * pictures which so far lie only in the draft can appear too.
 */
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../kit/AdaptorText.tsx';
import {Card} from '../kit/Card.tsx';
import {RichText} from '../kit/RichText.tsx';
import {colours, type} from '../skins/look.ts';
import {drawKept} from './KeptPicture.tsx';

/** Text from the editor, as readers will see it. */
export const Written = ({subject, html}: {subject: string; html: string}) => (
  <Card>
    <AdaptorText role="heading" style={styles.subject}>
      {subject}
    </AdaptorText>
    <RichText html={html} drawNode={drawKept} />
  </Card>
);

const styles = StyleSheet.create({
  subject: {marginBottom: 8, fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
});
