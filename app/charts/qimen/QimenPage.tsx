/*
 * Draws the form from which a qimen chart is cast: an optional question, a calendar, a time, a
 * method and what the time stands for. All entries live in one QmQiuCeVm; the controls hand their
 * choices to its methods, and as an observer the page draws itself anew from the changed fields.
 * The time stays a civil one throughout, and the calendar switch changes only how it is read. The
 * button in the footer ends the path by calling `qigua`, which asks for a login if needed, casts
 * the chart and opens the result.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {CheckMark} from '../../ground/kit/CheckMark.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {pickOption} from '../../ground/kit/pickOption.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {VerticalGradient} from '../../ground/platform/VerticalGradient';
import {readable, spellsSigns} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Drawing} from '../../ground/skins/pictures/Drawing';
import {LEAF, LUO, LUO_GRID} from '../../ground/skins/pictures/luoshu.ts';
import {showCalendarModal} from '../calendar/index.ts';
import {CalendarSwitch, dateParts, FormLine, pickDate, PickerField, QuestionField} from '../inputs/index.ts';
import {QmTimeType, QmTimeTypeNames, QmType} from '../paipan/index.ts';
import {QmQiuCeVm} from './QmQiuCeVm.ts';

/**
 * The picker finds an entry by its `value`, but the form reads the name as `METHODS[qmType]`, by
 * position. So the place of each entry must equal the number of its QmType: reordering the list or
 * putting one in between would show the wrong name.
 */
const METHODS = [
  {name: '时家转盘拆补', value: QmType.SHI_JIA},
  {name: '日家奇门', value: QmType.RI_JIA},
  {name: '月家奇门', value: QmType.YUE_JIA},
];

/**
 * Drawn as radio buttons in this order. A press stores only `value` in the vm and leaves the
 * chosen time as it is; the name beside the text comes from `QmTimeTypeNames`, so a new entry
 * needs a name there too.
 */
const TIMES = [
  {value: QmTimeType.WEN_SHI, what: '问事情的结果，用提问的时间', example: '例：现在问后天的事，就用现在'},
  {value: QmTimeType.YONG_SHI, what: '问某天办事合不合适，用那天', example: '例：8 月 8 日开业，就用那天'},
  {value: QmTimeType.MING_JU, what: '问一生的运势，用出生的时间', example: '例：问终身财运，就用生辰'},
];

/** The words that ask for the time until it is chosen. */
const MISSING: Record<number, string> = {
  [QmTimeType.YONG_SHI]: '请选择办事的那天',
  [QmTimeType.MING_JU]: '请选择出生的时间',
};

