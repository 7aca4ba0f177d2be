/*
 * Collects a question, its category and a way of casting, then opens the page that casts. The
 * chosen topic is an index into lyTypeData, and the second category, the suggested questions and
 * the need for a method all follow from it. At the start button these states are merged into one
 * entity, with the category guessed from the words if no topic is chosen.
 */
import {useState} from 'react';
import {categoryOf} from '../../../../almanac/liuyao/asked/cardFor.ts';
import {typeNames} from '../../../../almanac/liuyao/typeData.ts';
import {lyTypeData, useEntryEnds} from '../../paipan/index.ts';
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
import {longestQuestion} from '../../inputs/index.ts';
import {readable} from '../../../ground/shell/I18n.ts';

/** The first one stands for a question of no category. */
const names = lyTypeData.map(({name, value}) => (value ? name : '不分类'));
/** Numbers are asked about with their number. */
const NUMBERS = 25;
/**
 * In the order of the names on the method control below, because the chosen index picks the page.
 */
const METHODS = ['page_yaoGua', 'page_numberQiuCe', 'guidedCastPage'] as const;
const QUIET = METHODS.indexOf('guidedCastPage');

/**
 * Index of the entry with this id, which may also arrive as text. A missing or unknown id makes
 * findIndex give -1, which Math.max lifts to 0, the first entry.
 */
const placeOf = (list: readonly {value: number}[], id: unknown) =>
  Math.max(
    0,
    list.findIndex(({value}) => value === Number(id)),
  );

/** Whoever has chosen no category may have written what they mean. */
function meantBy(desc: string) {
  const {type1, type2} = categoryOf({type1: 0, type2: 0, desc});
  // Guesses of NUMBERS are dropped, because the number page is opened by the chosen topic alone
  // and never by the words.
  return type1 && type1 !== NUMBERS ? {type1Id: type1, type2Id: type2, ...typeNames(type1, type2)} : NONE;
}

/**
 * The empty type2Name lets the start button read that field whichever branch made the category.
 */
const NONE = {type1Id: 0, type2Id: 0, type2Name: ''};

/** What is asked, and how it is to be cast. */
export function QiuCeGuide() {
  const {title, type1Id, type2Id, desc: given = '', isQuiet} = usePageData<'qiuCeGuide'>() ?? {};
  const [at, choose] = useState(() => placeOf(lyTypeData, type1Id));
  // An index into the values of the topic at `at`, so it means nothing for another topic and has
  // to go back to 0 when the topic changes.
  const [second, chooseSecond] = useState(() => placeOf(lyTypeData[at].values, type2Id));
  const [desc, setDesc] = useState(given);
  const [method, setMethod] = useState(isQuiet ? QUIET : 0);
  const {value, name, values, text = ''} = lyTypeData[at];
  useEntryEnds();
  // What is chosen is written into the field, for the reader to go on with.
  const questions = (ShanceQuestionList[value] ?? []).map(question => readable(question, true));
  const isNumber = value === NUMBERS;
  // A chosen topic wins over the words. With none chosen, "钥匙在哪里？" gives 13 and 1302; with 找寻失物
  // pressed, type1Id is 13 whatever the words say.
  const category = value
    ? {type1Id: value, type1Name: name, type2Id: values[second].value, type2Name: values[second].name}
    : meantBy(desc);
  // A question of blanks trims to nothing and is replaced by the name of the second category, or
  // by an empty text if there is none. The method is ignored for numbers, whose control is hidden.
  const start = () =>
    gotoCheck(
      isNumber ? 'page_numberQiuCe' : METHODS[method],
      undefined,
      qiguaEntity({...category, desc: desc.trim() || readable(category.type2Name) || '', text}),
    );
  // The setters take effect with the next render, so `questions` still holds the list of the topic
  // being left, and a sentence picked from that list is cleared.
  const chooseTopic = (index: number) => {
    if (index === at) return;
    choose(index);
    chooseSecond(0);
    // A question that somebody has written themselves stays.
    if (questions.includes(desc)) setDesc('');
  };
  return (
    <Page title={title || '求测'} footer={<Button onPress={start}>开始求测</Button>}>
      <Chips oneLine onGround names={names} chosen={at} onChoose={chooseTopic} />
      {value > 0 && (
        <Card title="想问哪方面">
          <Chips names={values.map(({name}) => name)} chosen={second} onChoose={chooseSecond} />
        </Card>
      )}
      <Card title="占问">
        <Field
          aria-label="占问"
          placeholder={questions.length ? '自己写，或从下面选一句' : '想问什么事？'}
          maxLength={longestQuestion()}
          value={desc}
          onChangeText={setDesc}
        />
      </Card>
      {questions.length > 0 && (
        <Card style={{paddingHorizontal: 0, paddingVertical: 0}}>
          {questions.map(question => (
            <Row key={question} title={question} onPress={() => setDesc(question)} right={<></>} />
          ))}
        </Card>
      )}
      {!isNumber && (
        <Card title="起卦方式">
          <Segments names={['摇铜钱', '报数字', '静心引导']} chosen={method} onChoose={setMethod} />
        </Card>
      )}
    </Page>
  );
}
