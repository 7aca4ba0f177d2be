import Calendar from 'lucide-react-native/icons/calendar-days';
import Flag from 'lucide-react-native/icons/flag';
import Heart from 'lucide-react-native/icons/heart';
import Image from 'lucide-react-native/icons/image';
import Share from 'lucide-react-native/icons/share-2';
import SquarePen from 'lucide-react-native/icons/square-pen';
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
    share: {img: Share, text: text('share')},
    attention: {img: Heart, text: text('attention')},
    cancleAttention: {img: Heart, text: text('cancleAttention')},
    screenShotsAndShare: {img: Image, text: text('longShot')},
    calendar: {img: Calendar, text: text('calendar')},
    screenshots: {img: Image, text: text('screenshots')},
    setDescribe: {img: SquarePen, text: text('setDescribe')},
    accusationPaipan: {img: Flag, text: text('accusationPaipan')},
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