/** Asks a question by qimen. */
export const QimenPage = observer(function QimenPage() {
  // The page can be opened without any data, hence the `?? {}`. The default title steps in only
  // for undefined: an empty title that was passed would stay empty.
  const {title = '奇门排盘'} = usePageData<'qmQiuCePage'>() ?? {};
  // The initialiser runs once for each mounted page, so the entries outlive every redraw and are
  // gone when the page is closed.
  const [vm] = useState(() => new QmQiuCeVm());
  const {time, isLunar, isNow, timeType, qmType} = vm;
  // The picker opens at the time and in the calendar that the form shows now. Its answer goes to
  // `onSelectedTime`, which sets both together, so a choice made in the lunar calendar also turns
  // the form to it.
  const pickTime = () =>
    pickDate({title: '起局时间', value: time, isLunar, offersNow: true, onChange: vm.onSelectedTime});
  // Three outcomes: false once a time was chosen, undefined for WEN_SHI, which has no entry in
  // MISSING as the present moment suits it, and otherwise the words to show. With MING_JU and no
  // time chosen, the line below the time reads 请选择出生的时间 as a link to the picker; after a choice it
  // tells the time in the other calendar.
  const missing = isNow && MISSING[timeType];
  // The vm's methods are passed bare, as in `onPress={vm.qigua}`, which works because the vm binds
  // them itself (`autoBind`). A day picked in the almanac keeps the calendar that the form is in,
  // while 现在 appears only after a choice and also returns the form to the civil calendar.
  return (
    <Page title={title} footer={<Button onPress={vm.qigua}>奇门起局</Button>}>
      <Leaf />
      <Card lines>
        <QuestionField inline placeholder="想问什么事？可以不写" value={vm.desc} onChangeText={vm.onChangeDesc} />
      </Card>
      <Rows>
        <FormLine label="历法">
          <CalendarSwitch isLunar={isLunar} onChange={vm.readIn} />
        </FormLine>
        <FormLine>
          <PickerField label="时间" title="起局时间" chosen={dateParts(time, isLunar)} onPress={pickTime} />
        </FormLine>
        <View style={styles.also}>
          <View style={styles.other}>
            {missing ? (
              <Link onPress={pickTime}>{missing}</Link>
            ) : (
              <AdaptorText style={styles.moment}>{vm.otherCalendar}</AdaptorText>
            )}
          </View>
          {!isNow && <Link onPress={vm.reset}>现在</Link>}
          <Link onPress={() => void showCalendarModal({date: time, onPick: date => vm.onSelectedTime(date, isLunar)})}>
            万年历
          </Link>
        </View>
        <FormLine>
          <PickerField
            label="方式"
            title="起局方式"
            chosen={[METHODS[qmType].name]}
            onPress={() => pickOption({title: '起局方式', data: METHODS, value: qmType, onChange: vm.updateQmType})}
          />
        </FormLine>
      </Rows>
      <Card title="怎样确定起局时间？">
        <View role="radiogroup" aria-label={readable('怎样确定起局时间？', true)}>
          {TIMES.map(({value, what, example}) => (
            <Press
              key={value}
              role="radio"
              aria-checked={value === timeType}
              style={styles.choice}
              onPress={() => vm.onSelectedTimeType(value)}
            >
              <AdaptorText style={styles.name}>{QmTimeTypeNames[value]}</AdaptorText>
              <View style={styles.texts}>
                <AdaptorText style={styles.what}>{what}</AdaptorText>
                <AdaptorText style={styles.example}>{example}</AdaptorText>
              </View>
              <CheckMark checked={value === timeType} />
            </Press>
          ))}
        </View>
      </Card>
    </Page>
  );
});

/** As old prints begin: a name, and the numbers from which the palaces come. */
const Leaf = () => (
  <VerticalGradient stops={LEAF.ground} style={styles.leaf}>
    <View style={styles.texts}>
      <AdaptorText role="heading" style={[styles.craft, !spellsSigns() && styles.spaced]}>
        奇门遁甲
      </AdaptorText>
      <AdaptorText style={styles.motto}>效仿天地自然变化</AdaptorText>
      <AdaptorText style={styles.motto}>揭示事物运动规律</AdaptorText>
    </View>
    <View aria-hidden>
      <Drawing shapes={LUO} grid={LUO_GRID} color={LEAF.ink} size={92} width={98} />
    </View>
  </VerticalGradient>
);

/**
 * `children` is one string, since it goes straight into a text element. Being a const, it may
 * stand below the page that uses it: nothing is drawn before the whole module has run.
 */
const Link = ({onPress, children}: {onPress(): void; children: string}) => (
  <Press onPress={onPress}>
    <AdaptorText style={[styles.link, {color: colours.accentStrong}]}>{children}</AdaptorText>
  </Press>
);

/**
 * `texts` serves both the leaf and the radio rows, so a change to it moves both. `other` takes the
 * free width and so pushes the links to the end of the row, while its `flex-start` keeps the link
 * inside it from stretching across that width.
 */
const styles = StyleSheet.create({
  leaf: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    margin: space.margin,
    marginBottom: 0,
    borderRadius: space.radius,
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
  craft: {fontSize: type.greeting, lineHeight: 36, fontWeight: '600', color: LEAF.ink},
  spaced: {letterSpacing: 3},
  motto: {fontSize: type.text, lineHeight: 22, color: LEAF.ink},
  also: {flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: space.padding},
  other: {flex: 1, alignItems: 'flex-start'},
  moment: {fontSize: type.side, color: colours.soft},
  link: {fontSize: type.text},
  choice: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10},
  name: {alignSelf: 'flex-start', fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  texts: {flex: 1},
  what: {fontSize: type.body, lineHeight: 24, color: colours.ink},
  example: {fontSize: type.side, lineHeight: 20, color: colours.faint},
});
