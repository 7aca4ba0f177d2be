/*
 * Lays the anchor's tools over the picture: clock and viewers at the top, courseware and chat in
 * the middle, controls at the bottom. What it shows comes from two shared objects,
 * LiveMessageManager for the room and its messages and LiveApplication for the link, and presses
 * go to the LiveVm or to the camera and screen acts. A tap on the free picture hides the tools and
 * another brings them back, but a fault of the connection overrules that and stays visible.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import MonitorUp from 'lucide-react-native/icons/monitor-up';
import Presentation from 'lucide-react-native/icons/presentation';
import Radio from 'lucide-react-native/icons/radio';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import SignalHigh from 'lucide-react-native/icons/signal-high';
import Square from 'lucide-react-native/icons/square';
import Users from 'lucide-react-native/icons/users';
import Video from 'lucide-react-native/icons/video';
import VideoOff from 'lucide-react-native/icons/video-off';
import {observer} from 'mobx-react-lite';
import {type ComponentType, useEffect, useState} from 'react';
import {ActivityIndicator, Image, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {useRunning} from '../../ground/kit/press/useRunning.ts';
import {Sign} from '../../ground/kit/Sign.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {useKeepAwake} from '../../ground/platform/keepAwake.ts';
import {now} from '../../ground/shell/clock.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {lengthText} from '../player/index.ts';
import {flipCamera, showCamera, showScreen} from './anchorActs.ts';
import {Chat} from './Chat.tsx';
import {canShowScreen, LiveApplication} from './LiveApplication.ts';
import {type ActiveRoom, type LiveChatMessage, LiveMessageManager} from './LiveMessageManager.ts';
import type {LiveVm} from './LiveVm.ts';
import {SayBar} from './SayBar.tsx';
import {StagePill} from './Stage.tsx';
import {LiveStreamQualityLevel} from './states.ts';
import {UserPanel} from './UserPanel.tsx';
import {useStageSize} from './useStageSize.ts';

/** What lies over the anchor's own picture while others see it. */
export const AnchorRoom = observer(function AnchorRoom({live, onEnd}: {live: LiveVm; onEnd(): unknown}) {
  useKeepAwake();
  const {top, bottom} = useSafeAreaInsets();
  // The chat gets a third of this height but at least 96: a height of 780 gives 260, while 240
  // would give 80 and is raised to 96.
  const {height, isAcross} = useStageSize(live.isAcross);
  // Holds the message object itself, since the chat marks the chosen line by identity and not by
  // id.
  const [chosen, choose] = useState<LiveChatMessage>();
  const [isBare, setBare] = useState(false);
  // Pages are counted from 1 and 0 means that none is shown. The courseware is drawn only if the
  // list really has an entry at page - 1, so a page number that arrives before its list draws
  // nothing.
  const {room, pages} = LiveMessageManager;
  // The service receives nothing, whatever this device believes.
  useEffect(() => {
    // The effect depends on the room object, so it asks again whenever a new one arrives that
    // still waits, and not on renders that keep the same one.
    if (room?.waits) LiveApplication.reconnect();
  }, [room]);
  // Worked out before the early return below, which needs it to decide whether the tools may stay
  // hidden.
  const fault = faultOf(room);
  // The same cover serves both ways. It is drawn first and so lies beneath the tools; the box-none
  // views above it let touches through where they have no child.
  const cover = (
    <Press
      aria-label={isBare ? '显示工具栏' : '隐藏工具栏'}
      activeOpacity={1}
      style={StyleSheet.absoluteFill}
      onPress={() => setBare(!isBare)}
    />
  );
  // A fault brings the tools back without touching isBare, so they hide again by themselves once
  // the connection has recovered.
  if (isBare && !fault) return cover;
  return (
    <View style={[styles.room, {paddingTop: top + 8, paddingBottom: bottom + 12}]}>
      {cover}
      <Head live={live} />
      {fault && (
        <AdaptorText role="alert" style={styles.lost}>
          {fault}
        </AdaptorText>
      )}
      {/* On a phone held across, the chat stands beside the courseware. */}
      <View pointerEvents="box-none" style={[styles.middle, isAcross && styles.across]}>
        {room && room.page > 0 && pages[room.page - 1] && (
          <Courseware isAcross={isAcross} page={room.page} pages={pages} onPage={page => live.showPage(page)} />
        )}
        <View pointerEvents="box-none" style={styles.talk}>
          <Chat isLiver height={Math.max(96, height / 3)} chosen={chosen} onChoose={choose} />
          {chosen && <UserPanel key={chosen.id} message={chosen} onClose={() => choose(undefined)} />}
          <View style={styles.say}>
            <SayBar />
          </View>
        </View>
      </View>
      <Controls live={live} onEnd={onEnd} />
    </View>
  );
});

