/*
 * Joins the groups of three modules into one object, whose keys are the section names that
 * `index.ts` goes by. `index.ts` also maps each group name back to its section; with a name in two
 * sections, the later one would win and hide the other.
 */
import type {Resolved} from '../table.ts';
import {charts} from './charts.ts';
import {people} from './people.ts';
import {reply} from './reply.ts';

/** The chart business's style groups, sorted by screen area. A group's name stands in one section only. */
export const sections = {
  reply,
  release: charts.release,
  checkPaiPanModal: charts.checkPaiPanModal,
  researcher: people.researcher,
  qigua: charts.qigua,
  lyGuaxiang: charts.lyGuaxiang,
  bzQigua: charts.bzQigua,
  lyResult: charts.lyResult,
  personalCenter: people.personalCenter,
  foldGuaxiang: charts.foldGuaxiang,
  calendar: charts.calendar,
  qiuce: charts.qiuce,
  participation: people.participation,
  sameFateCircle: people.sameFateCircle,
  gaiLiangAdvice: charts.gaiLiangAdvice,
  similarPaipan: people.similarPaipan,
  userInfo: people.userInfo,
  caseBase: people.caseBase,
  userData: people.userData,
  result: charts.result,
  zwGuaxiang: charts.zwGuaxiang,
  coupon: people.coupon,
  signPage: people.signPage,
  masterEnter: people.masterEnter,
  examPage: people.examPage,
  shanCeListPage: charts.shanCeListPage,
};

/**
 * Derived from the object above, so a new section or group reaches the theme changes and lookups
 * without a second list.
 */
export type Sections = {[Name in keyof typeof sections]: Resolved<(typeof sections)[Name]>};
