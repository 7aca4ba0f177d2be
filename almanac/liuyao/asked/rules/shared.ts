import {amount, awaited, choice, goodDay, mishap, omen, soundPeople, worth} from '../subjects/anything.ts';
import {firm} from '../subjects/work.ts';
import {comes, lent, others, patron, trust} from '../subjects/others.ts';
import {gambling, luck, owed} from '../subjects/money.ts';
import type {Subject} from '../Subject.ts';
import type {Rule} from './Rule.ts';
import {wantsOut} from './wantsOut.ts';

/** A letter or a result that is on its way. */
const awaitedPaper: Subject = {...awaited, name: '消息', line: '父母', isOutOfHand: true};
/** They fear to be punished, not to lose against somebody. */
const FEARED =
  /[会怕](?:不会)?[^，。]{0,6}(?:处分|处罚|罚款|受罚|挨罚|记过|通报|追责|查出|吊销|统筹|调剂|[滑退]档|刷下)|(?:处分|记过)[^，。]*(?:重不重|严不严)/;

export const telling: Rule = [
  /(?:要不要|该不该|需不需要)[^，。]{0,8}(?:告诉|挑明|坦白|摊牌|揭穿|举报|[跟和向找][^，。]{1,8}(?:[说讲提]|反映))/,
  choice,
];
/** Whether to leave something is for them to decide. */
export const leaving: Rule = [
  wantsOut('退租|散伙|拆伙|退股|退伙|撤资|解约|关(?:店|门|掉|了)|停(?:业|掉)|收(?:摊|掉)'),
  choice,
];
export const regret: Rule = [/会(?:不会)?[^，。]{0,3}后悔|后悔[吗不没]/, mishap];
export const firmFails: Rule = [
  /(?:公司|单位|厂|工作室)[^，。还]{0,4}(?:[垮黄]|散伙?|倒闭|关门|破产|撑得住|开得下去|几年)(?!了)/,
  firm,
];
export const howMany: Rule = [
  /(?:多少|几)(?:[单只条桌件窝头杯份位名]|个?人|个(?![月点]))(?!子钱?)[^，。]{0,3}$|能?来多少/,
  amount,
];
export const lentThing: Rule = [
  /^(?!.*(?:[钱账]|[一二两三四五六七八九十百千万几\d][百千万块元]))(?=.*(?:[机书伞衣车裙包鞋锅]|帐篷|工具|电钻|梯子)).*借[给走了去的]/,
  lent,
];
export const worthMoney: Rule = [/值不?值?钱|值多少|卖几个钱|值几个钱/, worth];
export const goesWrong: Rule = [/会(?:不会)?[^，。]{0,6}(?:崩|出[^，。]{0,2}(?:岔子|毛病|问题|错|乱子)|卡壳)/, mishap];
export const toDoOrNot: Rule = [/([送退投补去])(?:还是)?不\1[？?]?$/, choice];
export const workmen: Rule = [
  /(?:师傅|工人|快递|家政|司机|客人)[^，。]{0,10}(?:会来|来不来|到不到|准不准时|准时)|会来(?:[修送装]|$)/,
  comes,
];
export const keepsWord: Rule = [
  /信(?:不信)?得过|靠不靠得住|毁约|违约|靠谱[吗不]?[^，。]{0,2}[这那]?个?人|[可守]信|变卦|(?<!房东[^，。]{0,4})反悔|能信|在[他她]手[上里][^。]*安全|(?:[他她人友家方]|老板|房东|中介|公司|师傅|工人)[^，。]{0,6}(?:靠得住|靠不住|靠谱|可信|信得过)/,
  trust,
];
export const helper: Rule = [/贵人/, patron];
export const punished: Rule = [FEARED, mishap];
export const whichDay: Rule = [
  /[选挑定][^，。]{0,3}哪[天日]|(?:几号|哪[天日]|什么日子)[^，。]{0,4}(?:开[业张]|挂牌|签约|搬|入住)|[择吉]吉?[^。]*何日|[几哪]个?月[^，。]*合适/,
  goodDay,
];
export const cheatsMe: Rule = [/[宰坑骗]我(?:$|[吗呢啊的吧，])|忽悠/, soundPeople];
export const owedMoney: Rule = [
  /押金(?!加|.*守得住)|退款|退钱|[退拿要]得?回来|拖欠|欠薪|报销|扣了(?!.*亏)|奖金|年终奖|补偿|拆迁(?!.*新址)|赔款|(?<!涨)(?:工资(?!当天|卡|.*盘得?下)|工钱|货款|尾款|工程款)(?!.*涨)/,
  owed,
];
export const gettingOn: Rule = [/相处|[处合]得?[好来]|[闹吵]矛盾|会不会吵|闹[掰翻崩]|老进我/, others];
export const draws: Rule = [
  /抽奖|摸奖|对奖|兑奖|抽[得不]?到(?!.*签)|摇[号到]|中签(?!了)|抢[^，。]{0,5}(?:[票上]|到(?!名额|的))|票[^，。]{0,6}抢|候补/,
  luck,
];
export const games: Rule = [
  /彩票|[体福]彩|刮刮|双色球|乐透|大奖|中奖|打小牌|摸[两几]圈|手气|刮奖|斗地主|澳门|输光|(?<!对)赌(?!气|[^，。]{0,4}[戒做])|打牌|麻将(?![馆的])|博彩/,
  gambling,
];
export const honesty: Rule = [/诈(?!骗)|诚意|[能可]信|信不|信得过|算数|反悔/, trust];
export const omens: Rule = [/^(?!.*梦).*(?:前兆|挡灾|招(?:霉运|灾)|对主人|预兆|兆头|有没有说法|什么说法)/, omen];
export const resultDue: Rule = [
  /(?:offer|通知书?|结果|成绩|分数?)[^，。]{0,3}(?:什么时候|啥时候?|几时|何时|哪天|多久)[^，。]{0,4}(?:[来到出发]|下来)[^，。]{0,2}$/i,
  awaitedPaper,
];
