import {DeviceEventEmitter, Platform} from 'react-native';
import {emitter, type Subscription} from '../platform/emitter.ts';

export {emitter, type Subscription};

/** Event names that more than one feature sends or hears. A feature's own events stay with the feature. */
const NAME = {
  /** Payload: whether a user is now logged in. */
  login: 'loginListener',
  xuanshang: 'xuanshang',
  netInfo: 'netInfo',
  /** Payload: an item that the service has pushed to the logged user. */
  socketNews: 'socketNews',
  /** Payload: the error that took a part of the screen down. */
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
  /** Payload: `paiPanId`, `paiPanData` and the new `releaseMode`. */
  releaseModeChange: 'releaseModeChange',
  foldGuaxiangAnimateEnd: 'foldGuaxiangAnimateEnd',
  userDataUpdated: 'userDataUpdated',
  showUnifyFeedback: 'showUnifyFeedback',
  buyExclusiveReport: 'buyExclusiveReport',
  examQuit: 'examQuit',
  updateAlbum: 'updateAlbum',
} as const;

// The phone sends this one to the platform's own emitter only.
if (Platform.OS === 'android') DeviceEventEmitter.addListener(NAME.returnKey, () => emitter.emit(NAME.returnKey));

/** Keeps its subscriptions under their event names. */
type Holder = object;
type Kept = Record<string, Subscription | undefined>;

/** Subscriptions of a page: one for each event name, however often the page subscribes. */
export const ListenerManager = {
  NAME,

  addListener(name: string, handler: (payload: any) => void, holder: Holder) {
    (holder as Kept)[name] ??= emitter.addListener(name, handler);
  },

  sendListener: (name: string, data?: unknown) => emitter.emit(name, data),

  remove(name: string, holder: Holder) {
    (holder as Kept)[name]?.remove();
    (holder as Kept)[name] = undefined;
  },
};
