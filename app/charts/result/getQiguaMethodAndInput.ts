import {
  isBzPaiPan,
  isQmPaiPan,
  isXsPaiPan,
  isZwPaiPan,
  joined,
  lyQiguaType,
  type PaiPan,
  qiguaType,
  QmQiuCeModel,
  QmTimeType,
  QmTimeTypeNames,
  sexNames,
} from '../paipan/index.ts';

const nameOf = (code: number) =>
  code === qiguaType.APPOINTED ? '在线摇卦' : (lyQiguaType.find(({value}) => value === code)?.name ?? '');

/** Their input is codes of the lines, which the chart shows, or its time. */
const SILENT: readonly number[] = [
  qiguaType.MANNUAL,
  qiguaType.APPOINTED,
  qiguaType.AUTOMATED,
  qiguaType.SHAKE,
  qiguaType.DIVINENAME,
  qiguaType.TIME,
];

const LONGEST = 20;

type Cast = Pick<PaiPan, 'paiPanTypeId' | 'qigua' | 'input' | 'sex' | 'type1Name' | 'type2Name'>;

/** How a chart was cast, and from what. */
export function getQiguaMethodAndInput({paiPanTypeId, qigua, input, sex, type1Name, type2Name}: Cast): string {
  if (isBzPaiPan(paiPanTypeId)) return '八字求测';
  if (isZwPaiPan(paiPanTypeId)) return '紫微斗数';
  if (isQmPaiPan(paiPanTypeId)) {
    const {timeType = QmTimeType.WEN_SHI} = input as {timeType?: number};
    // The time is that of the question in most charts, so only another kind of time is named.
    const ofWhat = timeType !== QmTimeType.WEN_SHI && QmTimeTypeNames[timeType];
    return joined([QmQiuCeModel.getQiGuaName({qigua}), ofWhat]);
  }
  if (isXsPaiPan(paiPanTypeId)) return [sexNames[sex], `${type1Name}.${type2Name}`].filter(Boolean).join(' ');
  const name = nameOf(qigua);
  return SILENT.includes(qigua) || !input ? name : `${name} ${shown(qigua, input)}`;
}

function shown(qigua: number, input: string) {
  // People cast with their phone number.
  if (qigua === qiguaType.SINGULAR && input.length > 10) return `${input.slice(0, 4)}****${input.slice(8)}`;
  const text = qigua === qiguaType.EVEN ? input.split(',').slice(0, 2).join() : input;
  return text.length < LONGEST ? text : `${text.slice(0, 17)}...`;
}
