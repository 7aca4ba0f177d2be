/*
 * Holds what a viewer can do around a broadcast: leave it, give a gift, share it, or open a menu
 * to shrink or report it. Apart from leaving, which goes through LiveRoomPlayVm, the acts pick
 * fields from an ActiveRoom and pass them to dialogs and services used across the app.
 */
import {BottomButtons} from '../../ground/kit/BottomButtons.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {shareManger} from '../../ground/media/index.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {reward} from '../../money/rewards/index.ts';
import type {ActiveRoom} from './LiveMessageManager.ts';
import {LiveRoomPlayVm} from './LiveRoomPlayVm.ts';

/** Keeps the page open until the viewer has said that they mean it. */
export function askToLeave() {
  void confirm({title: '退出直播', content: '确定要退出直播间吗', action: '退出'}).then(
    isMeant => isMeant && LiveRoomPlayVm.exitLiveRoom(),
  );
  // Returned while the question is still open; exitLiveRoom runs later, and only after a yes.
  return true;
}

/**
 * The gift is tied to the record of the running broadcast, activeRecordId, and not to the id of
 * the room.
 */
export const giveGift = ({activeRecordId, user}: ActiveRoom) =>
  void reward(
    {rewardType: 2, rewardReplyId: activeRecordId, paiPanId: 0},
    {id: user.userId, nickName: user.nickName},
    () => {},
  );

/**
 * The link carries the room's id, so room 7 is shared as /liveRoom/show/125/10/7.html.
 */
export const shareRoom = ({id, title, coverImg, user}: ActiveRoom) =>
  shareManger.showShareModal({
    title: `【Ruvazu 直播】${title}`,
    desc: `${user.nickName}大师正在直播，快来看看吧~`,
    thumbImage: DomainUtil.getImgUrl(coverImg),
    webpageUrl: DomainUtil.getUrl(`/liveRoom/show/125/10/${id}.html`),
  });

export const showMore = ({id, title, user: {userId, nickName}}: ActiveRoom, onFloat: () => void) =>
  BottomButtons.show({
    title: '更多',
    buttons: [
      {text: '小窗播放', note: '回到应用里，边看边做别的', onPress: onFloat},
      {
        text: '举报',
        danger: true,
        // The user's id and name are laid flat beside the room's own, the shape that
        // accusationPage declares for its parameter.
        onPress: () => void gotoCheck('accusationPage', undefined, {room: {id, title, userId, nickName}}),
      },
    ],
  });
