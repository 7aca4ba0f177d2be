import {LinearGradient} from 'expo-linear-gradient';
import type {ReactNode} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {t} from '../../ground/shell/I18n.ts';
import {useScreen} from '../../ground/shell/screen.ts';
import {timestampFormatDateStr} from '../../ground/shell/timeTexts.ts';
import {Picture, type PictureName} from '../../ground/skins/index.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {ActivityTopic} from './campaign.ts';

const chineseDate = (time: number) => timestampFormatDateStr(time).replace(/^(\d+)-(\d+)-(\d+)$/, '$1年$2月$3日');

/** An article that takes part. */
export function TopicRow({topic}: {topic: ActivityTopic}) {
  const {width} = useScreen();
  return (
    <Row topic={topic} effective="effectViewTopic">
      <View style={[styles.texts, {width: width - 132}]}>
        <Heading>{topic.topicTitle}</Heading>
        <View style={styles.line}>
          <Note>{(topic.forumName ?? '').trim()}</Note>
          <Note>{chineseDate(topic.topicTime.time)}</Note>
        </View>
      </View>
      {!!topic.cover && <Image source={{uri: DomainUtil.getImgUrl(topic.cover)}} style={styles.cover} />}
    </Row>
  );
}

/** A video that takes part. */
export function VideoRow({topic}: {topic: ActivityTopic}) {
  const {width, height} = useScreen();
  const {price = 0} = topic;
  return (
    <Row topic={topic} effective="effectView">
      <View style={[styles.video, {width: width / 3, height: height * 0.11}]}>
        {!!topic.cover && <Image source={{uri: DomainUtil.getImgUrl(topic.cover)}} style={StyleSheet.absoluteFill} />}
        <LinearGradient
          colors={price ? ['#FF9140', '#FF4500'] : ['#7CC7FF', '#0087EA']}
          start={{x: 0.1, y: 2}}
          end={{x: 1, y: 1}}
          style={styles.price}
        >
          <AdaptorText style={styles.badge}>
            {price > 0 ? `￥${(price / 10).toFixed(1)}` : t('course.course.picture_gallery.price_free')}
          </AdaptorText>
        </LinearGradient>
        <View style={styles.sections}>
          <AdaptorText style={styles.badge}>{t('course.course.my_contribution.sections', {sections: '1'})}</AdaptorText>
        </View>
      </View>
      <View style={[styles.texts, {width: width - 150}]}>
        <Heading>{topic.topicTitle}</Heading>
        <Note>{timestampFormatDateStr(topic.topicTime.time)}</Note>
      </View>
    </Row>
  );
}

type RowProps = {topic: ActivityTopic; effective: 'effectView' | 'effectViewTopic'; children: ReactNode};

function Row({topic, effective, children}: RowProps) {
  const {totalView, totalUp, totalShare, totalCollect, totalEffectiveView = 0, totalIncome = 0} = topic;
  return (
    <View style={styles.row}>
      <View style={styles.head}>{children}</View>
      <View style={styles.counts}>
        {renderCount('activity/view.png', '浏览', totalView)}
        {renderCount('activity/up.png', '点赞', totalUp)}
        {renderCount('activity/share.png', '分享', totalShare)}
        {renderCount('activity/collect.png', '收藏', totalCollect)}
      </View>
      <View style={styles.earned}>
        <AdaptorText style={styles.income}>
          {t(`biz_ui.activity.info.${effective}`)}
          {totalEffectiveView}
        </AdaptorText>
        <AdaptorText style={styles.income}>
          {t('biz_ui.activity.info.income')}
          {totalIncome.toFixed(2)}
        </AdaptorText>
      </View>
    </View>
  );
}

const renderCount = (picture: PictureName, label: string, count: number | undefined) => (
  <View role="img" aria-label={`${label} ${count || 0}`} style={styles.count}>
    <Picture name={picture} size={20} color="#999999" />
    <AdaptorText style={styles.note}>{count || '-'}</AdaptorText>
  </View>
);

const Heading = ({children}: {children: string}) => (
  <AdaptorText numberOfLines={2} style={styles.title}>
    {children}
  </AdaptorText>
);

const Note = ({children}: {children: string}) => (
  <AdaptorText numberOfLines={1} style={styles.note}>
    {children}
  </AdaptorText>
);

const styles = StyleSheet.create({
  row: {margin: 15, backgroundColor: colours.card},
  head: {flexDirection: 'row', justifyContent: 'space-between', gap: 10},
  texts: {flexGrow: 1, flexShrink: 1, minHeight: 69, justifyContent: 'space-between'},
  title: {fontSize: type.text, lineHeight: 21, fontWeight: '600', color: colours.ink},
  line: {flexDirection: 'row', justifyContent: 'space-between', gap: 8},
  note: {flexShrink: 1, fontSize: type.side, color: colours.faint},
  cover: {flexShrink: 0, width: 92, height: 69, borderRadius: 5, backgroundColor: colours.ground},
  video: {flexShrink: 0, borderRadius: 5, overflow: 'hidden', backgroundColor: colours.ground},
  price: {
    position: 'absolute',
    top: 0,
    left: 0,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderBottomRightRadius: 5,
  },
  sections: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderTopLeftRadius: 5,
    backgroundColor: 'rgba(0,0,0,.5)',
  },
  badge: {fontSize: type.caption, color: '#FFFFFF'},
  counts: {flexDirection: 'row', marginTop: 12},
  // Equal parts, so that the counts stand below each other.
  count: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4},
  earned: {flexDirection: 'row', flexWrap: 'wrap', columnGap: 20, marginTop: 7},
  income: {fontSize: type.side, color: '#2F86FE'},
});
