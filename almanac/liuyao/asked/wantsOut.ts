/** Whoever else is said to want it: "老婆想离婚，留得住吗" asks for the contrary. */
const OTHERS = '[他她爸妈儿]|老公|丈夫|先生|老婆|太太|媳妇|男友|女友|男朋友|女朋友|合伙人|房东|租客';
const WEIGHS = '想|要不要|该不该|应不应该|是不是该|我该|打算|决定|准备|考虑';
const ASKS = '算了|[对好行妥][吗不]|还是|会怎|怎么样|合适|时机|[分离断散退][得掉成]';

/** They would rather leave what they have, and ask how that would be. */
const wantsOut = (leaves: string) =>
  new RegExp(
    `^(?!.*(?:挽|劝|真的|留得?住|再续|和好|还[能会]|不想[分离]))(?!.*(?:${OTHERS})[^我]{0,12}(?:想|(?<!不)要|打算|闹)[^，不该]{0,3}(?:${leaves})).*(?:(?:${WEIGHS})[^，。他她]{0,8}(?:${leaves})[^，]*$|(?:${leaves})[^，。]{0,4}，?[^，。]{0,2}(?:${ASKS})|^(?:${leaves})[吗吧]*$)`,
  );

export const LEAVES_THING = wantsOut(
  '退租|散伙|拆伙|退股|退伙|退出|撤资|解约|关(?:店|门|掉|了)|停(?:业|掉)|收[摊掉手]|止损|不做了|退学|休学',
);
export const LEAVES_PERSON = wantsOut(
  '分手|分开(?!住)|结束|离婚|[退悔]婚|离开|抽身|放[手弃]|撤|绝交|断交|断绝|拉黑[他她]|(?<!几)[分断离散]了?(?=算|好不|[吗吧啊]?$|，)',
);
