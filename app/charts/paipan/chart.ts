import type {LyGuaxiang} from '../../../almanac/liuyao/index.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {PaiPanTypeId} from './enumerations.ts';

type Answer = Reply<'publicPaiPan', 'toPan'>;

/** The chart record. Its `id` is 0 until the chart is saved. */
export type PaiPan = Answer['paipan'];

/** What the service answers for one chart, and the page data of "publicResultPage". */
export type PaiPanPage = {
  paipan: PaiPan;
  guaxiang: LyGuaxiang;
  /** The owner line shows no personal data. */
  isHideGZInfo: boolean;
  /** Branches that advice and recommended goods go by. */
  gaiLiangZhis: string[];
};

const DELETED = 2;

export const isDeleted = ({paipanState}: Pick<PaiPan, 'paipanState'>) => paipanState === DELETED;

const isType = (type: number) => (paiPanTypeId: number) => paiPanTypeId === type;
export const isLyPaiPan = isType(PaiPanTypeId.ly);
export const isBzPaiPan = isType(PaiPanTypeId.bz);
export const isXsPaiPan = isType(PaiPanTypeId.xs);
export const isZwPaiPan = isType(PaiPanTypeId.zw);
/** Both types that are drawn up from a birth. */
export const isOfBirth = (type: Parameters<typeof isBzPaiPan>[0]) => isBzPaiPan(type) || isZwPaiPan(type);
export const isQmPaiPan = isType(PaiPanTypeId.qm);
export const hasCategory = ({type1, type2}: Pick<PaiPan, 'type1' | 'type2'>) =>
  type1 !== 0 && !(type1 === 28 && type2 === -1);
