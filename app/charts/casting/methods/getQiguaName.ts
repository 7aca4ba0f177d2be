import {lyQiguaType, qiguaType} from '../../paipan/toCast/index.ts';

/** Names that the forms write in another way than lists do. */
const own: Record<number, string | undefined> = {
  [qiguaType.APPOINTED]: '在线摇卦',
  [qiguaType.SHAKE]: '摇一摇起卦',
};

/** The name of a method in the forms. A code without a method has no name. */
export const getQiguaName = (code: number) => own[code] ?? lyQiguaType.find(({value}) => value === code)?.name;
