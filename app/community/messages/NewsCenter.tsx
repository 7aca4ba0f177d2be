/*
 * Builds the message list from a few fixed rows and the conversations of the news manager.
 * NewsCenter decides only which rows there are and in what order; each row is an observer that
 * reads its own texts and counts. Pulling down refreshes the manager and reaching the end asks it
 * for more. Masters also get a strip on top and another suggestion when there are no
 * conversations.
 */
import Bell from 'lucide-react-native/icons/bell';
import Compass from 'lucide-react-native/icons/compass';
import Megaphone from 'lucide-react-native/icons/megaphone';
import {observer} from 'mobx-react-lite';
import {type ReactElement, useEffect, useState} from 'react';
import {FlatList, StyleSheet, View} from 'react-native';
import {ReleaseMode, TO_ONE_MASTER} from '../../charts/paipan/index.ts';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Hairline} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {useBottomInset} from '../../ground/kit/frame/useBottomInset.ts';
import {PullDown} from '../../ground/kit/lists/PullDown';
import {MessageRow} from '../../ground/kit/MessageRow.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {dateStrToLong} from '../../ground/shell/dates.ts';
import {getStackPages} from '../../ground/shell/pages.ts';
import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {noticeStore} from '../notices/index.ts';
import {WeChatNoticeTips} from '../../people/weChat/index.ts';
import {Config} from './Config.ts';
import {MastersStrip} from './MastersStrip.tsx';
import {newsManager} from './NewsManager.ts';
import {NoMessages, noNews} from './NoMessages.tsx';
import {OfflineStrip} from './OfflineStrip.tsx';
import {checkPushEnable} from './pushGuide.ts';
import type {News} from './records.ts';
import {zyCircleStore} from './ZyCircleStore.ts';

/** The forum's page of what concerns the user. Until the forum is there it has no row. */
const CIRCLE_PAGE = 'zyCirclenewsList';

/**
 * The list holds finished elements, so one renderItem serves all kinds of rows and needs only the
 * key to tell them apart.
 */
type Line = {key: string; draw: ReactElement};

/** The fixed entries, and below them the user's conversations, as the phone keeps them. */
export const NewsCenter = observer(function NewsCenter() {
  const inset = useBottomInset();
  const [isPulled, setPulled] = useState(false);
  // The void keeps the call's result from React, which would take a returned value for a clean-up
  // function.
  useEffect(() => void checkPushEnable(), []);
  const manager = newsManager();
  // Notices are there in every case, so the list is never empty and the first row exists to carry
  // the top corners. For the same reason the hint about missing messages depends on newsList and
  // not on the number of lines. A conversation's key joins sender, subject and kind, since one
  // person may have several rows.
  const lines: Line[] = [
    {key: 'notices', draw: <Notices />},
    ...(getStackPages()[CIRCLE_PAGE] ? [{key: 'circle', draw: <Circle />}] : []),
    ...(manager.getSystemPm() ? [{key: 'system', draw: <System />}] : []),
    ...manager.newsList.map(news => ({
      key: `${news.fromUserId} ${news.busId} ${news.awakeningType}`,
      draw: <Talk news={news} />,
    })),
  ];
  const refresh = async () => {
    // The spinner belongs to the user's pull alone; refreshes started elsewhere do not show it.
    setPulled(true);
    await manager.refresh();
    setPulled(false);
  };
  // Passing the exam decides both the strip of tiles and where the empty list leads: to the hall
  // for masters, to casting a chart for others.
  const isMaster = userZyDataStore.isPassExam();
  return (
    <>
      <OfflineStrip />
      <WeChatNoticeTips />
      <FlatList
        data={lines}
        keyExtractor={({key}) => key}
        renderItem={({item, index}) => (
          <View style={[styles.part, index === 0 && styles.first, index === lines.length - 1 && styles.last]}>
            {index > 0 && <Hairline />}
            {item.draw}
          </View>
        )}
        ListHeaderComponent={isMaster ? <MastersStrip /> : undefined}
        ListFooterComponent={
          manager.newsList.length ? undefined : (
            <NoMessages
              text="有人解读或回复您时，会出现在这里"
              wayOn={isMaster ? ['看看悬赏', 'offerPaipanPage'] : ['起一卦', 'lyQiGua']}
            />
          )
        }
        refreshControl={<PullDown refreshing={isPulled} onRefresh={() => void refresh()} />}
        onEndReached={() => void manager.loadMoreNewsList()}
        contentContainerStyle={{paddingBottom: inset + space.margin}}
      />
    </>
  );
});