/**
 * Either side may notice the loss first: the service through waits, this device through its link.
 * A missing room alone doesn't count as lost.
 */
const isLost = (room: ActiveRoom | undefined) => Boolean(room?.waits) || LiveApplication.link === 'broken';

/**
 * Gives the words for the alert, or false when there is nothing to tell. A refusal is looked at
 * first because it is final: with link 'refused' and a room that still waits, the anchor reads the
 * refusal and not a promise to reconnect.
 */
function faultOf(room: ActiveRoom | undefined) {
  // Another device may have gone on with the broadcast while this one had no network.
  if (LiveApplication.link === 'refused') return LiveApplication.refusal ?? '直播已结束';
  return isLost(room) && '网络断开了，正在重新接通。观众会等您一分钟。';
}

/**
 * It takes no touches, so a tap on the clock or the number of viewers reaches the cover beneath
 * and hides the tools.
 */
const Head = observer(function Head({live}: {live: LiveVm}) {
  const {room, users} = LiveMessageManager;
  // After a refusal the signal pill goes away altogether, as neither a quality nor a reconnection
  // would be true then. While the link is lost, the reconnecting words stand in place of the last
  // known quality.
  const {link, quality} = LiveApplication;
  return (
    <View pointerEvents="none" style={styles.head}>
      <Clock startTime={live.startTime} />
      <StagePill icon={Users}>{`${NumberUtil.formatNumber(users)} 观看`}</StagePill>
      <View style={styles.rest} />
      {link !== 'refused' && <StagePill icon={SignalHigh}>{isLost(room) ? '正在重连' : QUALITY[quality]}</StagePill>}
    </View>
  );
});

const Controls = observer(function Controls({live, onEnd}: {live: LiveVm; onEnd(): unknown}) {
  // The courseware button switches between 0 and 1. Put away at page 3, the courseware therefore
  // opens again at page 1.
  const {room, pages} = LiveMessageManager;
  // While the screen is shown there is no camera to flip, so that control is off; the screen
  // button then leads back to the camera.
  const {isScreen} = LiveApplication;
  // An absent room counts as one with its camera on. With the camera off, both flipping and
  // showing the screen are disabled until it is on again.
  const isOff = room?.isCameraOff ?? false;
  return (
    <View style={styles.controls}>
      <Control
        icon={Presentation}
        label={room?.page ? '收起课件' : '课件'}
        disabled={!pages.length}
        onPress={() => live.showPage(room?.page ? 0 : 1)}
      />
      <Control
        icon={isOff ? VideoOff : Video}
        label={isOff ? '已关闭' : '摄像头'}
        onPress={() => live.openOrCloseCamera()}
      />
      <Control icon={RefreshCw} label="翻转" disabled={isOff || isScreen} onPress={flipCamera} />
      {canShowScreen() && (
        <Control
          icon={MonitorUp}
          label={isScreen ? '停止录屏' : '录屏'}
          disabled={isOff}
          onPress={isScreen ? showCamera : showScreen}
        />
      )}
      <Control icon={Square} label="结束" isEnd onPress={onEnd} />
    </View>
  );
});

const {EXCELLENT, GOOD, MEDIUM, BAD, DIE} = LiveStreamQualityLevel;
/**
 * Five levels share three wordings: the two best read alike, and so do the two worst. A level
 * added to the states needs an entry here, or the pill has no words.
 */
const QUALITY: Record<number, string> = {
  [EXCELLENT]: '网络优',
  [GOOD]: '网络优',
  [MEDIUM]: '网络良',
  [BAD]: '网络差',
  [DIE]: '网络差',
};

/**
 * Counts in seconds from startTime: a start at 1000 and a clock at 1075 give 75. A start that lies
 * ahead of the clock is held at 0 and never shows a negative length.
 */
