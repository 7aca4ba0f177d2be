import ChevronRight from 'lucide-react-native/icons/chevron-right';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Share2 from 'lucide-react-native/icons/share-2';
import Star from 'lucide-react-native/icons/star';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {ChartRow, PaiPanService} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {WritingSheet} from '../../ground/kit/WritingSheet.tsx';
import {shareManger} from '../../ground/media/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {reward} from '../../money/rewards/index.ts';
import {AttentionButton} from '../../people/relations/index.ts';
import {Floor} from './Floor.tsx';
import {PostContent} from './PostContent.tsx';
import {PostMenu} from './PostMenu.tsx';
import {type Post, TOPICS_CHANGED} from './records.ts';
import {TopicStore} from './TopicStore.ts';
import {Voters} from './Voters.tsx';

const MOST = 5000;

/** A topic with all that has been said to it. */
export function TopicPage() {
  const {topicId = 0} = usePageData<'topicPage'>();
  const [store] = useState(() => new TopicStore(Number(topicId)));
  return (
    <LoadedPage load={() => store.load()} failure="主题没有打开，可能已被删除" title="主题">
      {() => <Thread store={store} />}
    </LoadedPage>
  );
}

const Thread = observer(function Thread({store}: {store: TopicStore}) {
  const topic = store.topic!;
  const [draft, keep, sent] = useDraft('topic', topic.topicId);
  useEffect(() => {
    const changed = emitter.addListener(TOPICS_CHANGED, () => void store.load());
    return () => changed.remove();
  }, [store]);
  useEffect(() => {
    const opened = Date.now();
    return () => store.tellReading((Date.now() - opened) / 1000);
  }, [store]);

  const write = (floor?: Post, to?: Post) => {
    if (!floor && !store.mayWriteFloor) return Toast.show('您已查看他人评论，无法参与论断');
    const name = (to ?? floor)?.user.name;
    WritingSheet.show({
      placeholder: name ? `回复 ${name}` : '说说您的看法',
      maxLength: MOST,
      defaultValue: floor ? '' : draft,
      onChangeText: floor ? undefined : keep,
      onSend: async text => {
        const post = await store.write({text, floor, to}).catch(() => undefined);
        if (!post) return;
        if (!floor) sent();
        Toast.show('已发布');
      },
    });
  };
  const [row] = useState(() => (post: Post, index: number) => (
    <Floor post={post} place={index + 1} store={store} onReply={write} />
  ));
  return (
    <Page
      title={topic.forumName || '主题'}
      name="帖子页"
      bar={{titleClickFunc: () => router.push('bbsHomePage', {gid: topic.gid})}}
      scrolls={false}
      right={<PostMenu post={topic.firstPost} onBlocked={() => router.goBack()} />}
      footer={<Foot store={store} onWrite={() => write()} />}
    >
      <PagedRows
        list={store.floors}
        row={row}
        ListHeaderComponent={<Opening store={store} />}
        empty={
          <EmptyState text={store.isNeedUnlock ? '写下您的判断，公开前只有您自己看得到' : '还没有回复，来说第一句'} />
        }
      />
    </Page>
  );
});

const Opening = observer(function Opening({store}: {store: TopicStore}) {
  const topic = store.topic!;
  const {firstPost: post, tags, totalViews, totalReplies, upSum} = topic;
  const {user, subject, contentPaipan, postTime, rewards, isOwn} = post;
  const thank = () => {
    const rewarded = {rewardType: 10, rewardReplyId: topic.topicId, paiPanId: topic.topicId};
    void reward(rewarded, {id: user.id, nickName: user.name}, () => {
      Toast.show('谢谢您的心意');
      void store.load();
    });
  };
  return (
    <>
      <View style={styles.opening}>
        <AdaptorText role="heading" selectable style={styles.subject}>
          {subject}
        </AdaptorText>
        <View style={styles.person}>
          <PersonRow
            name={user.name}
            picture={user.headPhotoSource}
            mark={user.userLevel?.levelName}
            note={`${timestampFormatForSystem(postTime)} · ${totalViews} 次浏览`}
            right={user.id ? <AttentionButton userId={user.id} /> : undefined}
            onPress={user.id ? () => void gotoNamed('UserDataPage', {userId: user.id}) : undefined}
          />
        </View>
        <PostContent
          post={post}
          taste={post.summaryText}
          onBuy={() => store.buy({id: topic.topicId}).catch(() => {})}
        />
        {contentPaipan.map(chart => (
          <View key={chart.id} style={styles.chart}>
            <ChartRow chart={chart} onPress={() => void PaiPanService.goPaiPanPage(chart.id, chart.shareKey)} />
          </View>
        ))}
        {tags.length > 0 && <AdaptorText style={styles.tags}>{tags.map(tag => `#${tag}`).join(' ')}</AdaptorText>}
        {!isOwn && post.isBuy && (
          <View style={styles.thanks}>
            <Button small kind="soft" onPress={thank}>
              {rewards.length ? `赞赏作者（${rewards.length}）` : '赞赏作者'}
            </Button>
          </View>
        )}
        {upSum > 0 && <Voters id={topic.topicId} latest={store.voters} sum={upSum} />}
      </View>
      {store.next && (
        <Press style={styles.next} onPress={() => router.push('topicPage', {topicId: store.next!.topicId})}>
          <AdaptorText style={styles.note}>下一篇</AdaptorText>
          <AdaptorText numberOfLines={1} style={styles.nextText}>
            {store.next.firstPost.subject}
          </AdaptorText>
          <Sign icon={ChevronRight} size={18} color={colours.outline} />
        </Press>
      )}
      {store.isNeedUnlock && (
        <View style={styles.closed}>
          <TimeLeft until={topic.writeReadEndTime} style={styles.note}>
            {left => `${left} 后公开所有人的回复`}
          </TimeLeft>
          <Button small kind="soft" onPress={() => unlock(store)}>
            现在查看
          </Button>
        </View>
      )}
      <View style={styles.floorsHead}>
        <SectionHead title="全部回复" note={String(totalReplies)} />
      </View>
    </>
  );
});