const Notices = observer(function Notices() {
  // Without a notice the row stays and noNews picks its text, with isHeard as the first argument;
  // the time is then left out.
  const {notice, unReadNum, isHeard} = noticeStore;
  return (
    <MessageRow
      picture={<Disc icon={Megaphone} kind="accent" size={50} />}
      title="公告"
      text={notice?.subject ?? noNews(isHeard, '还没有公告')}
      time={notice && timestampFormat(dateStrToLong(notice.starttime))}
      count={unReadNum}
      onPress={() => void gotoCheck('noticeListPage')}
    />
  );
});

const Circle = observer(function Circle() {
  // The whole preview hangs on the last unread message. When there is none, the row keeps its
  // place with the text of noNews and no time.
  const {unReadNews: news, unReadNum, isHeard} = zyCircleStore;
  return (
    <MessageRow
      picture={<Disc icon={Compass} kind="accent" size={50} />}
      title="易圈"
      text={news ? `${news.userName}：${readable(news.pmText)}` : noNews(isHeard, '还没有新消息')}
      time={news && timestampFormat(Date.parse(news.pmDate))}
      count={unReadNum}
      onPress={() => void gotoNamed(CIRCLE_PAGE)}
    />
  );
});

/** What the service says, and what it speaks of: people may have written that. */
function lineOf({subject, content}: News) {
  // Empty parts drop out before joining, so a lone subject gets no separator. A subject that ends
  // in a full stop is followed by a space: '已完成。' and '请查看' give '已完成。 请查看', while '提醒' and '请查看'
  // give '提醒：请查看'.
  const parts = [subject, content].filter(Boolean).map(part => readable(part));
  return parts.join(subject.endsWith('。') ? ' ' : '：');
}

const System = observer(function System() {
  // The assertion rests on NewsCenter, which adds this row only while getSystemPm answers
  // something. Drawing it anywhere else needs the same check.
  const news = newsManager().getSystemPm()!;
  return (
    <Deletable news={news}>
      <MessageRow
        picture={<Disc icon={Bell} kind="accent" size={50} />}
        title="系统消息"
        text={lineOf(news)}
        time={timestampFormat(news.lastNewsTimeLong)}
        count={news.unReadSum}
        onPress={() => newsManager().onPressNewsItem(news)}
      />
    </Deletable>
  );
});

function labelOf({releaseMode, paipantype}: News['extendJson']) {
  // Other release modes carry no label. Among personal ones, the chart's type separates one to one
  // from those addressed to chosen masters.
  if (releaseMode !== ReleaseMode.personal) return;
  return paipantype === TO_ONE_MASTER ? '一对一' : '指定';
}

/** What one person says about one chart. */
const Talk = observer(function Talk({news}: {news: News}) {
  // A name in extendJson marks whose words are quoted: it goes before the content, which then
  // passes through readable. Without a name the content is shown as it came. Gold needs both an
  // unread message and a listed kind: with the list [3], two unread of kind 3 stand out, and none
  // once they are read.
  const {avatar, subject, content, unReadSum, awakeningType2, lastNewsTimeLong, extendJson} = news;
  return (
    <Deletable news={news}>
      <MessageRow
        picture={<Avatar source={{uri: getAvatar(avatar)}} name={subject} emblem={extendJson.emblem} size={50} />}
        label={labelOf(extendJson)}
        title={subject}
        text={extendJson.name ? `${extendJson.name}：${readable(content)}` : content}
        time={timestampFormat(lastNewsTimeLong)}
        count={unReadSum}
        isGold={unReadSum > 0 && Config.news.unReadAwakeningType2List.includes(awakeningType2)}
        onPress={() => newsManager().onPressNewsItem(news)}
      />
    </Deletable>
  );
});

/**
 * Wraps a row so that a swipe offers its removal, with a question to confirm it. System messages
 * and conversations share this; notices and the circle have no such act.
 */
const Deletable = ({news, children}: {news: News; children: ReactElement}) => {
  const remove = {text: '删除', asks: '确认删除', danger: true, onPress: () => void newsManager().deleteNews(news)};
  return <SwipeRow acts={[remove]}>{children}</SwipeRow>;
};

/**
 * Rows sit flush and only the outer ones are rounded, so together they look like one card. A
 * single row is first and last at once and gets all four corners.
 */
const styles = StyleSheet.create({
  part: {marginHorizontal: space.margin, backgroundColor: colours.card, overflow: 'hidden'},
  first: {marginTop: space.margin, borderTopLeftRadius: space.radius, borderTopRightRadius: space.radius},
  last: {borderBottomLeftRadius: space.radius, borderBottomRightRadius: space.radius},
});
