/*
 * Draws one contribution to a campaign as a card, either an article or a video. TopicRow and
 * VideoRow build only the upper part and pass it as children to Row, which adds the four counts
 * and the earnings below. An article without a cover shows no picture, while a video keeps the
 * empty frame because the label for its lessons lies on it.
 */
import Eye from 'lucide-react-native/icons/eye';
import Share from 'lucide-react-native/icons/share-2';
import Star from 'lucide-react-native/icons/star';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import type {ComponentType, ReactNode} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {t, readable} from '../../ground/shell/I18n.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {ActivityTopic} from './campaign.ts';

/** An article that takes part. */
export const TopicRow = ({topic}: {topic: ActivityTopic}) => (
  <Row topic={topic} effective="有效阅读数">
    <View style={styles.texts}>
      <Heading>{topic.topicTitle}</Heading>
      <View style={styles.line}>
        <Note>{(topic.forumName ?? '').trim()}</Note>
        <Note>{timestampFormat(topic.topicTime.time)}</Note>
      </View>
    </View>
    {!!topic.cover && <Image source={{uri: DomainUtil.getImgUrl(topic.cover)}} style={styles.cover} />}
  </Row>
);

/** A video that takes part. */
export function VideoRow({topic}: {topic: ActivityTopic}) {
  // The price is kept in tenths of a yuan: 25 is shown as ¥2.5. A missing price becomes 0 and
  // reads as free.
  const {price = 0} = topic;
  return (
    <Row topic={topic} effective="有效播放量">
      <View style={styles.cover}>
        {!!topic.cover && <Image source={{uri: DomainUtil.getImgUrl(topic.cover)}} style={StyleSheet.absoluteFill} />}
        <AdaptorText style={styles.sections}>
          {t('course.course.my_contribution.sections', {sections: '1'})}
        </AdaptorText>
      </View>
      <View style={styles.texts}>
        <Heading>{topic.topicTitle}</Heading>
        <View style={styles.line}>
          <Note>{timestampFormat(topic.topicTime.time)}</Note>
          <AdaptorText style={styles.price}>
            {price > 0 ? `¥${(price / 10).toFixed(1)}` : t('course.course.picture_gallery.price_free')}
          </AdaptorText>
        </View>
      </View>
    </Row>
  );
}

/**
 * The label is limited to the two wordings in use, plays for videos and reads for articles.
 */
type RowProps = {topic: ActivityTopic; effective: '有效播放量' | '有效阅读数'; children: ReactNode};

/**
 * The frame both kinds share. The children stand side by side in the head, so the caller decides
 * whether the cover comes before or after the texts.
 */
function Row({topic, effective, children}: RowProps) {
  // Only the last two get a default, because the effective views are printed as they are and
  // `toFixed` would throw on undefined. The other four may stay undefined, as renderCount deals
  // with that.
  const {totalView, totalUp, totalShare, totalCollect, totalEffectiveView = 0, totalIncome = 0} = topic;
  return (
    <Card>
      <View style={styles.head}>{children}</View>
      <View style={styles.counts}>
        {renderCount(Eye, '浏览', totalView)}
        {renderCount(ThumbsUp, '点赞', totalUp)}
        {renderCount(Share, '分享', totalShare)}
        {renderCount(Star, '收藏', totalCollect)}
      </View>
      <View style={styles.earned}>
        <AdaptorText style={styles.note}>
          {effective}：<AdaptorText style={styles.figure}>{totalEffectiveView}</AdaptorText>
        </AdaptorText>
        <AdaptorText style={styles.note}>
          收益：<AdaptorText style={styles.income}>{totalIncome.toFixed(2)}</AdaptorText> 易币
        </AdaptorText>
      </View>
    </Card>
  );
}

/**
 * Icon and number form one image with one label, so a screen reader hears what is counted and not
 * a bare figure. A count that is 0 or missing is drawn as a dash but read out as 0. This is a
 * plain function that Row calls, not a component, so it must not use hooks.
 */
const renderCount = (icon: ComponentType<any>, label: string, count: number | undefined) => (
  <View role="img" aria-label={readable(`${label} ${count || 0}`, true)} style={styles.count}>
    <Sign icon={icon} color={colours.faint} />
    <AdaptorText style={styles.note}>{count || '-'}</AdaptorText>
  </View>
);

/**
 * Long titles are cut after two lines, which keeps the rows of a list close in height.
 */
const Heading = ({children}: {children: string}) => (
  <AdaptorText numberOfLines={2} style={styles.title}>
    {children}
  </AdaptorText>
);

/**
 * Stays on one line and may shrink, so that a long forum name gives way to the date beside it.
 */
const Note = ({children}: {children: string}) => (
  <AdaptorText numberOfLines={1} style={styles.note}>
    {children}
  </AdaptorText>
);

/**
 * `texts` takes the width that the cover leaves. `cover` serves as the picture itself in an
 * article's row, but in a video's row as the frame around a picture that fills it. `overflow`
 * there clips that picture to the round corners, and `sections` is placed against the frame's
 * lower right corner.
 */
const styles = StyleSheet.create({
  head: {flexDirection: 'row', gap: 12},
  texts: {flex: 1, justifyContent: 'space-between', gap: 6},
  title: {fontSize: type.text, lineHeight: 22, fontWeight: '600', color: colours.ink},
  line: {flexDirection: 'row', justifyContent: 'space-between', gap: 8},
  note: {flexShrink: 1, fontSize: type.side, color: colours.faint},
  price: {fontSize: type.side, fontWeight: '600', color: colours.ink},
  cover: {width: 92, height: 69, borderRadius: 8, backgroundColor: colours.ground, overflow: 'hidden'},
  sections: {
    position: 'absolute',
    right: 4,
    bottom: 4,
    paddingHorizontal: 5,
    borderRadius: 4,
    overflow: 'hidden',
    fontSize: type.caption,
    color: colours.onStrong,
    backgroundColor: colours.dim,
  },
  counts: {flexDirection: 'row', marginTop: space.margin},
  // Equal parts, so that the counts stand below each other.
  count: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4},
  earned: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 20, marginTop: 8},
  figure: {fontSize: type.side, fontWeight: '600', color: colours.ink},
  income: {fontSize: type.side, fontWeight: '600', color: colours.gold},
});
