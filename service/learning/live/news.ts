/** What the service tells the phones in a room. Nobody else speaks there. */
export type LiveNews = {pageName: 'live'; roomId: number} & (
  | {kind: 'barrage'; messages: LiveChatMessage[]}
  /** Lines that nobody shall read any more. */
  | {kind: 'removed'; ids: readonly string[]}
  | {kind: 'command'; command: LiveChatCommand}
  | {kind: 'count'; count: number}
  /** The broadcast has begun, ended, broken off or come back, or shows something else. */
  | {kind: 'room'; room: RoomNow}
  /** The user has been put out. */
  | {kind: 'kickout'; custom_kickout_message: string}
);

export type RoomNow = {
  state: number;
  activeRecordId: number;
  startTime: number;
  stopTime: number;
  /** Milliseconds for which a broadcast that has broken off is still waited for. */
  waits: number;
  isCameraOff: boolean;
  /** The page of the courseware that viewers see, from 1; 0 while they see none. */
  page: number;
  pages: number;
};

export type LiveChatMessage = {
  id: string;
  time: number;
  content: string;
  sendUser: {userId: number; nickName: string; avatar: string};
  liveRoomId: string;
  /** Milliseconds for which a line is shown that goes again; -1 where it stays. */
  duration: number;
  type: 'localEnter' | 'enter' | 'leave' | 'reward' | 'gift' | 'general' | 'manager';
  desc: string;
};

/** Whether the user may ban others, or is banned. */
type LiveChatCommand = {type: 0; isBanUser: boolean} | {type: 1; liveBan: LiveBan | null};

export type LiveBan = {
  status: number;
  reason: string;
  /** Milliseconds until the ban is over; null if it holds until the broadcast ends. */
  lasts: number | null;
};
