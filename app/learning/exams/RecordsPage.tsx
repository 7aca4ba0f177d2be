/*
 * Lists exam papers in up to two groups, those waiting for the user's judgement first and the
 * user's own after them. Both groups are built by recordRow and open the same results page by
 * paper id. If both are empty, a way to the levels page is shown instead.
 */
import {Rows} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {stateWord} from './states.ts';
import {useSheets} from '../../people/levels/index.ts';

type Records = Reply<'userExamPapers', 'certificationRecord'>;
type Record = Records['records'][number];

/** All papers that the user has handed in, and those of others that wait for their judgement. */
export function RecordsPage() {
  const sheets = useSheets();
  // The heading over the user's own papers appears only when the judging group stands above it;
  // alone, the list needs no heading.
  return (
    <LoadedPage key={sheets} load={() => ask('userExamPapers', 'certificationRecord')} title="认证记录">
      {({records, toReview}) => (
        <Page title="认证记录">
          {toReview.length > 0 && (
            <>
              <SectionHead onGround title="等您评阅" />
              <Rows>{toReview.map(recordRow('去评阅'))}</Rows>
              {records.length > 0 && <SectionHead onGround title="我的考核" />}
            </>
          )}
          {records.length > 0 && <Rows>{records.map(recordRow())}</Rows>}
          {!records.length && !toReview.length && (
            <EmptyState
              text="还没有参加过考核"
              action="看看大师等级"
              onPress={() => gotoCheck('levelProloguePage').catch(() => {})}
            />
          )}
        </Page>
      )}
    </LoadedPage>
  );
}

/**
 * Builds the callback for map, so the inner function is called directly and not rendered as a
 * component: it must not use hooks, and the key belongs on the Row. A given word replaces the
 * score and state. Without one, a score of 0 still shows as "0 分" before the state, and only
 * undefined leaves the state alone.
 */
const recordRow = (word?: string) =>
  function RecordRow({id, levelName, time, state, score}: Record) {
    return (
      <Row
        key={id}
        title={levelName}
        note={timestampFormat(time)}
        value={word ?? (score === undefined ? stateWord(state) : `${score} 分 · ${stateWord(state)}`)}
        onPress={() => void gotoCheck('examResultsPage', undefined, {userExamPaperId: id})}
      />
    );
  };
