/** What a user has cast and asked; an unsaved chart has no more than this. */
export type CastChart = {
  paiPanTypeId: number;
  chatRoomId: number;
  /** Names the cast from its first answer on, so that it is saved once though its question changes. */
  castId: string;
  qigua: number;
  input: string;
  /** Civil time, "YYYY-MM-DD HH:mm" */
  theTime: string;
  desc: string;
  myDescribe: string;
  type1: number;
  type2: number;
  name: string;
  /** 1 man, 2 woman, 3 not given */
  sex: number;
  /** 0 not given */
  age: number;
  profession: string;
  /** 1 when a six-line chart counts the hour from 23:00 on to the ending day */
  isLateZi?: number;
};

export type Chart = CastChart & {
  id: number;
  userId: number;
  /** The chart that this one publishes again */
  copyOf: number | null;
  /** Once its owner has shared it */
  shareKey: string | null;
  saveTime: number;
  /** 2 deleted by its owner */
  paipanState: number;
  /** 1 where it was against the rules: its owner alone reads it. Nothing else of it changes by that. */
  isRemoved: number;
  /** One of `PaipanType` */
  paipantype: number;
  releaseMode: number;
  priceMode: number;
  priceLevel: number;
  offerAmount: number;
  offerStartTime: number | null;
  offerStopTime: number | null;
};
