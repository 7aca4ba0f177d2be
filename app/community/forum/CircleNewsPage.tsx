/*
 * Shows two lists of notices from the circle, one for likes and thanks and one for replies, each
 * loaded page by page. Two unread numbers are fetched before anything else; they decide which tab
 * opens and which tab carries a mark. Both lists run through the same component and differ in the
 * action they ask for and in the text for an empty list. Once a page of notices has arrived, the
 * shared circle store is asked for its unread news again. A press on a row leads to the topic, or
 * to the user's contributions when the notice has no topic.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Badge} from '../../ground/kit/Badge.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {zyCircleStore} from '../messages/index.ts';
import {Quote} from './Quote.tsx';

/**
 * Taken from the reply to getTopicReply, and used for both tabs, so the answer to getTopicNews is
 * handled as the same shape.
 */
type News = Reply<'easyTopicAction', 'getTopicReply'>['topicReplyList'][number];

/**
 * The order matters: isNew, the news marks and the pager all count by these places, so a moved tab
 * needs the pair in CircleNewsPage and REPLIES moved with it.
 */
const tabs = [
  {name: '动态', action: 'getTopicNews', empty: '有人赞了、谢了您写的，会在这里告诉您'},
  {name: '回复我的', action: 'getTopicReply', empty: '有人回复您时，会在这里告诉您'},
] as const;
const REPLIES = 1;

/** Likes, thanks and replies to what the user wrote in the circle. It opens where something is new. */
export const CircleNewsPage = () => (
  <LoadedPage title="易圈消息" load={() => ask('easyTopicAction', 'getUnReadTopicNews', {gidArr: []})}>
    {({unReadNum, unReadReplyNum}) => <Lists isNew={[unReadNum > unReadReplyNum, unReadReplyNum > 0]} />}
  </LoadedPage>
);

function Lists({isNew}: {isNew: readonly [boolean, boolean]}) {
  // Replies win unless only the other tab has something new. Unread numbers 5 and 2 give [true,
  // true] and open the replies; 3 and 0 give [true, false] and open the first tab; 0 and 0 open
  // the replies too.
  const first = isNew[0] && !isNew[REPLIES] ? 0 : REPLIES;
  // The tab that opens gets no mark, since its rows are in view at once. With [true, true] the
  // marks start as [true, false], and the first change of tab clears them.
  const [news, mark] = useState(isNew.map((each, index) => each && index !== first));
  return (
    <Page title="易圈消息" scrolls={false}>
      <Pager
        initialPage={first}
        tabs={tabs.map(({name}) => name)}
        bar={controls => <SimpleTabBar {...controls} news={news} />}
        onChangeTab={() => mark([])}
      >
        {tabs.map(tab => (
          <List key={tab.name} {...tab} />
        ))}
      </Pager>
    </Page>
  );
}

function List({action, empty}: (typeof tabs)[number]) {
  // The initialiser runs once per mount, so the list keeps its pages across renders. The action is
  // fixed then as well, which holds because each tab has a List of its own.
  const [list] = useState(
    () =>
      new PagedList<News>(
        async ({start, limit}) => {
          // The store is asked only after this answer has come, and nobody waits for it, so the
          // rows appear without a second delay. If this request fails, the store is not asked at
          // all.
          const {topicReplyList} = await ask('easyTopicAction', action, {start, limit});
          // They are read now, also for the row that leads here.
          void zyCircleStore.getUnReadTopicNews();
          return topicReplyList;
        },
        {id: ({id}) => id},
      ),
  );
  return <PagedRows card list={list} row={row} empty={empty} wayOn={['去看看', '易圈']} />;
}

const row = ({formUser, replyText, contentText, replyTime, pmState, topicId, postId}: News) => (
  <Press
    style={styles.row}
    pressedStyle={styles.pressed}
    // A topic that hasn't come into the circle stands among its author's contributions.
    onPress={() => (topicId ? void gotoCheck('topicPage', undefined, {topicId, postId}) : leadTo('MyContribution'))}
  >
    <View>
      <Avatar source={{uri: formUser.headPhotoSource}} name={formUser.name} emblem={formUser.emblem} size={44} />
      {pmState === 1 && <Badge />}
    </View>
    <View style={styles.texts}>
      <View style={styles.head}>
        <AdaptorText asWritten numberOfLines={1} style={[styles.name, pmState === 1 && styles.unread]}>
          {formUser.name}
        </AdaptorText>
        <AdaptorText style={styles.time}>{timestampFormat(replyTime)}</AdaptorText>
      </View>
      <AdaptorText byPeople numberOfLines={3} style={styles.text}>
        {replyText}
      </AdaptorText>
      <Quote>{contentText}</Quote>
    </View>
  </Press>
);

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'flex-start', gap: 12, padding: space.padding},
  pressed: {backgroundColor: colours.ground},
  texts: {flex: 1, gap: 4},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8},
  name: {flex: 1, fontSize: type.body, lineHeight: 22, color: colours.ink},
  unread: {fontWeight: '600'},
  time: {fontSize: type.side, color: colours.faint},
  text: {fontSize: type.body, lineHeight: 24, color: colours.ink},
});
