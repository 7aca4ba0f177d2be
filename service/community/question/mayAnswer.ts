import {type Chart, isDeleted, offerStateOf} from '../../charts/paipan/index.ts';
import {standingOf} from '../../ground/account/index.ts';
import {mayWriteTo} from '../../people/relations/index.ts';
import {whyNotAgain} from '../hall/index.ts';
import {type Offer, offerOf, type Place, placesOf, ReleaseMode} from '../offers/index.ts';
import {isOver, type Scene} from './scene.ts';

const EXAM_PASSED = 1;
const ETIQUETTE_AGAIN = 3;

export const BLOCKED = '对方已将您拉黑，无法回复';

/** What a running reward has promised, and to whom. */
type Seats = {offer: Offer | undefined; places: Place[]};

const seatsOf = ({db, chart}: Scene): Seats =>
  offerStateOf(chart) === 1
    ? {offer: offerOf(db, chart.id), places: placesOf(db, chart.id)}
    : {offer: undefined, places: []};

/**
 * Whether the viewer can answer the question, and what an answer takes. `isOpen` says that they have seen all the others
 * (`isUnLocked`).
 */
export function answeringOf(scene: Scene, isOpen: boolean) {
  const seats = seatsOf(scene);
  const own = seats.places.find(({masterId}) => masterId === scene.viewer);
  return {
    whyNoAnswer: whyNoAnswer(scene, seats, isOpen),
    /** An answer costs one of the places. A master who has one goes on with it. */
    takesPlace: offerStateOf(scene.chart) === 1 && scene.chart.releaseMode === ReleaseMode.GRAB && !own,
    /** A master's later additions may be shorter than their first answer. */
    leastWords: own?.answeredAt ? 0 : (seats.offer?.leastWords ?? 0),
  };
}

/**
 * Why the viewer can't answer, in words for them; empty where they can. The page says so before anybody writes, and an answer that
 * comes all the same is refused with it. Guests hear what holds for everybody.
 */
function whyNoAnswer(scene: Scene, seats: Seats, isOpen: boolean): string {
  const {db, chart, viewer, isAsker} = scene;
  if (isDeleted(chart)) return '此盘已被删除';
  if (isOver(scene)) return '悬赏已结束，不能再回答';
  if (isAsker) return '自己的问题，留给别人来断吧';
  if (chart.isRemoved) return '此盘已被删除';
  if (isOpen) return '已查看全部回答，不能再回答此盘';
  const hasPlace = seats.places.some(({masterId}) => masterId === viewer);
  // No exam leads to the places of others, and no login.
  if (offerStateOf(chart) === 1 && chart.releaseMode === ReleaseMode.PERSONAL && !hasPlace)
    return '只有指定的大师可以回答';
  if (viewer) {
    const {isNewEnterState} = standingOf(db, viewer)!;
    if (isNewEnterState === ETIQUETTE_AGAIN) return '请先重新通过礼仪考核';
    if (isNewEnterState !== EXAM_PASSED) return '通过入门考核后才能回答';
    if (!mayWriteTo(db, viewer, chart.userId)) return BLOCKED;
    const reason = hasPlace || !seats.offer ? '' : whyNotAgain(db, chart.id, viewer);
    if (reason) return reason;
  }
  return hasPlace ? '' : whyNoPlace(chart, seats);
}

/** While a reward runs, only masters with one of its places can answer. If one is free, an answer takes it. */
function whyNoPlace({releaseMode}: Chart, {offer, places}: Seats) {
  if (!offer) return '';
  if (releaseMode === ReleaseMode.UNDECIDED) return '求测人正在选择大师，请稍后再来';
  return places.length < offer.places ? '' : '名额已满，看看别的占问吧';
}

/** So many signs a master was promised to write for the money. */
export const promisedWordsOf = (scene: Scene) => seatsOf(scene).offer?.leastWords ?? 0;

export const lengthOf = (text: string) => [...text.replace(/\s/g, '')].length;
