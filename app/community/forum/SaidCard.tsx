/*
 * Shows one post as a card: its own summary, the subject of the topic's first post as a quote,
 * then the time and the likes. A press hands the topic's id together with the post's id to
 * `gotoCheck`. A post with an empty summary shows a placeholder for a picture, so the card is not
 * blank.
 */
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Count} from './Count.tsx';
import {Quote} from './Quote.tsx';
import type {Said} from './records.ts';

/** What somebody has said in the circle, with the topic that it is about. It leads to its place there. */
export const SaidCard = ({post: {id, topicId, summaryText, postTime, upSum, topic}}: {post: Said}) => (
  <Card onPress={() => void gotoCheck('topicPage', undefined, {topicId, postId: id})}>
    <AdaptorText numberOfLines={4} style={styles.text}>
      {summaryText || '［图片］'}
    </AdaptorText>
    <Quote>{topic.firstPost.subject}</Quote>
    <View style={styles.foot}>
      <AdaptorText style={styles.note}>{timestampFormat(postTime)}</AdaptorText>
      {upSum > 0 && <Count icon={ThumbsUp} count={upSum} unit="人赞过" />}
    </View>
  </Card>
);

/**
 * The foot pushes its two parts apart; without likes the time stands alone and stays on the left.
 */
const styles = StyleSheet.create({
  text: {fontSize: type.body, lineHeight: 24, color: colours.ink},
  foot: {flexDirection: 'row', justifyContent: 'space-between', marginTop: 10},
  note: {fontSize: type.side, color: colours.faint},
});
