import type {ZiweiGuaxiang} from '../../../service/charts/paipan/ziwei.ts';

const MAJOR = 1;
/** Across from the first palace. */
const OPPOSITE = 6;

const PEOPLE: Record<string, string> = {
  紫微: '天生有主见，能带头，适合自己当家；难在听进别人的话。',
  天机: '脑子快，主意多，适合出谋划策；难在想得太多。',
  太阳: '热心大方，肯为人出力，适合台前的事；难在顾不上自己。',
  武曲: '说到做到，会理财，适合实干；难在说话太硬。',
  天同: '性子平和，知足，人缘好；难在少一股冲劲。',
  廉贞: '心气高，爱憎分明，适合有挑战的事；难在跟自己较劲。',
  天府: '稳重周到，存得住钱，适合管事；难在不敢冒险。',
  太阴: '细腻体贴，会过日子，适合慢工细活；难在心事太重。',
  贪狼: '多才多艺，会交朋友，适合新鲜的事；难在样样都想要。',
  巨门: '会说会问，看得出毛病，适合靠口才做事；难在容易得罪人。',
  天相: '公道热心，会做人，适合协调的事；难在自己拿主意。',
  天梁: '老成可靠，肯照顾人，适合教人、帮人；难在爱操心。',
  七杀: '敢闯敢拼，不怕变动，适合独当一面；难在太心急。',
  破军: '敢破敢立，喜欢从头来，适合开路；难在守不住。',
};

/** What a board says of its person to somebody who can't read it. An empty first palace takes the star across from it. */
export function inShort({gong12}: ZiweiGuaxiang) {
  const [star] = [gong12[0], gong12[OPPOSITE]].flatMap(({xing}) => xing.filter(({level}) => level === MAJOR));
  return star && PEOPLE[star.name];
}
