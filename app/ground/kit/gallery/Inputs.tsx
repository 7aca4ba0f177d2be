/*
 * Lets text fields, choosers and a stepper be used with live state. Every value is kept here and
 * goes down as a prop, together with a callback that changes it. The choosers deal in positions
 * within their names, not in the names themselves: one number where a single choice is held, an
 * array where there may be several.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {Card} from '../Card.tsx';
import {CheckBox} from '../CheckBox.tsx';
import {Chips} from '../Chips.tsx';
import {Field} from '../Field.tsx';
import {SearchField} from '../SearchField.tsx';
import {Segments} from '../Segments.tsx';
import {Stepper} from '../Stepper.tsx';
import {topics} from './samples.ts';

export function Inputs() {
  const [phone, setPhone] = useState('138 0000 5678');
  const [code, setCode] = useState('4829');
  // The limit of 200 characters is left to the field's `maxLength`; this setter would take any
  // length.
  const [text, setText] = useState('');
  const [words, setWords] = useState('');
  const [topic, setTopic] = useState(0);
  // Positions among the first five topics, in order of pressing. From [1, 3], a press on 3 filters
  // it out and leaves [1], and a press on 0 then gives [1, 0]. Each press builds a new array,
  // since React can skip the render when it is handed the same one.
  const [several, setSeveral] = useState<readonly number[]>([1, 3]);
  const [calendar, setCalendar] = useState(0);
  // The upper bound of 5 is given to the stepper and isn't checked here.
  const [count, setCount] = useState(1);
  const [checked, setChecked] = useState(true);
  return (
    <>
      <Card style={{gap: 16}}>
        <Field label="手机号" value={phone} onChangeText={setPhone} inputMode="tel" />
        <Field value={code} onChangeText={setCode} placeholder="验证码" error="验证码不正确，还可再试 4 次" />
        <Field
          label="补充说明"
          value={text}
          onChangeText={setText}
          placeholder="说说事情的来龙去脉"
          multiline
          maxLength={200}
          counts
        />
        <SearchField sunk value={words} onChangeText={setWords} placeholder="搜索占问或卦名" />
      </Card>
      <Card style={{gap: 16, alignItems: 'flex-start'}}>
        <Segments names={['公历', '农历']} chosen={calendar} onChoose={setCalendar} />
        <Chips names={topics} chosen={topic} onChoose={setTopic} />
        <Chips
          names={topics.slice(0, 5)}
          chosen={several}
          onChoose={index =>
            setSeveral(several.includes(index) ? several.filter(other => other !== index) : [...several, index])
          }
        />
        <View style={{flexDirection: 'row', alignItems: 'center', gap: 24}}>
          <Stepper value={count} onChange={setCount} most={5} />
          <CheckBox isChecked={checked} rightText="匿名提问" onClick={() => setChecked(!checked)} />
        </View>
      </Card>
    </>
  );
}
