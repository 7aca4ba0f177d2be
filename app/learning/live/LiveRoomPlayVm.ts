import {Log} from '../../ground/shell/Log.ts';
import {router} from '../../ground/shell/router.ts';
import {topPage} from '../../ground/shell/stack.ts';
import {LiveApplication} from './LiveApplication.ts';
import {LiveMessageManager} from './LiveMessageManager.ts';
import {LiveState} from './states.ts';

/** What a viewer does in a room, from coming in to leaving. */
export const LiveRoomPlayVm = {
  async enterLiveRoom(roomId: number) {
    // One device takes part in one broadcast: the own one would end.
    if (LiveApplication.broadcasts) throw {msg: '您正在直播，结束后再去看别人'};
    if (LiveMessageManager.liverRoomId !== roomId) await LiveRoomPlayVm.stop();
    await LiveMessageManager.enter(roomId, words => {
      Log.warn(words || '当前行为涉嫌违反平台规定');
      LiveRoomPlayVm.exitLiveRoom();
    });
    LiveRoomPlayVm.follow();
  },

  /** Plays what runs and may be seen. */
  follow() {
    const {room, liverRoomId} = LiveMessageManager;
    const isRunning = room?.state === LiveState.STARTED && !room.mustPay;
    // The service refuses viewers who come a moment too early.
    if (isRunning && (LiveApplication.link === 'off' || LiveApplication.link === 'refused'))
      LiveApplication.startPlayingStream(liverRoomId, () => LiveMessageManager.lostUntil > 0);
    if (!isRunning && LiveApplication.link !== 'off') void LiveApplication.stopLive();
  },

  async stop() {
    LiveMessageManager.leave();
    await LiveApplication.stopLive();
  },

  exitLiveRoom() {
    void LiveRoomPlayVm.stop();
    if (topPage()?.name === 'liveRoomPlay') router.goBack();
  },
};
