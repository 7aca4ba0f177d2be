/*
 * Shows the form for one question and leaves its rules to `AskForm`. The page data picks the kind;
 * the page builds the form from it once and draws the fields which that kind needs. What the user
 * enters goes back through `change` or `setPhone`, and as an observer the page redraws when the
 * form's state changes. The button calls `ask`, which either fills `faults` for the fields to show
 * or goes on to the chart.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {type DateInput, FormLine, pickDate, PickerField, RadioSexButton, USUAL_BIRTH} from '../inputs/index.ts';
import {useEntryEnds} from '../paipan/index.ts';
import {AskForm, today} from './AskForm.ts';
import {DAY, LIFE, PHONE, YEAR} from './kinds.ts';

/**
 * Limits only what is typed. A `subject` that stands in for an empty question isn't cut.
 */
const MOST = 20;

const text = (key: string) => t(`bus.asking.${key}`);

/** People ask here about a phone number, a day, a year or a whole life. */
export const ShancePage = observer(function ShancePage() {
  // Opened without page data, the page asks about a whole life. What is taken out by name here,
  // apart from `type1Id`, doesn't reach the form.
  const {type1Id = LIFE, title = text('title'), buttonText, reminder, ...asking} = usePageData<'page_shanchePage'>();
  // The initializer runs on the first render alone, so redrawing keeps what was entered. Page data
  // that changes later doesn't reach this form.
  const [form] = useState(() => new AskForm({...asking, type1Id}));
  useEntryEnds();
  // `change` can be taken off the form only because `AskForm` binds its actions to itself.
  const {kind, given, faults, change} = form;
  // A phone question adds the number, a day question a date from today on, and a life question a
  // date up to today. A year adds nothing: it has just the question and the sex, and its button
  // speaks of tossing.
  return (
    <Page
      title={title}
      name={`${title}求测页`}
      footer={
        <Button busy={form.isCasting} onPress={form.ask}>
          {buttonText || text(kind === YEAR ? 'toss' : 'start')}
        </Button>
      }
    >
      <View style={styles.head}>
        {(reminder?.length ? reminder : [{value: text('reminder')}]).map(({value}) => (
          <AdaptorText key={value} style={styles.reminder}>
            {value}
          </AdaptorText>
        ))}
      </View>
      <Card style={styles.question}>
        {kind === PHONE && (
          <Field
            label={text('phone')}
            placeholder={text('phoneHint')}
            inputMode="numeric"
            value={given.phone}
            onChangeText={form.setPhone}
            error={faults.phone}
          />
        )}
        <Field
          label={text('question')}
          placeholder={asking.subject || '想问什么事？'}
          maxLength={MOST}
          value={given.question}
          onChangeText={question => change({question})}
        />
      </Card>
      <Rows>
        {kind === DAY && (
          <FormLine error={faults.date}>
            <Day title={text('day')} value={given.date} minDate={today()} onChange={date => change({date})} />
          </FormLine>
        )}
        {kind === LIFE && (
          <FormLine error={faults.date}>
            <Day title={text('birth')} value={given.date} maxDate={today()} onChange={date => change({date})} />
          </FormLine>
        )}
        <FormLine label={text('sex')} error={faults.sex}>
          <RadioSexButton value={given.sex} onChange={sex => change({sex})} />
        </FormLine>
      </Rows>
    </Page>
  );
});

type DayProps = Pick<DateInput, 'title' | 'value' | 'minDate' | 'maxDate' | 'onChange'>;

/**
 * An empty date must become `undefined` here, for `['']` would count as a choice made.
 */
const Day = (day: DayProps) => (
  <PickerField
    title={day.title}
    label={day.title}
    chosen={day.value ? [day.value] : undefined}
    onPress={() => pickDate({...day, isHiddenHour: true, usual: USUAL_BIRTH})}
  />
);

const styles = StyleSheet.create({
  head: {gap: 4, paddingTop: space.margin, paddingHorizontal: space.margin + 4},
  reminder: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  question: {gap: 14},
});
