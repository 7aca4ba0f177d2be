import {twoWay} from '../../ground/shell/twoWay.ts';
import {PaiPanTypeId} from './enumerations.ts';

/** Kinds of qimen charts. */
export const QmType = twoWay({SHI_JIA: 0, RI_JIA: 1, YUE_JIA: 2, NIAN_JIA: 3, FEI_GONG: 4, YIN_PAN: 5});
const QmTypeNames = ['时家奇门', '日家奇门', '月家奇门', '年家奇门', '飞宫小奇门', '阴盘奇门'];

export const QmTimeType = twoWay({WEN_SHI: 4001, YONG_SHI: 4002, MING_JU: 4003});
export const QmTimeTypeNames: Readonly<Record<number, string>> = {4001: '问事', 4002: '用事', 4003: '命局'};

/** The nine palaces; the one in the middle has no name. */
export {PALACES as JiuGong} from '../../../almanac/qimen/tables.ts';

/** The kind of a qimen chart in a list; nothing for others. */
export const qimenKind = ({paiPanTypeId, qigua}: {paiPanTypeId: number; qigua: number}) =>
  paiPanTypeId === PaiPanTypeId.qm ? QmTypeNames[qigua] : undefined;

export const QmQiuCeModel = {
  getQiGuaName: ({qigua}: {qigua: number}) => QmTypeNames[qigua],
};
