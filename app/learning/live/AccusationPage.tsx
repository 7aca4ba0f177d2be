import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {MediaList, MediaView} from '../../ground/media/index.ts';
import {ask, Refused} from '../../ground/network/ask.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';

const REASONS = ['淫秽色情', '违法信息', '涉嫌诈骗', '辱骂他人', '政治敏感', '其它'];
const MOST = 300;
/** The number by which the service knows that a broadcast is meant. */
const LIVE_ROOM = 100;

/** Reports a broadcast. */
export function AccusationPage() {
  const {room} = usePageData<'accusationPage'>();
  const [pictures] = useState(() => new MediaList());
  /** The reasons in the order in which they were chosen. */
  const [chosen, setChosen] = useState<number[]>([]);
  const [cause, setCause] = useState('');
  const choose = (index: number) =>
    setChosen(chosen.includes(index) ? chosen.filter(other => other !== index) : [...chosen, index]);

  async function submit() {
    try {
      const content = (await pictures.bring('live')).join();
      const about = {paipanId: room?.id ?? 0, beReportedId: room?.userId ?? 0, replyId: 0, replyType: LIVE_ROOM};
      const reasons = chosen.map(index => REASONS[index]).join();
      await ask(
        'accusationApp',
        'putAccusation',
        {...about, content, type: reasons, inputAccusationCause: cause},
        {busy: true},
      );
    } catch (failure) {
      // The service's own words have been read.
      if (!(failure instanceof Refused) && !isCancelled(failure)) Toast.show('图片上传失败');
      return;
    }
    Toast.show('举报成功');
    router.goBack();
  }

  return (
    <Page
      title="举报"
      footer={
        <Button sends onPress={submit}>
          提交举报
        </Button>
      }
    >
      <Card title="举报的内容">
        <AdaptorText byPeople style={styles.about}>
          <AdaptorText asWritten>{room?.nickName}</AdaptorText> · {room?.title}
        </AdaptorText>
      </Card>
      <Card title="原因">
        <Lacking words={!chosen.length && '请选取至少一个举报类型！'}>
          <Chips names={REASONS} chosen={chosen} onChoose={choose} />
        </Lacking>
      </Card>
      <Card title="补充说明" style={styles.more}>
        <Field
          aria-label="补充说明"
          placeholder="请描述您的举报信息，我们将尽快核查"
          multiline
          maxLength={MOST}
          value={cause}
          onChangeText={setCause}
          lacks={!cause.trim() && '请填写举报信息'}
        />
        <MediaView list={pictures} most={1} />
      </Card>
    </Page>
  );
}

const styles = StyleSheet.create({
  about: {fontSize: type.text, lineHeight: 23, color: colours.soft},
  more: {gap: 12},
});
