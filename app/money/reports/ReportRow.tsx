/*
 * Shows one row that leads from a question's page to its report, or nothing while the page does
 * not qualify.
 */
import ScrollText from 'lucide-react-native/icons/scroll-text';
import {observer} from 'mobx-react-lite';
import {isLyPaiPan} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {Rows} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';

const RUNNING = 1;

/** On the page of one's own question: the way to its report, once all answers are in. */
export const ReportRow = observer(function ReportRow({page}: {page: ResultPageHandler}) {
  // Read inside the observer, so a change to an observable field of the page draws the row anew.
  const {isOwner, isSave, isPaipanType, paipan, paipanId} = page;
  // An offerState of 1 hides the row even when the other four conditions hold.
  if (!isOwner || !isSave || !isPaipanType || !isLyPaiPan(paipan.paiPanTypeId) || paipan.offerState === RUNNING)
    return null;
  return (
    <Rows>
      <Row
        icon={<Disc icon={ScrollText} kind="gold" />}
        title="专属报告"
        note="助力与阻力、往后的走势、怎么改变"
        onPress={() => void gotoCheck('exclusiveReportClassify', undefined, {paipanId})}
      />
    </Rows>
  );
});
