import {choice, undertaking} from '../subjects/anything.ts';
import {luck} from '../subjects/money.ts';
import {ofMessages} from '../subjects/outside.ts';
import {ofCareer, ofStudy, quitting, staying, studies} from '../subjects/work.ts';
import {anywhere, goesWrong, honesty, owedMoney, whether} from './anywhere.ts';
import {agrees} from './others.ts';
import type {Rules} from './Rule.ts';

export const aboutCareer: Rules = [
  ...anywhere,
  goesWrong,
  [/(?:年终奖|奖金)[^，。]{0,6}[发给拿到]/, owedMoney[1]],
  [/^(?!.*(?:还是)).*(?:辞[职工掉了]|离职|[裸请]辞|不想?[干做上]了|跳槽|换工作)/, quitting, ofCareer[3]],
  [/续[签约聘]|裁(?![判缝])|转正|留用|开除|辞退|优化|保得?住|留得[下住]/, staying],
  [
    /(?:业绩|指标|任务|项目|工期)[^，。]*(?:完得?不?成|达标|按[期时]|上线)|(?:汇报|开会|会议|演讲|述职|提案)[^，。]*[顺成好]|[内病]退/,
    undertaking,
  ],
  honesty,
  agrees,
  [/适合(?!我|.*什么)/, choice],
  whether,
];

export const aboutJobs: Rules = [
  ...anywhere,
  goesWrong,
  [/算数|反悔|毁约|变卦/, honesty[1]],
  [/^(?!.*(?:就业|上班|单位|[待呆干]得|录[用取上]|要我)).*(?:叫我去面|通知|消息|回音|电话)/, ofMessages[0]],
  whether,
];

export const aboutStudy: Rules = [
  ...anywhere,
  goesWrong,
  [/[约排报轮][得不]?[到上][^，。考]{0,4}$/, {...undertaking, line: '父母', isQuick: true}],
  [/摇号|摇[得不]?[上中]|派位/, {...ofStudy[1], answers: luck.answers}],
  [/退学|学籍|延毕|适应|毕[得不]?了?业[吗不么没]|[念读学][得不]?(?:出来|下去|下来|完)/, studies],
  [/(?:及格|过线)[^，。]{0,3}$|答辩|会(?:不会)?挂|盲审|查重|补考|能(?:不能)?过[吗不么]?$/, ofStudy[3]],
  [/合不?合适|值不值|该不该|([读念学送去])(?:还是)?不\1/, choice],
  honesty,
  whether,
];
