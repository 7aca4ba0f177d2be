import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {FrequencyControlButton} from '../../ground/kit/press/FrequencyControlButton.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {ActivityTopicListVm} from './ActivityTopicListVm.ts';
import {type ActivityTopic, ActivityType, LoadState} from './campaign.ts';
import {TopicRow, VideoRow} from './rows.tsx';

const renderTopic = (topic: ActivityTopic) => <TopicRow topic={topic} />;
const renderVideo = (topic: ActivityTopic) => <VideoRow topic={topic} />;

/** How each of the user's contributions to a campaign does. */
export const ActivityInfoDetailPage = observer(function ActivityInfoDetailPage() {
  const {activityId, activityType} = usePageData<'activityInfoDetail'>();
  const [vm] = useState(() => new ActivityTopicListVm(Number(activityId)));
  return (
    <Page title={t('biz_ui.activity.details.info')} scrolls={false} ground={colours.card}>
      <PagedRows
        list={vm.paged}
        row={activityType === ActivityType.TOPIC ? renderTopic : renderVideo}
        empty="还没有参与活动的投稿"
        ItemSeparatorComponent={Bar}
        // Further rows come only when they are asked for.
        onEndReached={undefined}
        onRefresh={null}
        ListFooterComponent={vm.list.length ? <Foot vm={vm} /> : undefined}
      />
    </Page>
  );
});

const Bar = () => <View style={styles.bar} />;

const Foot = observer(function Foot({vm}: {vm: ActivityTopicListVm}) {
  return (
    <>
      <Bar />
      {vm.loadState === LoadState.LOADING && <ActivityIndicator color={colours.faint} style={styles.foot} />}
      {vm.loadState === LoadState.LOADED && (
        <View style={styles.foot}>
          <AdaptorText style={styles.text}>已全部加载</AdaptorText>
        </View>
      )}
      {vm.loadState === LoadState.PULL_UP_LOADING && (
        <FrequencyControlButton style={styles.foot} onPress={() => void vm.getMore()}>
          <AdaptorText style={[styles.text, {color: colours.accent}]}>加载更多</AdaptorText>
        </FrequencyControlButton>
      )}
    </>
  );
});

const styles = StyleSheet.create({
  bar: {width: '100%', height: 7, backgroundColor: '#F5F5F5'},
  foot: {height: 110, alignItems: 'center', justifyContent: 'center'},
  text: {fontSize: type.side, color: colours.faint},
});
