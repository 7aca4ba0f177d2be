/*
 * Lists the user's contributions to one campaign, page by page, each with its figures. The type of
 * the campaign decides whether rows are drawn as topics or as videos. Scrolling loads nothing
 * further: the foot's button asks the list for more until it reports its end.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {ActivityModel} from './ActivityModel.ts';
import {type ActivityTopic, ActivityType} from './campaign.ts';
import {TopicRow, VideoRow} from './rows.tsx';

/**
 * Both renderers stand outside the component, so each stays the same function from one render to
 * the next.
 */
const renderTopic = (topic: ActivityTopic) => <TopicRow topic={topic} />;
const renderVideo = (topic: ActivityTopic) => <VideoRow topic={topic} />;

/** How each of the user's contributions to a campaign does. */
export const ActivityInfoDetailPage = observer(function ActivityInfoDetailPage() {
  const {activityId, activityType} = usePageData<'activityInfoDetail'>();
  // The list is made once, on the first render, and its loader keeps the id from then. `Number`
  // also takes an id that arrives as text.
  const [list] = useState(
    () => new PagedList(({start, limit}) => ActivityModel.getActivityCountTopic(Number(activityId), start, limit)),
  );
  // The foot waits for the first rows, so an empty list shows only its notice, with no button
  // below it.
  return (
    <Page title={t('biz_ui.activity.details.info')} scrolls={false}>
      <PagedRows
        list={list}
        row={activityType === ActivityType.TOPIC ? renderTopic : renderVideo}
        empty="还没有参与活动的投稿"
        // Further rows come only when they are asked for.
        onEndReached={undefined}
        onRefresh={null}
        ListFooterComponent={list.rows.length ? <Foot list={list} /> : undefined}
      />
    </Page>
  );
});

/**
 * An observer of its own, since it reads the list's state. Only 'end' replaces the button; in
 * other states it stays, and it is busy while 'loading'.
 */
const Foot = observer(({list}: {list: PagedList<ActivityTopic>}) => (
  <View style={styles.foot}>
    {list.state === 'end' ? (
      <AdaptorText style={styles.end}>已全部加载</AdaptorText>
    ) : (
      <Button kind="soft" busy={list.state === 'loading'} onPress={() => void list.more()}>
        加载更多
      </Button>
    )}
  </View>
));

const styles = StyleSheet.create({
  foot: {minHeight: 80, margin: space.margin, alignItems: 'center', justifyContent: 'center'},
  end: {fontSize: type.side, color: colours.faint},
});
