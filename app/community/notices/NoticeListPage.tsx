/*
 * Lists the notices page by page and opens one on a press. The PagedList fetches the rows,
 * PagedRows draws them, and opening a row also reports it as read and clears its mark in the list.
 */
import Megaphone from 'lucide-react-native/icons/megaphone';
import {useState} from 'react';
import {ask} from '../../ground/network/ask.ts';
import {Disc} from '../../ground/kit/Disc.tsx';
import {MessageRow} from '../../ground/kit/MessageRow.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Config} from '../../ground/shell/Config.ts';
import {dateStrToLong} from '../../ground/shell/dates.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {Notice} from './Notice.tsx';
import type {SiteNotice} from './NoticeStore.ts';

const LIMIT = 20;

/** All notices of the site, newest first. */
export function NoticeListPage() {
  // Made in the state initializer, so the rows already loaded outlive a redraw. The service gets
  // one less than the list's page: page 1 is asked for as 0.
  const [notices] = useState(
    () =>
      new PagedList<SiteNotice>(
        async ({page}) =>
          (await ask('siteNotice2', 'getNoticeList', {os: Config.system, currentPage: page - 1})).noticeList,
        {limit: LIMIT, id: ({id}) => id},
      ),
  );
  const open = (notice: SiteNotice) =>
    gotoCheck('noticeDetailPage', undefined, {notice}, undefined, () => {
      // Has to get the notice with its old isUnRead, by which readNotice decides whether to lower
      // the count.
      Notice.readNotice(notice);
      const place = notices.rows.findIndex(({id}) => id === notice.id);
      // The marked copy keeps a second opening from lowering the count again.
      if (place >= 0) notices.rows[place] = {...notice, isUnRead: false};
    });
  return (
    <Page title="公告" scrolls={false}>
      <PagedRows
        list={notices}
        card
        empty="还没有公告"
        row={notice => (
          <MessageRow
            picture={<Disc icon={Megaphone} kind="accent" size={50} />}
            isNew={notice.isUnRead}
            title={notice.subject}
            text={notice.content}
            time={timestampFormat(dateStrToLong(notice.starttime))}
            onPress={() => open(notice)}
          />
        )}
      />
    </Page>
  );
}
