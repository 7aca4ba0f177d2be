/*
 * Shows the system's messages on three pages: general ones, invitations and rewards. Each page
 * gives the name of its list, an empty text and a way to draw a row to the shared `Messages`,
 * which reads from the manager and passes pulling down and reaching the end back to it. The pages
 * keep no copy of the messages. They report their list as read in the cleanup of an effect, so
 * that opening a page does not in itself clear the unread marks the user came to see.
 */
import {observer} from 'mobx-react-lite';
import {type ComponentProps, type ReactElement, useEffect} from 'react';
import {FlatList, StyleSheet, View} from 'react-native';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Badge} from '../../ground/kit/Badge.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Hairline} from '../../ground/kit/Card.tsx';
import {useBottomInset} from '../../ground/kit/frame/useBottomInset.ts';
import {PullDown} from '../../ground/kit/lists/PullDown';
import {Page} from '../../ground/kit/Page.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {showCustomerService} from '../../money/shop/index.ts';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {SystemNewsState} from './kinds.ts';
import {systemNewsToPage} from './NewsCommon.ts';
import {NoMessages} from './NoMessages.tsx';
import {newsManager} from './NewsManager.ts';
import type {SystemNews as Message} from './records.ts';
import {SystemNews} from './SystemNewsCard.tsx';

/** What the system says, but for invitations and rewards. */
export const SystemNewsList = observer(function SystemNewsList() {
  // The page's data is partial, so a missing count becomes 0 and the title goes without a number;
  // 3 gives "系统消息 (3)".
  const {unReadSum = 0} = usePageData<'systemNewsList'>();
  // Nothing happens on mounting. With no dependencies, the cleanup runs when the page goes away.
  useEffect(() => () => newsManager().readSystemNews('system'), []);
  return (
    <Page title={unReadSum ? `系统消息 (${unReadSum})` : '系统消息'} name="系统消息" scrolls={false}>
      <Messages
        of="system"
        empty="还没有系统消息"
        row={message => (
          <SystemNews
            rowData={message}
            onPressGoPaiPan={() => void PaiPanService.goPaiPanPage(message.paipanId)}
            onContact={() => void showCustomerService()}
          />
        )}
      />
    </Page>
  );
});

/** The people who want an answer of the user's. Invitations that were followed step back. */
export const InviteNewsList = observer(function InviteNewsList() {
  useEffect(() => () => newsManager().readSystemNews('invite'), []);
  return (
    <Page title="邀我解读" scrolls={false}>
      <Messages
        of="invite"
        empty="还没有人邀请您。资料越完整、反馈越好，越容易被邀请"
        wayOn={['完善资料', 'personProfilePage']}
        row={message => {
          // Marks the invitation as acted on, which fades its card. The press alone doesn't count:
          // `open` waits for the chart page's promise, and the card calls this once the target has
          // opened.
          const done = () => newsManager().markActedOn(message.pmId);
          const open = () => void PaiPanService.goPaiPanPage(message.paipanId).then(done);
          return (
            <SystemNews
              rowData={message}
              onPressGoPaiPan={open}
              onGoPageSuccess={done}
              onContact={() => void showCustomerService()}
            />
          );
        }}
      />
    </Page>
  );
});

/** Rewards and gifts. */
export const RewardNewsList = observer(function RewardNewsList() {
  const {unReadSum = 0} = usePageData<'rewardSystemNews'>();
  // Reports only if the page was opened with something unread. The cleanup closes over the count,
  // which is why the count is a dependency.
  useEffect(() => () => void (unReadSum && newsManager().readSystemNews('reward')), [unReadSum]);
  // The rows together look like one card: the first rounds the top, the last rounds the bottom, a
  // single row does both, and a line separates each row from the one before.
  return (
    <Page
      title="收到打赏"
      scrolls={false}
      right={<TitleButton onPress={() => void gotoNamed('walletPage')}>我的钱包</TitleButton>}
    >
      <Messages
        of="reward"
        empty="还没有收到打赏。好的解读会有人感谢"
        wayOn={['看看悬赏', 'offerPaipanPage']}
        row={(message, index, isLast) => (
          <View style={[styles.part, index === 0 && styles.first, isLast && styles.last]}>
            {index > 0 && <Hairline />}
            <Reward message={message} />
          </View>
        )}
      />
    </Page>
  );
});

/**
 * The button is there only if the message has a chart or a target to go to. Empty parts are
 * dropped before joining, so a reward without text shows its time and no stray dot.
 */
const Reward = ({message}: {message: Message}) => {
  // Renamed because `type` is the scale of font sizes in this module. Any value above 0 shows the
  // badge.
  const {fromUserObject, type: unread, privmsgsSubject, privmsgsText, newsTimeLong, paipanId, target} = message;
  return (
    <View style={styles.reward}>
      <View>
        <Avatar
          source={{uri: getAvatar(fromUserObject.avatar)}}
          name={fromUserObject.nickName}
          emblem={fromUserObject.emblem}
          size={50}
        />
        {unread > 0 && <Badge />}
      </View>
      <View style={styles.texts}>
        <AdaptorText numberOfLines={1} style={styles.subject}>
          {privmsgsSubject}
        </AdaptorText>
        <AdaptorText numberOfLines={1} style={styles.text}>
          {[timestampFormat(newsTimeLong), privmsgsText].filter(Boolean).join(' · ')}
        </AdaptorText>
      </View>
      {(paipanId > 0 || target) && (
        <Button kind="soft" small onPress={() => systemNewsToPage(message)}>
          详情
        </Button>
      )}
    </View>
  );
};

type MessagesProps = {
  of: SystemNewsState;
  empty: string;
  wayOn?: ComponentProps<typeof NoMessages>['wayOn'];
  row(message: Message, index: number, isLast: boolean): ReactElement;
};

/** One of the lists that the manager keeps. */
const Messages = observer(function Messages({of, empty, wayOn, row}: MessagesProps) {
  const inset = useBottomInset();
  const manager = newsManager();
  const messages = manager.getSystemNewsList(of);
  // `renderItem` is a new function on each render, so rows are drawn again when the list grows,
  // and the former last row loses its rounded bottom. The spinner is kept back while the list is
  // empty, because `NoMessages` then shows waiting rows of its own.
  return (
    <FlatList
      data={messages}
      keyExtractor={({pmId}) => String(pmId)}
      renderItem={({item, index}) => row(item, index, index === messages.length - 1)}
      ListEmptyComponent={<NoMessages text={empty} wayOn={wayOn} />}
      refreshControl={
        <PullDown refreshing={manager.isRefreshing && messages.length > 0} onRefresh={() => void manager.refresh()} />
      }
      onEndReachedThreshold={0.3}
      onEndReached={() => void manager.loadMoreSystemNewsList(of)}
      contentContainerStyle={[styles.content, {paddingBottom: inset + space.margin}]}
    />
  );
});

/**
 * `flexGrow` lets the content fill the list even when it is short, so that the placeholder has the
 * full height to stand in.
 */
const styles = StyleSheet.create({
  content: {flexGrow: 1},
  part: {marginHorizontal: space.margin, backgroundColor: colours.card, overflow: 'hidden'},
  first: {marginTop: space.margin, borderTopLeftRadius: space.radius, borderTopRightRadius: space.radius},
  last: {borderBottomLeftRadius: space.radius, borderBottomRightRadius: space.radius},
  reward: {flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 84, paddingHorizontal: space.padding},
  texts: {flex: 1, gap: 4},
  subject: {fontSize: type.body, lineHeight: 22, fontWeight: '500', color: colours.ink},
  text: {fontSize: type.side, lineHeight: 18, color: colours.soft},
});
