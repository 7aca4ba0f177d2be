/*
 * Collects what a report needs and starts it. The page loads the prices and the user's free
 * readings, boils them down to one price for the chosen kind, and gives that to the inner form.
 * There a FortuneForm holds the entries: the fields write into it, and the footer button calls its
 * get, which checks, asks, takes payment where needed and leads to the report.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {PersonFields} from '../../charts/births/person/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {FortuneForm, type FortuneKind} from './FortuneForm.ts';
import {kinds} from './kinds.ts';

/** Asks whose birth a report is to be read from, and what it is to be about. */
export function FortuneFormPage() {
  // Without page data the kind is 'birthday', which has no label or pattern and so needs nothing
  // but a person.
  const {kind = 'birthday'} = usePageData<'fortuneFormPage'>();
  // A truthy surplus for the kind makes the price 0, whatever prices holds for it; 0 also picks
  // the free wording on the button.
  return (
    <LoadedPage title={kinds[kind].title} load={() => ask('vipAction', 'getReportSurplus')}>
      {({prices, ...surplus}) => <Form kind={kind} price={surplus[kind] ? 0 : prices[kind]} />}
    </LoadedPage>
  );
}

/**
 * The observer redraws this when about or problem changes in the form; without it typed text would
 * not show.
 */
const Form = observer(function Form({kind, price}: {kind: FortuneKind; price: number}) {
  // Made once and kept across redraws, so entries survive. Its methods are bound, which is why
  // they can be passed as bare props.
  const [form] = useState(() => new FortuneForm(kind));
  const {title, label} = kinds[kind];
  const [now] = useState(() => new Date().getFullYear());
  // Strings, because indexOf compares strictly with form.about. In 2030 these are '2030', '2031'
  // and '2032', and the form starts on '2030', so the first is chosen.
  const years = [now, now + 1, now + 2].map(String);
  const act = price ? `开始测算 · ${coinText(price)}` : '开始测算 · 会员免费';
  return (
    <Page title={title} footer={<Button onPress={() => form.get(price)}>{act}</Button>}>
      {kind === 'year' && (
        <View style={styles.years}>
          <Segments names={years} chosen={years.indexOf(form.about)} onChoose={at => form.write(years[at])} />
        </View>
      )}
      {label !== undefined && (
        <Card>
          <Field
            label={label}
            placeholder={`要测的${label}`}
            maxLength={kind === 'phone' ? 11 : 4}
            inputMode={kind === 'phone' ? 'tel' : 'text'}
            value={form.about}
            onChangeText={form.write}
            error={form.problem}
          />
        </Card>
      )}
      <SectionHead onGround title={label ? '用它的人' : '谁的生辰'} note="按四柱来看，时辰越准越好" />
      <PersonFields isBrief person={form.person} onChange={form.change} fault={form.fault} />
    </Page>
  );
});

const styles = StyleSheet.create({
  years: {alignItems: 'center', paddingTop: 12},
});
