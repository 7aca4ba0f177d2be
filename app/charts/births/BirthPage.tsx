import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {pickRegion} from '../../ground/kit/RegionSheet.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {dateParts, pickDate, PickerField, RadioSexButton} from '../casting/inputs/index.ts';
import {PaiPanTypeId} from '../paipan/index.ts';
import {BirthForm, type Person, placeOf} from './BirthForm.ts';

/** Where the wheels stand at first: nobody who asks was born today. */
const USUAL = '1990-01-01 12:00';

const TYPES: number[] = [PaiPanTypeId.bz, PaiPanTypeId.zw];

/** Where charts of a birth are drawn up: four pillars, or the twelve palaces. */
export const BirthPage = observer(function BirthPage() {
  const {paiPanTypeId} = usePageData<'birthPage'>() ?? {};
  const [form] = useState(() => new BirthForm(paiPanTypeId));
  const isBazi = form.type === PaiPanTypeId.bz;
  return (
    <Page title={isBazi ? '八字排盘' : '紫微排盘'} footer={<Button onPress={form.cast}>开始排盘</Button>}>
      <View style={styles.types}>
        <Segments
          names={['四柱八字', '紫微斗数']}
          chosen={TYPES.indexOf(form.type)}
          onChoose={index => form.setType(TYPES[index])}
        />
      </View>
      {form.people.map((person, index) => (
        <PersonFields key={index} form={form} person={person} isSecond={index > 0} />
      ))}
      <Rows>
        <Row title="真太阳时" note="按出生地的经度换算" on={form.isUseSunTime} onToggle={form.useSunTime} />
        {form.isAroundMidnight && (
          <Row title="晚子时算当天" note="关掉时，23 点起算第二天" on={form.isyeziShi} onToggle={form.useLateZi} />
        )}
        {isBazi && <Row title="合盘" note="两个人的八字放在一起看" on={!!form.other} onToggle={form.withOther} />}
      </Rows>
      <Card>
        <Field
          label="占问"
          placeholder="想问什么事？可以不写"
          maxLength={30}
          value={form.question}
          onChangeText={form.setQuestion}
        />
      </Card>
    </Page>
  );
});

type PersonProps = {form: BirthForm; person: Person; isSecond: boolean};

const PersonFields = observer(function PersonFields({form, person, isSecond}: PersonProps) {
  const {name, sex, time, isLunar, city} = person;
  const whose = isSecond ? '对方' : '';
  const pickPlace = () => pickRegion({province: city, city}, region => form.change(person, {city: placeOf(region)}));
  return (
    <Rows>
      <Line label={`${whose}姓名`}>
        <View style={styles.name}>
          <Field
            inline
            aria-label={`${whose}姓名`}
            placeholder="可以不填"
            maxLength={20}
            value={name}
            onChangeText={text => form.change(person, {name: text})}
          />
        </View>
      </Line>
      <Line label="性别" error={form.fault(person, 'sex')}>
        <RadioSexButton value={sex} onChange={value => form.change(person, {sex: value})} />
      </Line>
      <Line label="出生时间" error={form.fault(person, 'time')}>
        <PickerField
          title={`${whose}出生时间`}
          chosen={time ? dateParts(time, isLunar) : undefined}
          style={styles.date}
          textStyle={styles.value}
          onPress={() =>
            pickDate({
              title: `${whose}出生时间`,
              value: time || USUAL,
              isLunar,
              onChange: (value, lunar) => form.change(person, {time: value, isLunar: lunar}),
            })
          }
        />
      </Line>
      <Row title="出生地" note={form.fault(person, 'city')} value={city || '可以不选'} onPress={pickPlace} />
    </Rows>
  );
});

type LineProps = {label: string; error?: string; children: React.ReactNode};

const Line = ({label, error, children}: LineProps) => (
  <View style={styles.line}>
    <View style={styles.row}>
      <AdaptorText style={styles.label}>{label}</AdaptorText>
      {children}
    </View>
    {!!error && (
      <AdaptorText role="alert" style={styles.error}>
        {error}
      </AdaptorText>
    )}
  </View>
);

const styles = StyleSheet.create({
  types: {alignItems: 'center', paddingTop: space.margin},
  line: {paddingHorizontal: space.padding},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12, minHeight: space.row},
  label: {fontSize: type.body, color: colours.ink},
  name: {flex: 1, marginBottom: -1},
  date: {flexGrow: 0},
  value: {textAlign: 'right'},
  error: {marginTop: -6, marginBottom: 10, fontSize: type.side, color: colours.red, textAlign: 'right'},
});
