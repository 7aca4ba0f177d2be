/*
 * Takes a viewer into a room and shows what fits its state. The loader calls LiveRoomPlayVm, which
 * has LiveMessageManager join the room; Room then observes the manager's shared room and picks
 * ticket, picture or end page. Leaving the page stops the stream, unless the picture was set
 * floating first.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useRef} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {router} from '../../ground/shell/router.ts';
import {Finished} from './Finished.tsx';
import {floatPicture, sinkPicture} from './FloatingPicture.tsx';
import {LiveMessageManager} from './LiveMessageManager.ts';
import {LiveRoomPlayVm} from './LiveRoomPlayVm.ts';
import {Stage, StageWords} from './Stage.tsx';
import {LiveState} from './states.ts';
import {Ticket} from './Ticket.tsx';
import {Watching} from './Watching.tsx';

/** Somebody's broadcast, for those who watch it. */
export function LiveRoomPlayPage() {
  const {roomId = 0} = usePageData<'liveRoomPlay'>();
  const isWatching = useRef(true);
  const isFloating = useRef(false);
  // Stays false while the first entry is pending or has failed, so that a return doesn't start a
  // second one beside the loader's.
  const hasEntered = useRef(false);
  useEffect(
    () => () => {
      isWatching.current = false;
      // The cleanup belongs to the first render, so it reads refs, which hold the present values.
      if (!isFloating.current) void LiveRoomPlayVm.stop();
    },
    [],
  );
  const enter = async () => {
    sinkPicture();
    await LiveRoomPlayVm.enterLiveRoom(Number(roomId));
    hasEntered.current = true;
    // The user has left while the answer was on its way.
    if (!isWatching.current) await LiveRoomPlayVm.stop();
  };
  // Another room was opened over this one, and took its place.
  useReturn(() => {
    if (hasEntered.current && LiveMessageManager.liverRoomId !== Number(roomId)) void enter().catch(() => {});
  });
  const float = () => {
    // Must be set before goBack, or the cleanup would stop the stream that is to float on.
    isFloating.current = true;
    floatPicture();
    router.goBack();
  };
  return (
    <LoadedPage key={roomId} title="直播" load={enter} failure="进入直播间出现异常">
      {() => <Room onFloat={float} />}
    </LoadedPage>
  );
}

const Room = observer(function Room({onFloat}: {onFloat(): void}) {
  const {room} = LiveMessageManager;
  // News of the room put a new object in place, so each change starts or stops playing as needed.
  // A stream already linked isn't started again.
  useEffect(() => LiveRoomPlayVm.follow(), [room]);
  if (!room) return <Stage name="直播间">{null}</Stage>;
  const {state, mustPay, startTime, stopTime, user} = room;
  if (state === LiveState.STARTED && mustPay) return <Ticket room={room} />;
  if (state === LiveState.STARTED) return <Watching room={room} onFloat={onFloat} />;
  // Here the room is either banned or not running. A start of 1000 and a stop of 61000 give a
  // length of 60000; a stop before the start gives 0.
  return (
    <Stage name="直播间">
      {state === LiveState.BANNED ? (
        <StageWords title="直播被封禁了！">
          <Button kind="soft" onPress={() => router.goBack()}>
            返回
          </Button>
        </StageWords>
      ) : (
        <Finished duration={stopTime > startTime ? stopTime - startTime : 0} anchor={user} />
      )}
    </Stage>
  );
});
