import {useState} from 'react';
import {lyTypeData} from '../../paipan/index.ts';
import {qiguaEntity} from '../QiguaEntity.ts';
import {Button} from '../../../ground/kit/Button.tsx';
import {Card} from '../../../ground/kit/Card.tsx';
import {Chips} from '../../../ground/kit/Chips.tsx';
import {Field} from '../../../ground/kit/Field.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {Row} from '../../../ground/kit/Row.tsx';
import {Segments} from '../../../ground/kit/Segments.tsx';
import {usePageData} from '../../../ground/kit/usePageData.ts';
import {gotoCheck} from '../../../ground/shell/powers.ts';
import {ShanceQuestionList} from './questions.ts';

const topics = lyTypeData.filter(({value}) => value > 0);
/** Numbers are asked about with their number. */
const NUMBERS = 25;
const METHODS = ['page_yaoGua', 'page_numberQiuCe', 'guidedCastPage'] as const;

/** What is asked, and how it is to be cast. */
export function QiuCeGuide() {
  const {title, type1Id} = usePageData<'qiuCeGuide'>() ?? {};
  const [at, choose] = useState(() =>
    Math.max(
      0,
      topics.findIndex(({value}) => value === type1Id),
    ),
  );
  const [second, chooseSecond] = useState(0);
  const [desc, setDesc] = useState('');
  const [method, setMethod] = useState(0);
  const topic = topics[at];
  const isNumber = topic.value === NUMBERS;
  const {value, name, values, text = ''} = topic;
  const start = () =>
    gotoCheck(
      isNumber ? 'page_numberQiuCe' : METHODS[method],
      undefined,
      qiguaEntity({
        type1Id: value,
        type1Name: name,
        type2Id: values[second].value,
        type2Name: values[second].name,
        desc: desc.trim() || values[second].name,
        text,
      }),
    );
  const chooseTopic = (index: number) => {
    choose(index);
    chooseSecond(0);
    setDesc('');
  };
  return (
    <Page title={title || '求测'} footer={<Button onPress={start}>开始求测</Button>}>
      <Chips oneLine names={topics.map(({name}) => name)} chosen={at} onChoose={chooseTopic} />
      <Card title="想问哪方面">
        <Chips names={values.map(({name}) => name)} chosen={second} onChoose={chooseSecond} />
      </Card>
      <Card title="占问">
        <Field
          aria-label="占问"
          placeholder="自己写，或从下面选一句"
          maxLength={30}
          value={desc}
          onChangeText={setDesc}
        />
      </Card>
      <Card style={{paddingHorizontal: 0, paddingVertical: 0}}>
        {(ShanceQuestionList[value] ?? []).map(question => (
          <Row key={question} title={question} onPress={() => setDesc(question)} right={<></>} />
        ))}
      </Card>
      {!isNumber && (
        <Card title="起卦方式">
          <Segments names={['摇铜钱', '报数字', '静心引导']} chosen={method} onChoose={setMethod} />
        </Card>
      )}
    </Page>
  );
}