const Clock = observer(function Clock({startTime}: {startTime: number}) {
  return <StagePill isLive icon={Radio}>{`直播中 ${lengthText(Math.max(0, now('second') - startTime))}`}</StagePill>;
});

/**
 * The handler may return a promise; Control hands it to useRunning, which tells how long the press
 * is still at work.
 */
type ControlProps = {icon: ComponentType<any>; label: string; isEnd?: boolean; disabled?: boolean; onPress(): unknown};

/** Busy until the service has answered: only then is it true what it says. */
function Control({icon, label, isEnd = false, disabled = false, onPress}: ControlProps) {
  // The two flags do different things: running blocks a second press, working swaps the sign for a
  // spinner. The label stays as it was until the state behind it changes.
  const {running, working, run} = useRunning(onPress);
  return (
    <Press
      disabled={disabled || running}
      aria-busy={working}
      style={[styles.control, disabled && styles.off]}
      onPress={() => void run()}
    >
      <View style={[styles.sign, isEnd && {backgroundColor: colours.red}]}>
        {working ? (
          <ActivityIndicator size="small" color={colours.onVeil} />
        ) : (
          <Sign icon={icon} size={isEnd ? 14 : 22} color={colours.onVeil} weight={2} />
        )}
      </View>
      <AdaptorText numberOfLines={1} style={styles.label}>
        {label}
      </AdaptorText>
    </Press>
  );
}

type CoursewareProps = {isAcross: boolean; page: number; pages: readonly string[]; onPage(page: number): unknown};

/**
 * The page counts from 1 and the list from 0, so page 3 of 5 shows pages[2]. The arrows are
 * disabled at both ends, which keeps onPage from being called with 0, the number that would put
 * the courseware away, or with a page past the last.
 */
const Courseware = ({isAcross, page, pages, onPage}: CoursewareProps) => (
  <View style={[styles.paper, isAcross && styles.half]}>
    <Image
      aria-label={readable(`课件第 ${page} 页`, true)}
      source={{uri: DomainUtil.getImgUrl(pages[page - 1])}}
      resizeMode="contain"
      style={[styles.sheet, isAcross ? styles.half : styles.fixed]}
    />
    <View style={styles.turn}>
      <Control icon={ChevronLeft} label="上一页" disabled={page < 2} onPress={() => onPage(page - 1)} />
      <AdaptorText style={styles.place}>{`课件 ${page}/${pages.length}`}</AdaptorText>
      <Control icon={ChevronRight} label="下一页" disabled={page >= pages.length} onPress={() => onPage(page + 1)} />
    </View>
  </View>
);

/**
 * The room fills its parent absolutely to lie over the picture. Where sides may shrink, minHeight
 * 0 goes with flex 1 so that long content can't push the controls out.
 */
const styles = StyleSheet.create({
  room: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, gap: 10, paddingHorizontal: space.margin},
  head: {flexDirection: 'row', alignItems: 'center', gap: 8},
  rest: {flex: 1},
  lost: {
    alignSelf: 'center',
    borderRadius: space.radius,
    padding: 12,
    fontSize: type.text,
    lineHeight: 22,
    color: colours.onVeil,
    textAlign: 'center',
    backgroundColor: colours.veil,
  },
  middle: {flex: 1, minHeight: 0, gap: 10},
  across: {flexDirection: 'row'},
  talk: {flex: 1, minHeight: 0, justifyContent: 'flex-end', gap: 10},
  say: {flexDirection: 'row'},
  controls: {flexDirection: 'row', borderRadius: space.radius, paddingVertical: 4, backgroundColor: colours.veil},
  control: {flex: 1, alignItems: 'center', gap: 2, minHeight: 56},
  off: {opacity: 0.45},
  sign: {width: 32, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: 8},
  label: {fontSize: type.caption, lineHeight: 16, color: colours.onVeil},
  paper: {borderRadius: space.radius, backgroundColor: colours.veil, overflow: 'hidden'},
  sheet: {width: '100%', backgroundColor: colours.card},
  fixed: {height: 240},
  half: {flex: 1, minHeight: 0},
  turn: {flexDirection: 'row', alignItems: 'center'},
  place: {fontSize: type.side, color: colours.onVeil, fontVariant: ['tabular-nums']},
});
