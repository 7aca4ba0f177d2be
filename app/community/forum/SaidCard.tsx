import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {Said} from './records.ts';

/** What somebody has said in the circle, with the topic that it is about. It leads to its place there. */
export const SaidCard = ({post: {id, topicId, summaryText, postTime, upSum, topic}}: {post: Said}) => (
  <Press
    style={styles.card}
    pressedStyle={styles.pressed}
    onPress={() => void gotoCheck('topicPage', undefined, {topicId, postId: id})}
  >
    <AdaptorText numberOfLines={4} style={styles.text}>
      {summaryText || '［图片］'}
    </AdaptorText>
    <AdaptorText numberOfLines={1} style={styles.topic}>
      {topic.firstPost.subject}
    </AdaptorText>
    <View style={styles.foot}>
      <AdaptorText style={styles.note}>{timestampFormat(postTime)}</AdaptorText>
      {upSum > 0 && (
        <View role="img" aria-label={`${upSum} 赞`} style={styles.likes}>
          <Sign icon={ThumbsUp} size={14} color={colours.faint} />
          <AdaptorText style={styles.note}>{upSum}</AdaptorText>
        </View>
      )}
    </View>
  </Press>
);

const styles = StyleSheet.create({
  card: {
    alignItems: 'stretch',
    margin: space.margin,
    marginBottom: 0,
    padding: space.padding,
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  pressed: {opacity: 0.7},
  text: {fontSize: type.body, lineHeight: 24, color: colours.ink},
  topic: {
    marginTop: 10,
    paddingHorizontal: 12,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: type.text,
    lineHeight: 36,
    color: colours.soft,
    backgroundColor: colours.ground,
  },
  foot: {flexDirection: 'row', justifyContent: 'space-between', marginTop: 10},
  likes: {flexDirection: 'row', alignItems: 'center', gap: 4},
  note: {fontSize: type.side, color: colours.faint, fontVariant: ['tabular-nums']},
});
