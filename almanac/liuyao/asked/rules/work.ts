import {bonus, luck} from '../subjects/money.ts';
import {consent} from '../subjects/others.ts';
import {fearedMove, ofStudy, posting, staying, studies} from '../subjects/work.ts';
import {choice, undertaking} from '../subjects/anything.ts';
import {ofMessages} from '../subjects/outside.ts';
import * as shared from './shared.ts';
import type {Rules} from './Rule.ts';

export const aboutCareer: Rules = [
  shared.telling,
  shared.regret,
  shared.firmFails,
  [/(?:年终奖|奖金|提成)[^，。]{0,6}(?:[发给拿认有]|到手)/, bonus],
  [/^(?!.*[调派]).*推得?掉/, undertaking],
  shared.goesWrong,
  shared.helper,
  [/(?:平安|安稳|太平)[^，。]{0,4}[混熬过]/, undertaking],
  shared.punished,
  [
    /(?:[会怕]|是不是要)[^，。]{0,8}(?:把我|将我|让我|被)[^，。]{0,6}(?:调[到去走离]|弄[到去]|派[到去]|发配|下放)|推得?掉|推[得不]了/,
    fearedMove,
  ],
  [/薪[^。]*(?:答应|同意|[肯会给]批|肯)|[会肯能](?:不[会肯能])?(?:答应|同意)/, consent],
  [
    /(?:完成|达到|冲到)[^，。]{0,4}(?:业绩|指标|任务|目标)|差[^，。]{1,4}[单台万](?:$|[，。])|(?:kpi|业绩|指标|任务|目标|项目|工程|工期|进度)[^，。]*(?:完得?不?成|达标|达成|达得?到|按[期时]|准时|[能会][^，。]{0,4}上线|上得了线|完工|交付|验收)/i,
    {...undertaking, line: '官鬼'},
  ],
  [
    /(?:[派调]|[要让叫]我[去带接管])[^。]*(?:答不?答?应|接不接|去了?[^，。]{0,4}[好行]|去处|去不去|去还是不去|(?:该不该|要不要|值不值得|适不适合)(?:接受|过?去)|是好是坏)/,
    posting,
  ],
  [/续(?:[签约聘]|合同|不续)|[跟和给]我续|裁|转正(?!了)|留用|开除|辞退|优化|保得?住|留得[下住]/, staying],
  [/病退|内退|退休.*批|批.*退休/, {...undertaking, line: '父母'}],
];

export const aboutJobs: Rules = [
  shared.regret,
  shared.goesWrong,
  shared.firmFails,
  [
    /^(?!.*(?:就业|上班|单位|[待呆干]得|有戏|有希望|录[用取上]|要不?要?我[吗不]?$)).*(?:叫我|通知|消息|回音|电话)/,
    ofMessages[0],
  ],
  shared.honesty,
  shared.resultDue,
];

export const aboutStudy: Rules = [
  shared.regret,
  shared.goesWrong,
  [/(?:想|要不要|该不该|能不能)[^，。他她]{0,4}[退休]学|[退休]学[^，。]*(?:行不行|[行好对][吗不]|合适)/, choice],
  [/[约排报轮][得不]?[到上][^，。考]{0,4}$/, {...undertaking, line: '父母', isQuick: true}],
  shared.toDoOrNot,
  [/^(?!.*(?:面试|口试)[^。]*抽签).*(?:摇号|摇[得不能]?[上中]|抽签|派位)/, {...ofStudy[1], answers: luck.answers}],
  shared.punished,
  shared.honesty,
  [
    /退学|学籍|开除|挂科太?多|挂了[几多两三四五六](?!次)|延毕|毕[得不]?了?业[吗不么没]|继续[念读]|坚持到毕业|适不适应|适应得|[念读学][得不]?(?:出来|出去|下去|下来)|[念读学][得不]完/,
    studies,
  ],
  [/^(?!.*[公国省]考).*(?:(?:及格|过线|不挂科)[^，。]{0,3}$|答辩|会(?:不会)?挂|挂不挂|盲审|查重|补考)/, ofStudy[3]],
  shared.resultDue,
  [
    /^(?!.*[能会][^，。]{0,8}[考上录过][^，。]*[吗不么没]$).*(?:合适|合不合|值不值|该不该|有(?:没有|没)?必要|(?<!考得)好不好(?![考过])|要不要(?![他她我])|([读念学])不\1)/,
    choice,
  ],
];
