import type {ComponentType} from 'react';
import {dropDownListItem} from '../../ground/kit/menus/dropDownListItem.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {AccessType, initStackPages} from '../../ground/shell/pages.ts';
import {linkToChart, type UnsavedChart} from './linkToChart.ts';
import type {ResultPageData, ResultPageHost} from './ResultPageHandler.ts';
import {resultTexts} from './texts.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** A link names a chart by its id, or by what it was cast from. */
    publicResultPage: Partial<ResultPageData & UnsavedChart> | {paipan: {id: number; shareKey?: string}};
  }
}

/** The page on which every chart opens. */
export function initResult(screen: ComponentType<ResultPageHost>) {
  initI18n(resultTexts);
  const text = (key: string) => `bus.personal.myAttention.${key}`;
  Object.assign(dropDownListItem.Itmes, {
    share: {img: 'personalCenter/appShare.png', text: text('share')},
    attention: {img: 'personalCenter/userAttention.png', text: text('attention')},
    cancleAttention: {img: 'personalCenter/userAttention.png', text: text('cancleAttention')},
    screenShotsAndShare: {img: 'public/img/window/photo.png', text: text('longShot')},
    calendar: {img: 'personalCenter/calendar.png', text: text('calendar')},
    screenshots: {img: 'public/img/window/photo.png', text: text('screenshots')},
    setDescribe: {img: 'edit.png', text: text('setDescribe')},
    accusationPaipan: {img: 'replyPage/report.png', text: text('accusationPaipan')},
  });
  initStackPages({
    publicResultPage: {
      screen,
      access: AccessType.ANON,
      link: linkToChart,
      formerNames: ['infoCompletionPage', 'newPublicResultPage'],
    },
  });
}
