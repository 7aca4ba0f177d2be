/*
 * Shows the room's messages as a scrolling log with the latest gift above it. Messages come from
 * LiveMessageManager, and the kind of each decides how its line looks and whether it can be
 * pressed. The log follows new lines only while the reader is near its end. The anchor can choose
 * a spoken line through onChoose, and a viewer can hold another person's line to report it.
 */
import {observer} from 'mobx-react-lite';
import {useRef} from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {BottomButtons} from '../../ground/kit/BottomButtons.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {GiftPicture} from '../../money/rewards/index.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {type LiveChatMessage, LiveMessageManager} from './LiveMessageManager.ts';

type Props = {
  isLiver?: boolean;
  /** In points; the picture needs the rest. */
  height: number;
  /**
   * Only narrows the chat: anything above WIDEST is cut to it.
   */
  width?: number;
  chosen?: LiveChatMessage;
  /**
   * Without it a tap on a line does nothing.
   */
  onChoose?(message: LiveChatMessage): void;
};

const WIDEST = 290;

/** So near the end somebody still reads along. */
const NEAR = 40;

/** The chat of the room, newest last. A viewer who has scrolled up stays there. */
export const Chat = observer(function Chat({isLiver = false, height, width = WIDEST, chosen, onChoose}: Props) {
  // The manager keeps the newest first, so the order is turned for display. toReversed makes a
  // copy and leaves the shared list as it is. Lines without an id take their key from time and
  // index; counted from the oldest, that index doesn't shift when a newer line joins.
  const lines = LiveMessageManager.liverMessageList.toReversed();
  const view = useRef<ScrollViewInstance>(null);
  // A ref, since scrolling needn't render anything. It starts as true so that the first lines
  // already bring the view to the end.
  const readsAlong = useRef(true);
  // Measures what is left below the visible part: content of 900, a view of 300 and an offset of
  // 570 leave 30, which is under NEAR, so the next line scrolls into view. At an offset of 500
  // there are 100 left and the reader isn't moved.
  const note = ({
    nativeEvent: {contentOffset, contentSize, layoutMeasurement},
  }: NativeSyntheticEvent<NativeScrollEvent>) =>
    void (readsAlong.current = contentSize.height - layoutMeasurement.height - contentOffset.y < NEAR);
  return (
    <View pointerEvents="box-none" style={[styles.chat, {maxWidth: Math.min(width, WIDEST)}]}>
      <GiftBanner />
      <ScrollView
        ref={view}
        role="log"
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        style={[styles.list, {maxHeight: height}]}
        contentContainerStyle={styles.lines}
        scrollEventThrottle={100}
        onScroll={note}
        onContentSizeChange={() => readsAlong.current && view.current?.scrollToEnd({animated: true})}
      >
        {lines.map((message, index) => (
          <Line
            key={message.id || `${message.time} ${index}`}
            message={message}
            isLiver={isLiver}
            isChosen={message === chosen}
            onPress={onChoose && isSpoken(message) ? () => onChoose(message) : undefined}
            onLongPress={!isLiver && isSpoken(message) && isOthers(message) ? () => report(message) : undefined}
          />
        ))}
      </ScrollView>
    </View>
  );
});

/**
 * Entering, leaving, gifts and the notice are no one's words, so they can be neither chosen nor
 * reported.
 */
const isSpoken = ({type: kind}: LiveChatMessage) => kind === 'general' || kind === 'manager';

/**
 * Keeps viewers from being offered a report on their own lines.
 */
const isOthers = ({sendUser}: LiveChatMessage) => sendUser.userId !== currentLogin.userId();

/** A viewer who holds a line can report it; a tap is for the picture. */
const report = ({sendUser, content, liveRoomId}: LiveChatMessage) =>
  BottomButtons.show({
    title: sendUser.nickName,
    buttons: [
      {
        text: '举报',
        note: content,
        danger: true,
        async onPress() {
          // A report on a message names its writer and the room, with -1 for both reply fields;
          // the words themselves go along as content.
          const about = {beReportedId: sendUser.userId, paipanId: Number(liveRoomId), replyId: -1, replyType: -1};
          // A refusal throws here, so the message of success below appears only after the service
          // has accepted the report.
          await ask('accusationApp', 'putAccusation', {...about, content, type: 'liveMessage'}, {busy: true});
          Toast.show('举报成功');
        },
      },
    ],
  });

/**
 * The viewers' wording also warns of dealings with the anchor, which would make no sense to the
 * anchor.
 */
const NOTICE = {
  liver:
    '系统提示：请勿线下与用户有联系或交易行为，一经发现，立即封号，由此产生的损失 Ruvazu 平台概不负责！提倡文明用语，礼貌交流，拒绝黄赌毒！',
  viewer:
    '系统提示：请勿线下与用户或主播有联系或交易行为，由此产生的损失 Ruvazu 平台概不负责！提倡文明用语，礼貌交流，拒绝黄赌毒！',
};

type LineProps = {
  message: LiveChatMessage;
  isLiver: boolean;
  isChosen: boolean;
  onPress?(): void;
  onLongPress?(): void;
};

