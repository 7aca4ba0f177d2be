import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    calendarPage: {date?: string} | void;
  }
}

/** The calendar over a page: `showCalendarModal({date})` to read in, with `onPick` to choose from. */
export async function showCalendarModal(props: {date?: string; onPick?(date: string): void} = {}) {
  const modal = await import('./CalendarModal.tsx');
  modal.showCalendarModal(props);
}

export const initCalendar = () =>
  initStackPages({
    calendarPage: {screen: lazyPage(() => import('./CalendarPage.tsx'), 'CalendarPage'), access: AccessType.ANON},
  });
