import {MEN} from '../categories.ts';
import type {Subject} from './Subject.ts';
import {marriage, troubled} from './subjects/love.ts';
import {SUSPECTED} from './warningFor.ts';

const WOMAN =
  /(?:^|[，。我俺跟和])(?:老婆|妻子?|太太|媳妇|女朋友|女友|婆娘|前妻|前女友|孩子[他她]?妈)|[国南个上]媳妇|光棍|(?<!别的)(?<!其他)女[生孩方神子]|姑娘|单[亲身]妈|宝妈|(?:找|娶(?!我)|讨)[^，。]{0,3}(?:老婆|媳妇|女)|她(?:[跟和对]|[^，。他她]{0,4}(?:喜欢|爱|选))我|(?:追|喜欢|爱|娶)她(?![妈爸家的])/;
const MAN =
  /(?:^|[，。我俺跟和])(?:老公|丈夫|先生|男朋友|男友|前夫|前男友|孩子[他她]?爸)|(?<!别的)男[生孩方]|他[^，。他她]{0,4}(?:喜欢|爱|选)我|(?:追|喜欢|爱|嫁)他(?![妈爸家的们])/;
const FOR_KIN =
  /^(?:请问|想问|问|那个|[^，。]{1,5}(?=给)|[^，。]{1,5}的(?=儿子|孙子|女儿|闺女|孙女))?(?:[我俺给替帮]|家里?|的)*(?:(儿子|好?兄弟|哥们|战友|[大小]舅子|[表堂]?[弟哥]|侄子|孙子|外甥(?!女)|爸|叔)|(女儿|闺女|[表堂]?[妹姐]|侄女|孙女|外甥女|妈|姑|闺蜜))/;

/**
 * Whose line a loved one stands in. The categories are made for men and for women; their words tell of those who chose the other one,
 * or ask for a son. Whoever is named behind them is a rival: "她喜欢我还是喜欢他".
 */
function lovedIn(desc: string): Subject['line'] | undefined {
  const [woman, man] = [desc.search(WOMAN), desc.search(MAN)];
  if (woman !== man) return man < 0 || (woman >= 0 && woman < man) ? '妻财' : '官鬼';
  const [, son, daughter] = FOR_KIN.exec(desc) ?? [];
  return son ? '妻财' : daughter ? '官鬼' : undefined;
}

const TROUBLE =
  /离婚|离不离|挽得?回|(?<!两地)分居|出轨|外遇|外[面头](?:有人|那个)|小三|回娘家|[闹吵]翻|冷战|不说话|有救|没[^，。]{0,5}[说讲]?话|分[床房]|到头|[尽完]了[吗么没]?$|过不下去/;

/**
 * What is asked in love, with the line of the one who is meant. Trouble in a marriage may be told long before the question; who only
 * suspects it has none yet.
 */
export function inLove(subject: Subject, type1: number, desc: string): Subject {
  const asked = subject === marriage && TROUBLE.test(desc.replace(SUSPECTED, '')) ? troubled : subject;
  const line = lovedIn(desc) ?? (type1 === MEN ? '妻财' : '官鬼');
  if (asked.line === '应') return {...asked, line, other: undefined, isOfOther: true};
  return asked.line === '官鬼' ? {...asked, line} : asked;
}
