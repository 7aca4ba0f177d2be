/*
 * Shows the user's reports in three swipeable lists, one for each status. A single ReportLists
 * object, made with the page, supplies the lists, the unread counts and the opened ids, and the
 * rows call back into it to open or remove an entry. Pressing a row leads on to the page of that
 * one report.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {lyQiguaType} from '../../charts/paipan/index.ts';
import {type Entry, ReportLists} from './ReportLists.ts';
import {reportStatus} from './reportStatus.ts';

/**
 * Unread marks reach the tab bar by position, while lists are looked up by status, so this order
 * has to follow the numbers 0, 1, 2.
 */
const tabs = [
  {status: reportStatus.done, name: '已写好', empty: '还没有买过报告。占问的悬赏结束后就可以买'},
  {status: reportStatus.wait, name: '撰写中', empty: '没有正在写的报告'},
  {status: reportStatus.buy, name: '可购买', empty: '占问的悬赏结束后，它的报告会出现在这里'},
];

/** The reports on the user's questions. */
export const ReportsPage = observer(function ReportsPage() {
  // The initialiser runs once per mounted page, so renders share the same lists.
  const [reports] = useState(() => new ReportLists());
  // What listen returns goes to React as the effect's cleanup.
  useEffect(() => reports.listen(), [reports]);
  const row = (entry: Entry) => <Item entry={entry} reports={reports} />;
  return (
    <Page title="专属报告" scrolls={false}>
      <Pager
        tabs={tabs.map(({name}) => name)}
        bar={controls => <SimpleTabBar {...controls} news={reports.unread.map(count => count > 0)} />}
      >
        {tabs.map(({status, empty}) => (
          <PagedRows
            key={status}
            card
            list={reports.lists[status]}
            row={row}
            empty={empty}
            wayOn={['起一卦', 'lyQiGua']}
          />
        ))}
      </Pager>
    </Page>
  );
});

/** How it was cast. */
const methodOf = ({qigua}: Entry['paiPan']) => lyQiguaType.find(({value}) => value === qigua)?.name;

const Item = observer(function Item({entry, reports}: {entry: Entry; reports: ReportLists}) {
  const {paiPanId, paiPan, reportStatus: status} = entry;
  const {desc, replyCount, exchanges, saveTime} = paiPan;
  // Without replies this stays empty; 3 replies and 5 exchanges add " · 3 位大师 · 5 次交流" to the
  // note.
  const talk = replyCount ? ` · ${replyCount} 位大师 · ${exchanges} 次交流` : '';
  const open = () => {
    reports.open(entry);
    // The entry spells its id paiPanId, but the page's parameter is paipanId.
    void gotoCheck('exclusiveReportClassify', undefined, {paipanId: paiPanId});
  };
  // A method that is not found drops out of the note together with its separator. The dot needs
  // both an unread entry and an id that is not among the opened ones.
  const item = (
    <Row
      title={desc}
      note={[methodOf(paiPan), timestampFormat(saveTime)].filter(Boolean).join(' · ') + talk}
      dot={!entry.isRead && !reports.opened.has(paiPanId)}
      onPress={open}
    />
  );
  // A report still being written gets no swipe action, so it cannot be deleted from here.
  if (status === reportStatus.wait) return item;
  return (
    <SwipeRow acts={[{text: '删除', danger: true, asks: '确认删除', onPress: () => void reports.remove(entry)}]}>
      {item}
    </SwipeRow>
  );
});
