import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {ask} from '../../ground/network/ask.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import type {Pages} from '../../ground/shell/pages.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';

const REASONS = ['广告引流', '骚扰辱骂', '虚假诈骗', '色情低俗', '抄袭搬运', '泄露隐私', '违法违规', '其它'];
const MOST = 300;

type Given = {accusationType: string; accusationCause: string};

/** Reports a person, or what somebody has written. */
export function AccusationPage() {
  const {content = '', paipanId = 0, replyId = 0, replyType = 0, beReportedUser} = usePageData<'accusation'>();
  const beReportedId = Number(beReportedUser?.id ?? 0);
  const about = {content: content.slice(0, 2000), paipanId, replyId, replyType, beReportedId};
  const send = (given: Given) => ask('accusationDovaroZevAction', 'putReport', {...given, ...about}, {busy: true});
  return <Report title="举报" about={content} send={send} />;
}

/** Reports a published chart. */
export function AccusationPaipan() {
  const {paipan = {id: 0}} = usePageData<'accusationPaipan'>() as Partial<Pages['accusationPaipan']>;
  const send = (given: Given) =>
    ask('accusationDovaroZevAction', 'putAccusation', {...given, paipanId: paipan.id}, {busy: true});
  const owner = paipan.user?.name ? `${paipan.user.name}的占问：` : '占问：';
  return <Report title="举报此盘" about={owner + (paipan.desc || '没有写占问')} send={send} />;
}

type Props = {title: string; about: string; send(given: Given): Promise<unknown>};

function Report({title, about, send}: Props) {
  /** The reasons in the order in which they were chosen. */
  const [chosen, setChosen] = useState<number[]>([]);
  const [cause, setCause] = useState('');
  const choose = (index: number) =>
    setChosen(chosen.includes(index) ? chosen.filter(other => other !== index) : [...chosen, index]);
  const report = async () => {
    await send({accusationType: chosen.map(index => REASONS[index]).join(','), accusationCause: cause});
    Toast.show('已收到举报，处理后会告诉您');
    router.goBack();
  };
  return (
    <Page
      title={title}
      footer={
        <Button sends onPress={report}>
          提交举报
        </Button>
      }
    >
      <Card title="举报的内容">
        <AdaptorText numberOfLines={4} style={styles.about}>
          {about}
        </AdaptorText>
      </Card>
      <Card title="原因">
        <Lacking words={!chosen.length && !cause.trim() && '请选择原因，或写下来'}>
          <Chips names={REASONS} chosen={chosen} onChoose={choose} />
        </Lacking>
      </Card>
      <Card title="补充说明">
        <Field
          aria-label="补充说明"
          placeholder="哪里不妥，写得越清楚处理得越快"
          multiline
          maxLength={MOST}
          value={cause}
          onChangeText={setCause}
        />
      </Card>
    </Page>
  );
}

const styles = StyleSheet.create({about: {fontSize: type.text, lineHeight: 23, color: colours.soft}});
