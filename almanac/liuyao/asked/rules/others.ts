import {comes, consent, deed, favour, liking, others} from '../subjects/others.ts';
import {honesty} from './anywhere.ts';
import type {Rules} from './Rule.ts';

export const agrees = [
  /收不收(?!得)|(?<!该不该)(?<!我)(?:同意|答应|接受)(?![他她了过])|肯不肯|愿不愿|松口|点头|[劝说]得?动|批不批|[会能肯给]批|[会肯](?:不肯)?[^，。]{0,3}[修减降]|能[减降]|[谈砍压][^，。]{0,2}价|谈得?下来|留得?住[他她人]/,
  consent,
] as const;

export const favours = [
  /(?<!我)[会肯](?:不会|不肯)?(?:还(?:我|[吗不]?$)|帮忙?|[^，。]{0,3}[送给帮请带陪教让]我)/,
  favour,
] as const;

/** A present, a home or a school. Whether they like the asker is a matter of the heart. */
export const LIKES =
  /喜欢(?:这(?!个?[人男女])|那(?!个?[人男女])|新(?!来|同)|我(?:们?家)?(?:[买送做给选挑织]|的(?!人)))/;

/**
 * What others may do or feel, by the words that ask for it. Harm is left out on purpose: nobody is to read here that they won't be hurt.
 */
export const deeds: Rules = [
  [LIKES, liking],
  [
    /针对我|坏话|看我不顺眼|穿小鞋|对我有(?:意见|看法)|讨厌我|嫌我(?![们家孙儿女妹弟])|信(?:不信)?任?我/,
    deed(['对方没有针对您', '多半对事不对人', '对方对您有些看法', '对方对您成见不小']),
  ],
  honesty,
  [
    /(?:会(?:不会)?|是不是|还在?)[^，。]{0,4}(?:生气|生我的?气|不高兴|介意|怪我|得罪|记仇|翻脸|计较)/,
    deed(['不会往心里去', '会有点不高兴，很快就过去', '会计较，要好好解释', '会很计较，先想好怎么说']),
  ],
  [/原谅|和好|和解|消气/, deed(['能和好', '能和好，要等一阵', '一时还过不去', '眼下还过不去'])],
  [
    /(?:师傅|工人|司机|客人)[^，。]{0,10}来|(?<![震灾啸水风雨])会(?:不会)?来(?:[修送装]|[看找陪]我|我们?家.*|参加.*|聚.*)?[吗么不]?$|来不来$/,
    comes,
  ],
  [
    /[会肯能][^，。]{0,5}(?:[找理哄]|联系)我|先(?:开口|低头)|道歉/,
    deed(['对方会来找您', '会来找您，要等一阵', '对方一时不会来找您', '眼下等不到对方来找您']),
  ],
  [/[能会好][^，。]{0,3}相?处(?![理分罚方])|处[得不]?[来好]|合得来/, others],
  agrees,
  favours,
];
