/*
 * Shows the calendar as a page of its own; an optional date in the page data sets the starting
 * moment once, when the page mounts, and is not followed afterwards.
 */
import {useState} from 'react';
import {Card} from '../../ground/kit/Card.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {Calendar} from './Calendar.tsx';
import {CalendarDate} from './CalendarDate.ts';

export function CalendarPage() {
  const {date} = usePageData<'calendarPage'>() ?? {};
  const [shown] = useState(() => new CalendarDate(date));
  return (
    <Page title="万年历">
      <Card style={{paddingTop: 4}}>
        <Calendar shown={shown} />
      </Card>
    </Page>
  );
}