async function unlock(store: TopicStore) {
  const question = {title: '现在查看全部回复？', content: '查看后，在公开之前不能再发表自己的判断', action: '查看'};
  if (await confirm(question)) await store.unlock().catch(() => {});
}

const Foot = observer(function Foot({store, onWrite}: {store: TopicStore; onWrite(): void}) {
  const {topicId, firstPost, upSum, totalReplies} = store.topic!;
  const favour = () =>
    void store.toggleFavourite().then(
      isKept => Toast.show(isKept ? '已收藏，可在“我的收藏”里找到' : '已取消收藏'),
      () => {},
    );
  const share = () =>
    shareManger.showShareModal({
      title: firstPost.subject,
      desc: firstPost.summaryText,
      webpageUrl: DomainUtil.getUrl(`/?name=topicPage&pageParams=${encodeURIComponent(JSON.stringify({topicId}))}`),
    });
  return (
    <View style={styles.foot}>
      <Press style={styles.field} onPress={onWrite}>
        <AdaptorText numberOfLines={1} style={styles.placeholder}>
          说说您的看法
        </AdaptorText>
      </Press>
      <Tile icon={MessageSquare} label={totalReplies ? String(totalReplies) : '回复'} onPress={onWrite} />
      <Tile
        icon={ThumbsUp}
        on={firstPost.isUp}
        label={firstPost.isUp ? `已赞 ${upSum}` : upSum ? String(upSum) : '赞'}
        onPress={() => void store.like({id: topicId}).catch(() => {})}
      />
      <Tile icon={Star} on={store.isFavourite} label={store.isFavourite ? '已收藏' : '收藏'} onPress={favour} />
      <Tile icon={Share2} label="分享" onPress={share} />
    </View>
  );
});

const styles = StyleSheet.create({
  opening: {padding: space.padding, backgroundColor: colours.card},
  subject: {fontSize: type.greeting, lineHeight: 36, fontWeight: '600', color: colours.ink},
  // The row brings the card's own padding.
  person: {marginHorizontal: -space.padding},
  chart: {marginTop: 12, borderRadius: space.radius, backgroundColor: colours.ground, overflow: 'hidden'},
  tags: {marginTop: 12, fontSize: type.side, color: colours.soft},
  thanks: {alignItems: 'center', marginTop: 20},
  next: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 10,
    minHeight: space.row,
    marginTop: 8,
    paddingHorizontal: space.padding,
    backgroundColor: colours.card,
  },
  nextText: {flex: 1, fontSize: type.text, color: colours.ink},
  note: {fontSize: type.side, color: colours.soft},
  closed: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 8,
    padding: space.padding,
    backgroundColor: colours.card,
  },
  floorsHead: {
    marginTop: 8,
    paddingHorizontal: space.padding,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderColor: colours.hairline,
    backgroundColor: colours.card,
  },
  foot: {flexDirection: 'row', alignItems: 'center', gap: 4},
  field: {
    flex: 1,
    alignItems: 'flex-start',
    minHeight: 40,
    borderRadius: 20,
    paddingHorizontal: 16,
    backgroundColor: colours.ground,
  },
  placeholder: {fontSize: type.text, color: colours.faint},
});
