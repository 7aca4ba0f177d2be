/*
 * Takes an anchor through one broadcast on a single page. Loading first ends what this device was
 * watching and then prepares the `LiveVm`; from there its `phase` decides what lies over the own
 * picture: set-up, countdown, room or result. Picture and link state come from the shared
 * `LiveApplication`, phase and countdown from the `LiveVm`, which lives as long as the page. Going
 * back during countdown or broadcast asks the same question as the end button.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {StreamView} from '../../ground/platform/webrtc';
import {colours, type} from '../../ground/skins/look.ts';
import {AnchorRoom} from './AnchorRoom.tsx';
import {sinkPicture} from './FloatingPicture.tsx';
import {LiveApplication} from './LiveApplication.ts';
import {LiveMessageManager} from './LiveMessageManager.ts';
import {LiveRoomPlayVm} from './LiveRoomPlayVm.ts';
import {LiveVm} from './LiveVm.ts';
import {Finished} from './Finished.tsx';
import {SetUp} from './SetUp.tsx';
import {Stage, StageWords} from './Stage.tsx';
import {useTurned} from './useTurned.ts';
import {useStageSize} from './useStageSize.ts';

/** An anchor gets ready here, broadcasts, and reads how it went: one picture from the first moment to the last. */
export function LiveHomePage() {
  // Built in the initialiser, so one `LiveVm` serves all renders of this page.
  const [live] = useState(() => new LiveVm());
  useEffect(() => () => live.leave(), [live]);
  return (
    <LoadedPage title="开播" load={() => getReady(live)} failure="直播间没有打开，请检查网络">
      {() => <Broadcast live={live} />}
    </LoadedPage>
  );
}

/** One device takes part in one broadcast: what was still watched in a small picture ends. */
async function getReady(live: LiveVm) {
  // The page may be open already, below other ones.
  if (LiveApplication.broadcasts) throw {msg: '您已经在直播了'};
  // The watching side is ended, and waited for, before the set-up begins: `LiveApplication` has
  // one `stream` and one `connection` for sending and watching alike, and two uses at once would
  // overwrite each other's.
  sinkPicture();
  await LiveRoomPlayVm.stop();
  await live.liveInit();
}

/**
 * `OwnPicture` keeps its place in the tree through all phases, so a change of phase swaps only the
 * controls above it and doesn't mount the picture anew.
 */
const Broadcast = observer(function Broadcast({live}: {live: LiveVm}) {
  const {phase, isAcross} = live;
  const isShown = phase !== 'finished';
  const {fills} = useStageSize(isAcross && isShown);
  useTurned(isAcross && isShown);

  const end = async () => {
    const content = live.isTooShort ? '直播还不到十分钟，现在结束，已付的票款会退给观众' : '您确定要结束直播吗';
    const goesOn = !(await confirm({title: '结束直播', content, action: '结束', danger: true}));
    if (!goesOn) await live.stoppingLive();
  };
  // Answers `true` at once, while the question is still open, as React Native's back handlers do
  // to say that the press is dealt with. In set-up and after the end there is no broadcast to
  // stop, so no handler is given.
  const back = () => {
    void end();
    return true;
  };
  return (
    <Stage name="开播" fills={fills} onBack={phase === 'countdown' || phase === 'living' ? back : undefined}>
      <OwnPicture live={live} />
      {phase === 'setUp' && <SetUp live={live} />}
      {phase === 'countdown' && <Countdown live={live} onEnd={end} />}
      {phase === 'living' && <AnchorRoom live={live} onEnd={end} />}
      {phase === 'finished' && <Finished duration={live.duration} outcome={live.outcome} />}
    </Stage>
  );
});

/** What the camera sees, or why it sees nothing. */
const OwnPicture = observer(function OwnPicture({live}: {live: LiveVm}) {
  const {stream, isFront, isScreen} = LiveApplication;
  // Until `onShape` reports the real shape the state is undefined, and the default follows the
  // direction chosen in `live`.
  const [isPictureAcross = live.isAcross, setPictureAcross] = useState<boolean>();
  const size = useStageSize(live.isAcross);
  // Comes before the screen's words: with the camera off for the viewers they don't get the screen
  // either. During set-up the room's switch is ignored.
  if (live.phase !== 'setUp' && LiveMessageManager.room?.isCameraOff)
    return <StageWords title="您已关闭摄像头" text="观众现在看不到也听不到您" />;
  if (isScreen) return <StageWords title="录屏中" text="可切换至手机其他页面继续直播" />;
  // `isWhole` is true just when picture and stage differ in shape: an upright picture (false) on a
  // stage that lies across (true) gives true, two upright ones give false.
  return stream ? (
    <StreamView
      stream={stream}
      isOwn
      isMirrored={isFront}
      isWhole={isPictureAcross !== size.isAcross}
      onShape={setPictureAcross}
    />
  ) : null;
});

const Countdown = observer(function Countdown({live, onEnd}: {live: LiveVm; onEnd(): unknown}) {
  const {link, refusal = '开始直播失败'} = LiveApplication;
  // The comparison yields `false` at 0, not the number, so the same value also decides below
  // whether the title takes the place of the count.
  const count = live.countdown > 0 && (
    <AdaptorText role="timer" style={styles.count}>
      {live.countdown}
    </AdaptorText>
  );
  // A refusal goes before `isStuck`, because a refused link isn't tried again. For the same reason
  // the advice to check the network is left out then: waiting would not help.
  const words =
    link === 'refused' ? refusal : live.isStuck ? '还没有接通，观众看不到您' : '正在接通，观众马上能看到您…';
  const way = live.isStuck && link !== 'refused' ? '请检查网络，或换一个网络。接通后直播会自动开始。' : undefined;
  return (
    <View style={[StyleSheet.absoluteFill, {backgroundColor: colours.shade}]}>
      <StageWords picture={count} title={count ? undefined : words} text={way}>
        <Button small kind="soft" onPress={onEnd}>
          结束
        </Button>
      </StageWords>
    </View>
  );
});

const styles = StyleSheet.create({
  count: {fontSize: type.greeting, lineHeight: 120, fontWeight: '600', color: colours.onVeil, transform: [{scale: 3}]},
});
