/*
 * Plays a running broadcast and lays its controls and chat over it. The connection comes from
 * LiveApplication, the chat and the courseware's pages from LiveMessageManager, and `room` tells
 * what the anchor has set. From these each render picks what fills the stage: the notice of a
 * loss, the courseware or the picture. While courseware is shown the other of the two rides in a
 * small Carried window, and pressing that swaps them. The shape that StreamView reports goes back
 * into useWatchLayout(), so the layout follows the real picture.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Flame from 'lucide-react-native/icons/flame';
import Gift from 'lucide-react-native/icons/gift';
import Share2 from 'lucide-react-native/icons/share-2';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {useKeepAwake} from '../../ground/platform/keepAwake.ts';
import {StreamView, unmuteStreams} from '../../ground/platform/webrtc';
import {colours, type} from '../../ground/skins/look.ts';
import {AttentionButton, attentionStatus, NO_ATTENTION} from '../../people/relations/index.ts';
import {Carried} from './Carried.tsx';
import {Chat} from './Chat.tsx';
import {LiveApplication} from './LiveApplication.ts';
import {type ActiveRoom, LiveMessageManager} from './LiveMessageManager.ts';
import {LiveRoomPlayVm} from './LiveRoomPlayVm.ts';
import {Lost} from './Lost.tsx';
import {SayBar} from './SayBar.tsx';
import {ShownPage} from './ShownPage.tsx';
import {Stage, StagePill, StageSign, StageWords} from './Stage.tsx';
import {LiveOrientation} from './states.ts';
import {useTurned} from './useTurned.ts';
import {useWatchLayout} from './useWatchLayout.ts';
import {askToLeave, giveGift, shareRoom, showMore} from './viewerActs.ts';

type Props = {room: ActiveRoom; onFloat(): void};

/** A running broadcast, with its chat over the picture. */
export const Watching = observer(function Watching({room, onFloat}: Props) {
  const wantsAcross = room.orientation === LiveOrientation.HORIZONTAL;
  useKeepAwake();
  useTurned(wantsAcross);
  // A screen has a shape of its own, and not every camera turns.
  const [shape, setShape] = useState<boolean>();
  // Hides the host, the figure and the chat. The sign for leaving and the sound button stay, so a
  // bare picture can still be left and heard.
  const [isBare, setBare] = useState(false);
  // Has an effect only while there is courseware. Without it the picture fills the stage whatever
  // this says, and a swap made earlier holds again when a page returns.
  const [isSwapped, setSwapped] = useState(false);
  const [isSilent, setSilent] = useState(false);
  const {stream, link} = LiveApplication;
  const {lostUntil} = LiveMessageManager;
  // Two losses share one notice. For a deadline from the anchor's side lostUntil is above 0; when
  // only the viewer's own link is broken it is 0, and that 0 makes Lost choose its other words. If
  // both hold, the anchor's words win.
  const isLost = lostUntil > 0 || link === 'broken';
  const paper = shownPage(room);
  // Until the stream reports its shape, the orientation set for the room stands in. A reported
  // false is kept, as `??` passes over undefined and null alone: an upright picture in a
  // horizontal room is laid out upright.
  const layout = useWatchLayout(shape ?? wantsAcross, Boolean(paper));
  // Built once and placed either on the stage or in the small window. Swapping puts it under
  // another parent, so React mounts the StreamView anew; the shape and the silence are kept in
  // this component and outlast that.
  const picture = stream && !isLost && !room.isCameraOff && (
    <StreamView stream={stream} isWhole={layout.isWhole} onShape={setShape} onSilent={() => setSilent(true)} />
  );
  // The Press comes first and so lies beneath the rest. The layers above it let touches through
  // where they hold no control, and this is how a tap on the bare picture reaches it.
  return (
    <Stage name="直播间" fills={layout.fills} onBack={askToLeave}>
      <Press
        aria-label={isBare ? '显示聊天' : '只看画面'}
        activeOpacity={1}
        style={StyleSheet.absoluteFill}
        onPress={() => setBare(!isBare)}
      />
      {isLost ? (
        <Lost until={lostUntil} user={room.user} />
      ) : paper && !isSwapped ? (
        <ShownPage {...paper} isLarge={layout.isAcross} style={layout.paper} />
      ) : (
        <View pointerEvents="none" style={layout.picture}>
          {picture}
        </View>
      )}
      {!isLost && !paper && <NoPicture room={room} hasCome={shape !== undefined} />}
      <View pointerEvents="box-none" style={[styles.over, layout.over]}>
        <View pointerEvents="box-none" style={styles.head}>
          {!isBare && <Host user={room.user} />}
          <View pointerEvents="none" style={styles.rest} />
          {!isBare && <Viewers />}
          <StageSign icon={X} label="退出直播间" onPress={() => LiveRoomPlayVm.exitLiveRoom()} />
        </View>
        <View pointerEvents="none" style={styles.rest} />
        {isSilent && picture && <SoundButton onPress={() => setSilent(false)} />}
        {!isBare && (
          <View pointerEvents="box-none" style={[styles.foot, layout.isBeside && styles.beside]}>
            <Chat {...layout.chat} />
            <View style={[styles.bar, layout.isBeside && styles.barBeside]}>
              <StageSign icon={Gift} label="送礼物" isGold onPress={() => giveGift(room)} />
              <SayBar />
              <StageSign icon={Share2} label="分享" onPress={() => shareRoom(room)} />
              <StageSign icon={Ellipsis} label="更多" onPress={() => showMore(room, onFloat)} />
            </View>
          </View>
        )}
      </View>
      {paper && !isLost && (
        <Carried {...layout.small} label="交换课件和画面" onPress={() => setSwapped(!isSwapped)}>
          {isSwapped ? (
            <Image source={{uri: DomainUtil.getImgUrl(paper.address)}} resizeMode="contain" style={styles.paper} />
          ) : (
            picture
          )}
        </Carried>
      )}
    </Stage>
  );
});

