import {DeviceEventEmitter, Platform} from 'react-native';
import {emitter, type EventName, type EventPayload, type Events, type Subscription} from '../platform/emitter.ts';

export {emitter, type EventName, type Events, type Subscription};

/** Event names that more than one feature sends or hears. A feature's own events stay with the feature. */
const NAME = {
  login: 'loginListener',
  xuanshang: 'xuanshang',
  netInfo: 'netInfo',
  socketNews: 'socketNews',
  pushOpened: 'pushOpened',
  broken: 'broken',
  deletePaipan: 'deletePaipanListener',
  attention: 'attentionListener',
  returnKey: 'hardwareBackPress',
  oneToOnePaySuccess: 'oneToOnePaySuccess',
  /** Followed by the id of the chart whose participation changed. */
  offerPaiPanPar: 'offerPaiPanPar',
  getUserZyDataSuccess: 'getUserZyData',
  answerSheetDone: 'answerSheetDone',
  payReleaseFail: 'payReleaseFail',
  manualLoginSuccess: 'manualLoginSuccess',
  autoLoginSuccess: 'autoLoginSuccess',
  foldGuaxiangAnimateEnd: 'foldGuaxiangAnimateEnd',
  userDataUpdated: 'userDataUpdated',
  showUnifyFeedback: 'showUnifyFeedback',
  buyExclusiveReport: 'buyExclusiveReport',
  examQuit: 'examQuit',
  updateAlbum: 'updateAlbum',
} as const;

// The phone sends this one to the platform's own emitter only.
if (Platform.OS === 'android') DeviceEventEmitter.addListener(NAME.returnKey, () => emitter.emit(NAME.returnKey));

declare module '../platform/emitter.ts' {
  interface Events {
    /** Whether a user is now logged in. */
    loginListener: boolean;
    /** This user has deleted their account. What the phone has kept of them goes, too. */
    accountDeleted: number;
    /** The offer of this chart, or of one that isn't named, has changed. */
    xuanshang: {paiPanId: number} | undefined;
    netInfo: void;
    /** What the service has pushed to the user, or to a room where they are. */
    socketNews: {pageName?: string; target?: string};
    /** The way for pushed items is open. Items from the time while it was closed have to be asked for. */
    pushOpened: void;
    /** The error that took a part of the screen down. */
    broken: unknown;
    deletePaipanListener: boolean;
    /** Whether something is followed now; left out where that is a person. */
    attentionListener: boolean | undefined;
    hardwareBackPress: void;
    oneToOnePaySuccess: {paiPanId: number};
    /** The chart's id stands at its end. */
    [participation: `offerPaiPanPar${number}`]: void;
    getUserZyData: void;
    answerSheetDone: void;
    payReleaseFail: void;
    foldGuaxiangAnimateEnd: boolean;
    userDataUpdated: object | undefined;
    showUnifyFeedback: boolean;
    buyExclusiveReport: void;
    /** The money for something has come after its buyer had left the payment. Pages that show it have to look again. */
    paidLater: {orderId: number; busType?: string; paipanId?: number};
    examQuit: void;
    updateAlbum: void;
  }
}

/** Keeps its subscriptions under their event names. */
type Holder = object;
type Kept = Record<string, Subscription | undefined>;

/** Subscriptions of a page: one for each event name, however often the page subscribes. */
export const ListenerManager = {
  NAME,

  addListener<Name extends EventName>(name: Name, handler: (payload: Events[Name]) => void, holder: Holder) {
    (holder as Kept)[name] ??= emitter.addListener(name, handler);
  },

  sendListener: <Name extends EventName>(name: Name, ...data: EventPayload<Name>) => emitter.emit(name, ...data),

  remove(name: EventName, holder: Holder) {
    (holder as Kept)[name]?.remove();
    (holder as Kept)[name] = undefined;
  },
};
