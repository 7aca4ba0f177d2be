import {clearing} from '../../ground/clearing.ts';
import {DAY} from '../../ground/limits.ts';
import type {Feature} from '../../ground/feature.ts';
import {dictionaryPage, wordPage} from './dictionary.ts';
import {forgetCharts} from './forgetting.ts';
import {seedCharts} from './seed.ts';
import {shownCharts} from './shows.ts';
import {chartTables} from './tables.ts';

export {forgetCasts, forgetCharts, forgetPersons, TO_EMPTY, unreadAmong} from './forgetting.ts';
export {birthShape, personsOf, readBirth} from './birth.ts';
export {castingShape, readCasting, saveChart} from './casting.ts';
export {
  AS_CASE,
  chartPage,
  DELETED,
  earningsOf,
  hidesOwner,
  isDeleted,
  isNameless,
  isOpenToAll,
  isPublic,
  isOwn,
  isPersonal,
  MOST_OPEN_LEVEL,
  IS_PUBLIC,
  offerStateOf,
  ownChart,
  PaipanType,
  toldOfChart,
} from './chart.ts';
export type {Chart} from './CastChart.ts';
export {glimpseOf} from './pictureFields.ts';
export {type ChartRow, chartRow} from './row.ts';
export {type BaziFigure, baziOf, type Birth, figureOf, liuyaoOf} from './figures.ts';
export {FOUR_PILLARS, isOfBirth, LIUYAO} from './chartTypes.ts';
export {tellWatchers, watchChart} from './watching.ts';
export {cardOf, forgetNeed, inNeedAmong, isInNeed, meantCategory, needOf, refuseInNeed} from './need.ts';
export {checkNotRemoved, questionRemoval} from './removing.ts';
export {hasPart, keepOpenTo, letRead, mayReadDear, READABLE, readableChart, shareKeyOf} from './readers.ts';

export const charts: Feature = {
  tables: chartTables,
  shows: shownCharts,
  routes(site) {
    site.page('/dictionaryAction/list/6.html', dictionaryPage);
    site.page('/dictionaryAction/content/6.html', wordPage);
    // Links to charts are shared with this address, and open the chart in the browser edition.
    site.open.get<{Params: {id: string}; Querystring: {key?: string}}>(
      '/share/paipan/:group/:room/:id(^\\d+).html',
      async ({params, query: {key}}, reply) =>
        reply.redirect(`/?type=1&id=${params.id}${key ? `&key=${encodeURIComponent(key)}` : ''}`),
    );
  },
  seed: seedCharts,
  leave: forgetCharts,
  routines: {clearQuiCeLog: clearing('quiCeLog', 'at', 90 * DAY)},
};
