/*
 * Builds the title bar's menu from the state of the result page, whose own methods do the work. As
 * an observer it follows that state, so the row for following turns into one for unfollowing.
 */
import Calendar from 'lucide-react-native/icons/calendar-days';
import Flag from 'lucide-react-native/icons/flag';
import Heart from 'lucide-react-native/icons/heart';
import Image from 'lucide-react-native/icons/image';
import Share from 'lucide-react-native/icons/share-2';
import SquarePen from 'lucide-react-native/icons/square-pen';
import {observer} from 'mobx-react-lite';
import {Menu, type MenuRow} from '../../ground/kit/Menu.tsx';
import {capture} from '../../ground/platform/snapshot';
import {t} from '../../ground/shell/I18n.ts';
import type {ResultPageHandler} from './ResultPageHandler.ts';
import {shareManger} from './shareRecord.ts';

const row = (key: string, picture: MenuRow['picture'], onPress: () => unknown): MenuRow => ({
  text: t(`bus.personal.myAttention.${key}`),
  picture,
  // An action may return a promise; `void` drops it, as a row expects nothing back.
  onPress: () => void onPress(),
});

/** What can be done with a chart beside asking and answering, for the title bar. */
export const ChartMenu = observer(function ChartMenu({page}: {page: ResultPageHandler}) {
  // A condition that fails leaves a falsy value in its place, which the filter below removes.
  // Reporting is offered only for a saved chart of somebody else.
  const rows = [
    shareManger.use.showShareModal && row('share', Share, page.share),
    capture && row('longShot', Image, page.longShot),
    row(page.isFollowed ? 'cancleAttention' : 'attention', Heart, page.attentionOperation),
    row('calendar', Calendar, page.calendarShow),
    capture && row('screenshots', Image, page.snapShot),
    page.canDescribe && row('setDescribe', SquarePen, page.checkSetDesc),
    page.isSave && !page.isOwner && row('accusationPaipan', Flag, page.report),
  ];
  return <Menu rows={rows.filter(each => !!each)} />;
});