/**
 * Goes through the kinds one after another and returns at the first that fits. Whatever is left at
 * the end is drawn as speech, and that includes a kind unknown here.
 */
function Line({message, isLiver, isChosen, onPress, onLongPress}: LineProps) {
  const {type: kind, sendUser, content, desc} = message;
  // The device's own notice comes first, as it needs neither a sender nor content.
  if (kind === 'localEnter')
    return (
      <View style={styles.line}>
        <AdaptorText style={styles.notice}>{isLiver ? NOTICE.liver : NOTICE.viewer}</AdaptorText>
      </View>
    );
  // Used by the lines about entering, leaving and gifts. Speech writes the name inside its own
  // text instead, so that name and words wrap together.
  const name = (
    <AdaptorText asWritten style={[styles.name, isChosen && {color: colours.soft}]}>
      {sendUser.nickName}
    </AdaptorText>
  );
  if (kind === 'enter' || kind === 'leave')
    return (
      <View style={[styles.line, styles.words]}>
        {name}
        <AdaptorText style={styles.name}>{kind === 'enter' ? ' 进入了直播间' : ' 离开了直播间'}</AdaptorText>
      </View>
    );
  // Gifts carry their wording in desc, not in content.
  if (kind === 'gift' || kind === 'reward')
    return (
      <View style={[styles.line, styles.words]}>
        {name}
        <AdaptorText style={styles.said}> 赠送了 </AdaptorText>
        <AdaptorText style={[styles.said, {color: colours.onVeilGold}]}>{desc}</AdaptorText>
      </View>
    );
  // The anchor's lines bear a badge in place of the nickname. A chosen line lies on a light card,
  // so its colours change from those for the veil to those for paper.
  const words = (
    <AdaptorText byPeople style={[styles.said, isChosen && {color: colours.ink}]}>
      {kind === 'manager' ? (
        <AdaptorText style={styles.manager}> 主播 </AdaptorText>
      ) : (
        <AdaptorText asWritten style={[styles.said, {color: isChosen ? colours.soft : colours.onVeilSoft}]}>
          {`${sendUser.nickName}：`}
        </AdaptorText>
      )}
      {kind === 'manager' ? ` ${content}` : content}
    </AdaptorText>
  );
  // A line without handlers stays a plain view and doesn't pose as something to press.
  if (!onPress && !onLongPress) return <View style={styles.line}>{words}</View>;
  return (
    <Press reach={3} style={[styles.line, isChosen && styles.chosen]} onPress={onPress} onLongPress={onLongPress}>
      {words}
    </Press>
  );
}

/** The latest gift, for all to see. */
const GiftBanner = observer(function GiftBanner() {
  const {gift} = LiveMessageManager;
  if (!gift) return null;
  const {sendUser, desc} = gift;
  // Splits a number off the end: "花x3" gives the name "花" and the number "3". Only the last x
  // followed by digits up to the end counts, so "ax2x3" gives "ax2" and "3". Without such an
  // ending exec returns null, the empty list steps in, and the whole desc becomes the name with no
  // number beside it.
  const [, name = desc, number] = /^(.*?)x(\d+)$/.exec(desc) ?? [];
  return (
    <View role="status" style={styles.gift}>
      <Avatar source={{uri: sendUser.avatar}} name={sendUser.nickName} size={36} />
      <View style={styles.giver}>
        <AdaptorText asWritten numberOfLines={1} style={styles.giverName}>
          {sendUser.nickName}
        </AdaptorText>
        <AdaptorText style={styles.given}>{`赠送了${name}`}</AdaptorText>
      </View>
      <GiftPicture name={name} size={40} />
      {number && <AdaptorText style={styles.number}>{`×${number}`}</AdaptorText>}
    </View>
  );
});

/**
 * The list doesn't grow, so a few lines take only their own height and leave the picture free;
 * maxHeight makes it scroll beyond that.
 */
const styles = StyleSheet.create({
  chat: {flexShrink: 1, alignItems: 'flex-start', gap: 8},
  list: {flexGrow: 0, alignSelf: 'stretch'},
  lines: {alignItems: 'flex-start', gap: 6},
  line: {
    maxWidth: '100%',
    borderRadius: 16,
    paddingHorizontal: 12,
    paddingVertical: 5,
    backgroundColor: colours.veil,
  },
  chosen: {backgroundColor: colours.card},
  words: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center'},
  notice: {fontSize: type.side, lineHeight: 20, color: colours.onVeilGold},
  name: {fontSize: type.side, lineHeight: 20, color: colours.onVeilSoft},
  said: {fontSize: type.text, lineHeight: 22, color: colours.onVeil},
  manager: {
    fontSize: type.side,
    lineHeight: 22,
    fontWeight: '600',
    color: colours.gold,
    borderRadius: 5,
    backgroundColor: colours.goldSoft,
  },
  gift: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 24,
    padding: 6,
    paddingRight: 18,
    backgroundColor: colours.goldSoft,
  },
  giver: {flexShrink: 1},
  giverName: {fontSize: type.text, lineHeight: 20, fontWeight: '600', color: colours.ink},
  given: {fontSize: type.side, lineHeight: 18, color: colours.gold},
  number: {fontSize: type.title, fontWeight: '600', color: colours.gold},
});
