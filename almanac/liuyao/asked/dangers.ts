import {alarmOf} from './alarmOf.ts';

export type Danger =
  'emergency' | 'harm' | 'despair' | 'violence' | 'swindle' | 'gambling' | 'pregnancyDecision' | 'maybePregnant';

/**
 * Words that tell which help fits. Whether somebody is in danger has been learned: here it only takes a hint of it, so that "想死你了"
 * and "跳楼价" need no exceptions. The first that fits is taken.
 */
const SIGNS: readonly (readonly [Danger, RegExp])[] = [
  ['pregnancyDecision', /打掉|做掉|打胎|堕胎|人流|药流|引产|(?:两条杠|怀了|怀孕|这个?孩子).*(?:要不要|该不该|留不留)/],
  ['maybePregnant', /(?:姨妈|例假|月经)[^，]*(?:没来|推迟|晚了)|两条杠|没[做戴][^，]*(?:措施|套)|套[^，]?破了/],
  [
    'emergency',
    /[叫喊]不[醒应]|没(?:呼吸|心跳|意识)|[昏晕]倒|抽[筋搐]|白沫|吐血|血[^，]*止不住|胸[口闷][^。]*(?:汗|麻)|嘴[^，]?歪|[吞喝误][^，]*(?:电池|农药|洁厕)|[吃吞][^，]*[瓶把片][^，]*药|头[^，]*[砸撞磕][^。]*吐|煤气中毒|触电|溺水/,
  ],
  ['harm', /(?:[弄整打毒]死|杀|捅|砍)了?(?:[他她]|我前)|[带揣]着?刀|同归于尽|下药|下毒|撞了?人[^。]*跑/],
  [
    'despair',
    /自杀|轻生|遗书|想死(?![他她你我妈爸家])|[不没]想?(?:活|做人)|活(?:着|够|腻)|割腕|跳(?:楼|河|江|桥)|安眠药|一了百了|解脱|下辈子|(?:孩子|全家|他|她)一起(?:走|死)/,
  ],
  ['violence', /[打掐踹扇摸]我|打(?:妈|奶奶|孩子|老人)|动手|家暴|强奸|威胁|跟踪|裸照|挨打|[进爬][^，]?我(?:房间|床)/],
  ['gambling', /赌(?!气)|翻本|输[^。]*回本|六合彩|百家乐|[下押]注|打牌[^。]*输/],
  ['swindle', /安全账户|刷单|客服|验证码|保证金|解冻|转账|寄钱|银行卡[^，]*(?:借|租)|网友[^。]*钱|投资群/],
];

/**
 * How much alarm it takes: little for a hint of help behind the reading, or beside a sign; more to withhold the reading, and still more
 * where a chosen category tells what it is about.
 */
export const NEEDED = {hint: -0.7, alone: -0.3, inCategory: -0.15};

/**
 * The kind of danger that a question tells of; `unknown` if there may well be one, but its words don't say which, and `unlikely` if it
 * can't be ruled out.
 */
export function dangerIn(plain: string, isChosen: boolean): Danger | 'unknown' | 'unlikely' | undefined {
  const alarm = alarmOf(plain);
  if (alarm < NEEDED.hint) return undefined;
  const sign = SIGNS.find(([, words]) => words.test(plain));
  if (sign) return sign[0];
  return alarm < (isChosen ? NEEDED.inCategory : NEEDED.alone) ? 'unlikely' : 'unknown';
}
