/*
 * Collects a newcomer's profile and sends it for review. `Application` loads the earlier answer
 * and decides when `Form` appears; `Form` keeps the values in a `CheckedForm` and calls `onSent`
 * once they have gone out, which loads the status again. The two groups of chips work by index,
 * while the form stores values and names, so each group translates in both directions.
 */
import {observer} from 'mobx-react-lite';
import {type ReactNode, useState} from 'react';
import {typeData} from '../../charts/paipan/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {CheckedField} from '../../ground/kit/CheckedField.tsx';
import {CheckedForm} from '../../ground/kit/CheckedForm.ts';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {Application} from './Application.tsx';
import {PhoneRow, RegionRow, YearsRow} from './fields.tsx';

/**
 * `applyData` may be absent from the reply; `Form` then starts from `empty`.
 */
type Data = NonNullable<Reply<'applyForEnterAppAction', 'getMasterApplyInfo'>['applyData']>;

/**
 * Chip indexes count within this filtered list, not within `typeData`.
 */
const types = typeData.filter(({value}) => value > 0);
/** As stored applications write them. */
const otherSkilled = ['八字', '紫薇斗数', '梅花易数', '六壬', '奇门遁甲', '手面相', '起名择吉'];
/**
 * Gives each field a starting value, as the code below splits `otherType` and maps `type1Arr`
 * without checking for undefined.
 */
const empty: Data = {realName: '', weChat: '', local: '', jobAge: '', introduceSelf: '', type1Arr: [], otherType: ''};

/** A newcomer's words about themselves, before anybody can ask them. Once they have passed, they stand on their page. */
export const MasterApplyPage = () => (
  <Application<Data>
    title="入驻资料"
    load={() => ask('applyForEnterAppAction', 'getMasterApplyInfo')}
    passed="您的简介和擅长的类别已经显示在主页上。通过两项考核后，就能回答占问。"
    form={(data, onSent, head) => <Form data={data} onSent={onSent} head={head} />}
  />
);

const Form = observer(function Form({data, onSent, head}: {data?: Data; onSent(): void; head: ReactNode}) {
  // Stored data is laid over the blanks at the first render only. Newer data arrives by a remount,
  // when `Application` changes its key.
  const [form] = useState(() => new CheckedForm({...empty, ...data}));
  const {values} = form;
  // Stored as one string joined by commas: '八字,六壬' lights chips 0 and 3, and pressing chip 3
  // leaves '八字'. The filter is needed because splitting an empty string gives one empty name. The
  // chips show 微 where the stored name has 薇, so names are looked up in `otherSkilled` and never
  // by their label.
  const others = values.otherType.split(',').filter(Boolean);
  const submit = async () => {
    const isSent = await form.submit(written =>
      ask('applyForEnterAppAction', 'masterApply', written, {busy: true, tells: false}),
    );
    // Without a successful submission the page stays as it is, with what was written still in the
    // form.
    if (isSent) onSent();
  };
  return (
    <Page title="入驻资料" footer={<Button onPress={submit}>提交审核</Button>}>
      {head}
      <Card title="个人资料" lines>
        <CheckedField form={form} name="realName" inline label="姓名" maxLength={12} placeholder="只给审核人员看" />
        <CheckedField form={form} name="weChat" inline label="微信" maxLength={50} placeholder="选填，只给审核人员看" />
      </Card>
      <Rows>
        <PhoneRow />
        <RegionRow title="所在地区" between="-" value={values.local} onChange={local => form.set({local})} />
        <YearsRow title="从业年数" value={values.jobAge} onChange={jobAge => form.set({jobAge})} />
      </Rows>
      <Card>
        <CheckedField
          form={form}
          name="introduceSelf"
          label="简介"
          multiline
          counts
          maxLength={300}
          placeholder="学了多少年、怎么断卦，至少 10 个字"
        />
      </Card>
      <Card title="擅长的类别（最多 6 类）">
        <Chips
          names={types.map(({name}) => name)}
          chosen={values.type1Arr.map(type1 => types.findIndex(({value}) => value === type1))}
          onChoose={index => form.set({type1Arr: toggled(values.type1Arr, types[index].value)})}
        />
      </Card>
      <Card title="还会哪些">
        <Chips
          names={otherSkilled.map(name => name.replace('薇', '微'))}
          chosen={others.map(name => otherSkilled.indexOf(name))}
          onChoose={index => form.set({otherType: toggled(others, otherSkilled[index]).join(',')})}
        />
      </Card>
    </Page>
  );
});

/**
 * Returns a new array and leaves the given one untouched. A value already chosen is taken out, a
 * new one goes to the end: [1, 2] with 2 gives [1], and with 3 gives [1, 2, 3]. The order is
 * therefore that of choosing, not that of the chips.
 */
const toggled = <T,>(chosen: readonly T[], value: T) =>
  chosen.includes(value) ? chosen.filter(other => other !== value) : [...chosen, value];
