/*
 * Collects a report about one broadcast and sends it. The shared report form supplies the reason
 * and the words, while this page keeps the picture list and checks what is still lacking. On
 * sending, the picture goes up first, because the report carries what that upload returned.
 */
import {useState} from 'react';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {ReportPage} from '../../ground/kit/ReportPage.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {MediaList, MediaView} from '../../ground/media/index.ts';
import {ask, Refused} from '../../ground/network/ask.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {Toast} from '../../ground/shell/Toast.ts';

const REASONS = ['淫秽色情', '违法信息', '涉嫌诈骗', '辱骂他人', '政治敏感', '其它'];
/** The number by which the service knows that a broadcast is meant. */
const LIVE_ROOM = 100;

/** Reports a broadcast. */
export function AccusationPage() {
  const {room} = usePageData<'accusationPage'>();
  // Made by an initialiser, so one list lasts as long as the page and a new render doesn't drop
  // the chosen picture.
  const [pictures] = useState(() => new MediaList());

  async function send(type: string, inputAccusationCause: string) {
    // Without a room both ids go out as 0.
    const about = {paipanId: room?.id ?? 0, beReportedId: room?.userId ?? 0, replyId: 0, replyType: LIVE_ROOM};
    try {
      const content = (await pictures.bring('live')).join();
      await ask('accusationApp', 'putAccusation', {...about, content, type, inputAccusationCause}, {busy: true});
    } catch (failure) {
      // The service's own words have been read.
      if (!(failure instanceof Refused) && !isCancelled(failure)) Toast.show('图片上传失败');
      // Failure is told by false; success shows its message and returns nothing.
      return false;
    }
    Toast.show('举报成功');
  }

  return (
    <ReportPage
      about={
        <AdaptorText byPeople>
          <AdaptorText asWritten>{room?.nickName}</AdaptorText> · {room?.title}
        </AdaptorText>
      }
      reasons={REASONS}
      lacks={(hasReason, hasWords) => ({
        reason: hasReason ? undefined : '请选取至少一个举报类型！',
        words: hasWords ? undefined : '请填写举报信息',
      })}
      placeholder="请描述您的举报信息，我们将尽快核查"
      send={send}
    >
      <MediaView list={pictures} most={1} />
    </ReportPage>
  );
}
