import {isDeleted, offerStateOf} from '../../charts/paipan/index.ts';
import {mayWriteTo} from '../../people/relations/index.ts';
import {offerOf, placesOf, ReleaseMode} from '../offers/index.ts';
import {masterOf} from './people.ts';
import {isOver, isUnLocked, type Scene} from './scene.ts';

const EXAM_PASSED = 1;
const ETIQUETTE_AGAIN = 3;

export const BLOCKED = '对方已将您拉黑，无法回复';

/**
 * Why the viewer can't answer the question, in words for them; empty where they can. The page says so before anybody writes, and
 * an answer that comes all the same is refused with it. Guests hear what holds for everybody.
 */
export function whyNoAnswer(scene: Scene, device = ''): string {
  const {db, chart, viewer, isAsker} = scene;
  if (isDeleted(chart)) return '此盘已被删除';
  if (isOver(scene)) return '悬赏已结束，不能再回答';
  if (isAsker) return '自己的问题，留给别人来断吧';
  if (isUnLocked(scene, device)) return '已查看全部回答，不能再回答此盘';
  // No exam leads to the places of others, and no login.
  if (isForOthers(scene)) return '只有指定的大师可以回答';
  if (!viewer) return whyNoPlace(scene);
  const {isNewEnterState} = masterOf(db, viewer);
  if (isNewEnterState === ETIQUETTE_AGAIN) return '请先重新通过礼仪考核';
  if (isNewEnterState !== EXAM_PASSED) return '通过入门考核后才能回答';
  if (!mayWriteTo(db, viewer, chart.userId)) return BLOCKED;
  return whyNoPlace(scene);
}

const hasPlace = ({db, chart, viewer}: Scene) => placesOf(db, chart.id).some(({masterId}) => masterId === viewer);

const isForOthers = (scene: Scene) =>
  offerStateOf(scene.chart) === 1 && scene.chart.releaseMode === ReleaseMode.PERSONAL && !hasPlace(scene);

/** While a reward runs, only masters with one of its places can answer. If one is free, an answer takes it. */
function whyNoPlace(scene: Scene) {
  const {db, chart} = scene;
  const offer = offerOf(db, chart.id);
  if (!offer || offerStateOf(chart) !== 1 || hasPlace(scene)) return '';
  if (chart.releaseMode === ReleaseMode.UNDECIDED) return '求测人正在选择大师，请稍后再来';
  return placesOf(db, chart.id).length < offer.places ? '' : '名额已满，看看别的占问吧';
}

/** Whether an answer costs one of the places. A master who has one goes on with it. */
export const takesPlace = (scene: Scene) =>
  offerStateOf(scene.chart) === 1 && scene.chart.releaseMode === ReleaseMode.GRAB && !hasPlace(scene);

/** So many signs a master was promised to write for the money. */
export const promisedWordsOf = ({db, chart}: Scene) =>
  offerStateOf(chart) === 1 ? (offerOf(db, chart.id)?.leastWords ?? 0) : 0;

/** A master's later additions may be shorter than their first answer. */
export function leastWordsOf(scene: Scene) {
  const place = placesOf(scene.db, scene.chart.id).find(({masterId}) => masterId === scene.viewer);
  return place?.answeredAt ? 0 : promisedWordsOf(scene);
}

export const lengthOf = (text: string) => [...text.replace(/\s/g, '')].length;
