/*
 * Shows the form for a picture question and leads on to its chart. The category in the page data
 * picks the texts of the kind and creates one PictureForm, which holds all input; the page and its
 * two sub-forms observe it and write through its setters. A floor plan gets the rows about the
 * house, every other kind those about a person or pet. Pressing the button casts the form: without
 * a chart the page stays and shows the faults, with one it is replaced by the result.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {pickOption} from '../../ground/kit/pickOption.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Fault} from '../../ground/kit/Lacking.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {MediaView} from '../../ground/media/index.ts';
import {getNavigation, type Page as Host} from '../../ground/shell/navigation.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {FormLine, pickDate, QuestionField} from '../inputs/index.ts';
import {useEntryEnds} from '../paipan/index.ts';
import {DIRECTIONS, kindOf} from './kinds.ts';
import {PictureForm} from './PictureForm.ts';

/**
 * An upper limit for MediaView alone: the form itself only demands that there is at least one
 * picture.
 */
const MOST = 4;

/** People ask here about a palm, a face, a pet or a floor plan. */
export const XSQiGua = observer(function XSQiGua(that: Host) {
  // Without page data, or without a category in it, the page asks about a palm.
  const {title, type2Id = 20001} = getNavigation().getPageData<{title?: string; type2Id?: number}>(that) ?? {};
  // The initialiser runs on the first render only, so input outlives later renders. A category
  // that changed afterwards would not reach this form.
  const [form] = useState(() => new PictureForm(type2Id));
  const kind = kindOf(type2Id);
  const {faults, isCast} = form;
  // Once the form is cast, leaving no longer clears the entry and advert, since replacing this
  // page by its chart also unmounts it.
  useEntryEnds(isCast);
  const cast = async () => {
    const chart = await form.cast();
    if (!chart) return;
    // The chart takes this page's place before releasePage is asked for, so the chart lies beneath
    // whatever opens next. The second call is not awaited, as nothing here depends on its outcome.
    getNavigation().replacePage('publicResultPage', chart, that);
    // Only masters read pictures. A user who asks none of them finds the chart below.
    void gotoCheck('releasePage', undefined, {paipanId: chart.pid});
  };
  return (
    <Page title={title || kind.title} footer={<Button onPress={cast}>提交照片</Button>}>
      <Card title="照片">
        <View style={styles.guide}>
          <View style={styles.frame}>
            <Sign icon={kind.sample} size={52} weight={1.4} color={colours.soft} />
          </View>
          <View style={styles.tips}>
            {kind.tips.map(tip => (
              <AdaptorText key={tip} style={styles.tip}>
                {tip}
              </AdaptorText>
            ))}
          </View>
        </View>
        <MediaView list={form.pictures} most={MOST} label="添加照片" />
        <Fault>{faults.pictures}</Fault>
      </Card>
      <Card>
        <QuestionField value={form.desc} onChangeText={form.setDesc} error={faults.desc} />
      </Card>
      {form.isHuXing ? <House form={form} /> : <Somebody form={form} sexes={kind.sexes} />}
      <Card title="大师看什么">
        <AdaptorText style={styles.reads}>{kind.reads}</AdaptorText>
      </Card>
    </Page>
  );
});

/**
 * Neither row is required, and the faults have no entry for them. An untouched row shows 不清楚 but
 * sends an empty text, whereas picking 不清楚 from the directions sends those words.
 */
const House = observer(function House({form}: {form: PictureForm}) {
  const pickDirection = () =>
    pickOption({title: '房子的朝向', data: DIRECTIONS, value: form.direction, onChange: form.setDirection});
  const pickYear = () =>
    pickDate({
      title: '建成时间',
      value: form.completeTime,
      usual: '2010-01-01',
      isHiddenHour: true,
      onChange: form.setCompleteTime,
    });
  return (
    <Rows>
      <Row title="朝向" value={form.direction || '不清楚'} onPress={pickDirection} />
      <Row title="建成时间" value={form.completeTime || '不清楚'} onPress={pickYear} />
    </Rows>
  );
});

/**
 * The labels come from the kind, so a pet is asked for 公 or 母, yet the stored numbers stay the
 * same: the first segment sets 1, the second 2. Read back, 2 gives index 1, and any other number
 * gives -1, which marks no segment.
 */
const Somebody = observer(function Somebody({form, sexes}: {form: PictureForm; sexes: readonly string[]}) {
  const {sex, age, faults} = form;
  return (
    <Rows>
      <FormLine label="性别" error={faults.sex}>
        <Segments names={sexes} chosen={[1, 2].indexOf(sex)} onChoose={index => form.setSex(index + 1)} />
      </FormLine>
      <View style={styles.last}>
        <Field
          inline
          label="年龄"
          inputMode="numeric"
          placeholder="周岁"
          value={age}
          onChangeText={form.setAge}
          error={faults.age}
        />
      </View>
    </Rows>
  );
});

const styles = StyleSheet.create({
  guide: {flexDirection: 'row', alignItems: 'center', gap: 14, marginBottom: 14},
  // As high as a photo, and filled by what is to be seen.
  frame: {
    width: 72,
    height: 92,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: colours.outline,
  },
  tips: {flex: 1, gap: 6},
  reads: {fontSize: type.text, lineHeight: 23, color: colours.soft},
  tip: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  // Hides the last field's own line beyond the edge of the card.
  last: {marginHorizontal: space.padding, marginBottom: -1},
});