/** The page of the courseware that the anchor shows, if they show one. */
function shownPage({page}: ActiveRoom) {
  const {pages} = LiveMessageManager;
  // Pages are counted from one: page 2 reads pages[1]. Page 0 means that none is shown, and a
  // number beyond the list gives undefined, so the courseware is left out until its address is
  // there.
  const address = page > 0 ? pages[page - 1] : undefined;
  return address === undefined ? undefined : {address, page, pages: pages.length};
}

/** Says why there is no picture. */
const NoPicture = observer(function NoPicture({room, hasCome}: {room: ActiveRoom; hasCome: boolean}) {
  const {link, refusal = '进入直播间出现异常'} = LiveApplication;
  const {avatar, nickName} = room.user;
  // The order matters: a refusal outranks a camera that is off, and that outranks waiting. Once a
  // shape has been reported the last case yields false and nothing is drawn, which is the usual
  // state, as Watching mounts this over a running picture too.
  const words =
    link === 'refused' ? refusal : room.isCameraOff ? '大师关闭了摄像头，马上回来' : !hasCome && '正在进入直播间…';
  if (!words) return null;
  return <StageWords picture={<Avatar source={{uri: avatar}} name={nickName} size={72} />} title={words} />;
});

/**
 * The button to follow is there only while the status is NO_ATTENTION; otherwise the name has the
 * space to itself. The name shrinks and is cut to one line, so a long one cannot push the viewers'
 * figure away.
 */
const Host = observer(({user: {userId, avatar, nickName}}: {user: ActiveRoom['user']}) => (
  <View style={styles.host}>
    <Avatar source={{uri: avatar}} name={nickName} size={36} />
    <AdaptorText asWritten numberOfLines={1} style={styles.name}>
      {nickName}
    </AdaptorText>
    {attentionStatus(userId) === NO_ATTENTION && (
      <AttentionButton
        userId={userId}
        isCloseModal
        renderView={() => (
          <AdaptorText style={[styles.follow, {backgroundColor: colours.accentStrong}]}>关注</AdaptorText>
        )}
      />
    )}
  </View>
));

/**
 * Reads the count in an observer of its own, so a change of the figure redraws this pill and not
 * the whole of Watching. The template makes one string of it, the type that StagePill takes.
 */
const Viewers = observer(() => (
  <StagePill icon={Flame}>{`人气：${NumberUtil.formatNumber(LiveMessageManager.users)}`}</StagePill>
));

/** Browsers play no sound before somebody has pressed for it. */
const SoundButton = ({onPress}: {onPress(): void}) => (
  <Press
    style={[styles.sound, {backgroundColor: colours.accentStrong}]}
    onPress={() => {
      // Has to run directly within the press, since browsers tie the right to play sound to the
      // user's gesture. onPress then clears isSilent and takes the button away.
      unmuteStreams();
      onPress();
    }}
  >
    <AdaptorText style={styles.soundWord}>打开声音</AdaptorText>
  </Press>
);

/**
 * `rest` is the spacer in both directions: it parts the host from the figure in the head and
 * pushes the foot to the lower edge. With `beside` the chat and the bar stand in one row, aligned
 * at the bottom, and the bar grows to 440 at most.
 */
const styles = StyleSheet.create({
  paper: {flex: 1, backgroundColor: colours.card},
  over: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, gap: 10},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44},
  host: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    flexShrink: 1,
    height: 44,
    borderRadius: 22,
    paddingLeft: 4,
    paddingRight: 10,
    backgroundColor: colours.veil,
  },
  name: {flexShrink: 1, maxWidth: 110, fontSize: type.text, fontWeight: '600', color: colours.onVeil},
  follow: {
    borderRadius: 16,
    paddingHorizontal: 12,
    fontSize: type.text,
    lineHeight: 32,
    fontWeight: '600',
    color: colours.onStrong,
    overflow: 'hidden',
  },
  rest: {flex: 1},
  sound: {alignSelf: 'center', borderRadius: 22, paddingHorizontal: 20},
  soundWord: {fontSize: type.body, fontWeight: '600', color: colours.onStrong},
  bar: {flexDirection: 'row', alignItems: 'center', gap: 8},
  foot: {gap: 10},
  beside: {flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between'},
  barBeside: {flex: 1, maxWidth: 440},
});
