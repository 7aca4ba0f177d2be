/**
 * Tables and rules of the six-line chart, for app and service alike. `castLiuyao` stands in its own file: it brings the
 * stroke counts of 27,000 characters, which the app has no use for.
 */
export {type CastingFault, CastingRefusal} from './CastingRefusal.ts';
export {autoQigua} from './coins.ts';
export {divineNameData} from './divineNameData.ts';
export type {Fushen, Liuqing, LyGua, LyGuaxiang, LyYao, Wuxing} from './guaxiang.ts';
export {type MhGuaxiang, plumBlossom} from './plumBlossom.ts';
export type {Shensha} from './shensha.ts';
