/*
 * Lets somebody apply to be a researcher, or change what they sent before. `Application` is given
 * the loading, the texts and a function that builds the form, and hands that function the stored
 * data, a node for the top of the page and `onSent`. The form keeps its values in one
 * `CheckedForm`: the checked fields bind to it by name, while the segments, rows and chips read
 * `values` and write back through `form.set`. Submitting passes the written values to
 * `saveResearcher`, and `onSent` runs only after a truthy result.
 */
import {observer} from 'mobx-react-lite';
import {type ReactNode, useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {CheckBox} from '../../ground/kit/CheckBox.tsx';
import {CheckedField} from '../../ground/kit/CheckedField.tsx';
import {CheckedForm} from '../../ground/kit/CheckedForm.ts';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {addSettings} from '../../ground/shell/Config.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {Application} from './Application.tsx';
import {PhoneRow, RegionRow, YearsRow} from './fields.tsx';

type Data = NonNullable<Reply<'researcher', 'getResearcher'>['applyData']>;

/**
 * Serves twice: the title labels the row at the foot of the form, and the whole object goes to
 * `leadTo` as the data of the page it opens.
 */
const RULES = {
  qId: addSettings({page: {usualPage: {platformRuleTopicId: 5}}}).page.usualPage.platformRuleTopicId,
  title: '平台规则',
};

const genders = ['男', '女'];
const fields = ['六爻', '八字', '看相', '紫微', '六壬'];
const types = ['综合运', '事业·财运', '婚姻·感情', '备孕·宝宝', '号码·姓名'];
/**
 * Spread beneath the loaded data, so a key the reply leaves out still has a text to edit. The keys
 * are those of the contract, `adeptFiels` included, and must be spelt as they are there.
 */
const empty: Data = {
  name: '',
  gender: '男',
  IDNum: '',
  ylYear: '',
  address: '',
  adeptFiels: '',
  adeptType: '',
};

/** For those who want to work on the craft with the platform. */
export const ResearcherPage = () => (
  <Application<Data>
    title="研究员申请"
    load={() => ask('researcher', 'getResearcher')}
    passed="您已经是平台的研究员。资料有变化时，请及时修改。"
    form={(data, onSent, head) => <Form data={data} onSent={onSent} head={head} />}
  />
);

const Form = observer(function Form({data, onSent, head}: {data?: Data; onSent(): void; head: ReactNode}) {
  // Built once, when the form mounts: a later change of `data` doesn't overwrite what has been
  // typed.
  const [form] = useState(() => new CheckedForm({...empty, ...data}));
  // Kept beside the form and so not sent with it. It starts unticked even when stored data fill
  // the rest.
  const [hasAgreed, agree] = useState(false);
  const {values} = form;
  const submit = async () => {
    const isSent = await form.submit(written =>
      ask('researcher', 'saveResearcher', written, {busy: true, tells: false}),
    );
    // Otherwise the applicant stays on the page with what they wrote.
    if (isSent) onSent();
  };
  return (
    <Page
      title="研究员申请"
      footer={
        <Button sends onPress={submit}>
          提交申请
        </Button>
      }
    >
      {head}
      <Card lines>
        <CheckedField form={form} name="name" inline label="姓名" maxLength={20} placeholder="与身份证一致" />
        <CheckedField
          form={form}
          name="IDNum"
          inline
          label="身份证号"
          maxLength={18}
          autoCapitalize="characters"
          placeholder="只给审核人员看"
        />
      </Card>
      <Rows>
        <Row
          title="性别"
          right={
            <Segments
              names={genders}
              chosen={genders.indexOf(values.gender)}
              onChoose={index => form.set({gender: genders[index]})}
            />
          }
        />
        <PhoneRow />
        <YearsRow title="学易年数" value={values.ylYear} onChange={ylYear => form.set({ylYear})} />
        <RegionRow title="常驻地区" between=" " value={values.address} onChange={address => form.set({address})} />
      </Rows>
      <Choices
        title="擅长的术数"
        names={fields}
        value={values.adeptFiels}
        onChange={adeptFiels => form.set({adeptFiels})}
      />
      <Choices
        title="擅长的问题"
        names={types}
        value={values.adeptType}
        onChange={adeptType => form.set({adeptType})}
      />
      <Card>
        <CheckBox
          isChecked={hasAgreed}
          onClick={() => agree(!hasAgreed)}
          lacks={!hasAgreed && '请先勾选同意'}
          rightText="以上资料属实，愿意遵守平台规则，不以研究员的名义在平台外收费"
        />
      </Card>
      <Rows>
        <Row title={RULES.title} onPress={() => leadTo('usualQuestionDetail', RULES)} />
      </Rows>
    </Page>
  );
});

type ChoicesProps = {title: string; names: readonly string[]; value: string; onChange(value: string): void};

/** Known words and one of one's own, in one text with commas between them. */
function Choices({title, names, value, onChange}: ChoicesProps) {
  // An empty text splits into one empty name, which the filter drops. For '六爻,梅花' this gives two
  // names: '六爻' is known and becomes a chip, '梅花' is not and goes to the field.
  const chosen = value.split(',').filter(Boolean);
  // Joined with the full-width comma, which the split above doesn't cut at, so several words of
  // one's own come back from the field as a single entry.
  const own = chosen.filter(name => !names.includes(name)).join('，');
  const known = chosen.filter(name => names.includes(name));
  // The own words stay last. With '六爻,梅花', pressing 八字 gives '六爻,八字,梅花', and pressing 六爻 gives
  // '梅花'. Without own words the text ends in a comma, which the filter above passes over at the
  // next reading.
  const toggle = (name: string) =>
    onChange([...(known.includes(name) ? known.filter(other => other !== name) : [...known, name]), own].join(','));
  return (
    <Card title={title} lines>
      <Chips names={names} chosen={known.map(name => names.indexOf(name))} onChoose={index => toggle(names[index])} />
      <Field
        inline
        label="其他"
        value={own}
        // A comma would make two of it.
        onChangeText={text => onChange([...known, text.replaceAll(',', '，')].join(','))}
        maxLength={40}
        placeholder="选填"
      />
    </Card>
  );
}
