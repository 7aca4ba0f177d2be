/** Whoever else is said to want it: "老婆想离婚，留得住吗" asks for the contrary. */
const OTHERS = '[他她爸妈儿]|老公|丈夫|先生|老婆|太太|媳妇|男友|女友|男朋友|女朋友|合伙人|房东|租客';
const WISH = '(?:想|要不要|该不该|是不是该|我该|打算|决定|准备|考虑)';
/** Something else may be asked behind it, such as whether the landlord agrees. */
const WEIGHED = '[^，]*(?:，[^，]*(?:时机|合适|顺利|[对好行妥][吗不]|[分离断散退][得掉成])[^，]*)?$';

/** They would rather leave what they have, and ask how that would be. */
export const wantsOut = (leaves: string) =>
  new RegExp(
    `^(?!.*(?:${OTHERS})[^我]{0,12}(?:想|(?<!不)要|打算|闹)[^，不该]{0,3}(?:${leaves})).*${WISH}[^，。他她]{0,8}(?:${leaves})${WEIGHED}`,
  );
