/*
 * Gathers what can be done with a chart beside its main button. People in need get an empty list,
 * and what costs money also depends on `mayBuy`. An act that doesn't hold leaves undefined in its
 * place, so whoever shows the list has to skip the gaps.
 */
import {kindsToChoose} from '../../../almanac/liuyao/asked/cardFor.ts';
import {similarCases} from '../../charts/cases/index.ts';
import {isLyPaiPan, PaiPanService} from '../../charts/paipan/index.ts';
import {classicTexts, type ResultPageHandler} from '../../charts/result/index.ts';
import type {Word} from '../../ground/kit/Words.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {reportOf} from '../../money/reports/index.ts';
import {favourableFor} from '../../money/shop/index.ts';
import {answer} from './answer.ts';
import {helpOf, mayBuy} from './cardOf.ts';
import {examLeadsHere, mainAct} from './mainAct.ts';
import {offerOf} from './Offer.ts';
import {resultPlaces} from './places.ts';
import {threadOf} from './Thread.ts';

/** The acts for a chart besides its main button: the asker's own things first. */
export function more(page: ResultPageHandler): (Word | undefined)[] {
  if (helpOf(page)) return [];
  const {paipan, data, isSave, canDescribe} = page;
  const offer = offerOf(page);
  // Asked first, so that raising and publishing again aren't offered a second time when the main
  // button already does them.
  const act = mainAct(page);
  // `onPress` is handed over as it is: methods such as `offer.raise` have to work without being
  // called on their object.
  const word = (key: string, holds: boolean, onPress: () => unknown) =>
    holds ? {text: t(`bus.question.main.${key}`), onPress} : undefined;
  const isForSale = mayBuy(page);
  return [
    word('raise', isForSale && offer.canRaise && act !== 'raise', offer.raise),
    word('appoint', offer.canAppoint, offer.appoint),
    isForSale ? reportOf(page) : undefined,
    word('publishAgain', isSave && threadOf(page).viewer.isOver && page.isOwner && act !== 'askAgain', () =>
      PaiPanService.republishPaiPan(page.paipanId),
    ),
    word('describe', isSave && canDescribe && !paipan.myDescribe, page.checkSetDesc),
    isSave ? resultPlaces.use.feedback?.(page) : undefined,
    isLyPaiPan(paipan.paiPanTypeId) ? classicTexts(data.guaxiang) : undefined,
    similarCases(data, kindsToChoose(paipan)[0]),
    isForSale ? favourableFor(page) : undefined,
    word('answerToo', act === 'askToo' && examLeadsHere(page), () => answer(threadOf(page))),
  ];
}
