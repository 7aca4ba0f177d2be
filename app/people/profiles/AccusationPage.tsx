/*
 * Two report forms, one for a person or their words and one for a published chart, both drawn by
 * the same Report. Each reads its page data, builds a line saying what is reported, and hands down
 * a send function that adds its ids to the reason and words the user gave.
 */
import {ask} from '../../ground/network/ask.ts';
import {ReportPage} from '../../ground/kit/ReportPage.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import type {Pages} from '../../ground/shell/pages.ts';
import {Toast} from '../../ground/shell/Toast.ts';

const REASONS = ['广告引流', '骚扰辱骂', '虚假诈骗', '色情低俗', '抄袭搬运', '泄露隐私', '违法违规', '其它'];

type Given = {accusationType: string; accusationCause: string};

/** Reports a person, or what somebody has written. */
export function AccusationPage() {
  const {content = '', paipanId = 0, replyId = 0, replyType = 0, beReportedUser} = usePageData<'accusation'>();
  const beReportedId = Number(beReportedUser?.id ?? 0);
  // The service gets at most the first 2000 characters, while the page shows the whole content.
  // Ids that were not handed over go out as 0.
  const about = {content: content.slice(0, 2000), paipanId, replyId, replyType, beReportedId};
  const send = (given: Given) => ask('accusationDovaroZevAction', 'putReport', {...given, ...about}, {busy: true});
  return <Report title="举报" about={content} send={send} />;
}

/** Reports a published chart. */
export function AccusationPaipan() {
  const {paipan = {id: 0}} = usePageData<'accusationPaipan'>() as Partial<Pages['accusationPaipan']>;
  const send = (given: Given) =>
    ask('accusationDovaroZevAction', 'putAccusation', {...given, paipanId: paipan.id}, {busy: true});
  // A chart whose owner has no name is introduced without one.
  const owner = paipan.user?.name ? `${paipan.user.name}的占问：` : '占问：';
  return <Report title="举报此盘" about={owner + (paipan.desc || '没有写占问')} send={send} />;
}

type Props = {title: string; about: string; send(given: Given): Promise<unknown>};

/**
 * A reason or written words are enough; with neither, the form asks for a reason. The thanks come
 * after send has resolved, so a failed request shows none.
 */
const Report = ({title, about, send}: Props) => (
  <ReportPage
    title={title}
    about={about}
    reasons={REASONS}
    lacks={(hasReason, hasWords) => (hasReason || hasWords ? {} : {reason: '请选择原因，或写下来'})}
    placeholder="哪里不妥，写得越清楚处理得越快"
    send={async (accusationType, accusationCause) => {
      await send({accusationType, accusationCause});
      Toast.show('已收到举报，处理后会告诉您');
    }}
  />
);
