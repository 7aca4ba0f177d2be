/*
 * Draws the questions about one person without keeping any answer itself. Values come in through
 * `person`, each answer leaves through onChange, and the new value shows once the owner passes the
 * person in again. Messages come from `fault`, which is asked anew on each render.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {Rows} from '../../../ground/kit/Card.tsx';
import {Field} from '../../../ground/kit/Field.tsx';
import {pickRegion} from '../../../ground/kit/RegionSheet.ts';
import {Row} from '../../../ground/kit/Row.tsx';
import {dateParts, FormLine, pickDate, PickerField, RadioSexButton, USUAL_BIRTH} from '../../inputs/index.ts';
import {type Person, type PersonField, placeOf} from './person.ts';

type Props = {
  person: Person;
  /** The second one of a chart of two people. */
  isSecond?: boolean;
  /**
   * Gets only the fields that changed, so the owner has to merge them into the person and keep the
   * rest.
   */
  onChange(given: Partial<Person>): void;
  /** Says what is wrong with a field. */
  fault(field: PersonField): string | undefined;
  /** Only what the four pillars are cast from. */
  isBrief?: boolean;
};

/** Name, sex, time and place of a birth. */
export const PersonFields = observer(function PersonFields({
  person,
  isSecond = false,
  onChange,
  fault,
  isBrief = false,
}: Props) {
  const {name, sex, time, isLunar, city} = person;
  // Put before the labels and titles so that two blocks on one page can be told apart: 对方姓名 for
  // the second person, plain 姓名 for the first.
  const whose = isSecond ? '对方' : '';
  // A person keeps a single place name, so it stands in for both province and city when the sheet
  // opens. On the way back placeOf reduces the region to one name again: the city if it is a known
  // place, else the province.
  const pickPlace = () => pickRegion({province: city, city}, region => onChange({city: placeOf(region)}));
  return (
    <Rows>
      {!isBrief && (
        <FormLine label={`${whose}姓名`}>
          <View style={styles.name}>
            <Field
              inline
              aria-label={`${whose}姓名`}
              placeholder="可以不填"
              maxLength={20}
              value={name}
              onChangeText={text => onChange({name: text})}
            />
          </View>
        </FormLine>
      )}
      <FormLine label="性别" error={fault('sex')}>
        <RadioSexButton value={sex} onChange={value => onChange({sex: value})} />
      </FormLine>
      <FormLine error={fault('time')}>
        <PickerField
          label="出生时间"
          title={`${whose}出生时间`}
          chosen={time ? dateParts(time, isLunar) : undefined}
          onPress={() =>
            pickDate({
              title: `${whose}出生时间`,
              value: time,
              usual: USUAL_BIRTH,
              isLunar,
              // Time and calendar are passed on together, because dateParts reads the one by the
              // other when it shows the chosen date.
              onChange: (value, lunar) => onChange({time: value, isLunar: lunar}),
            })
          }
        />
      </FormLine>
      {!isBrief && <Row title="出生地" note={fault('city')} value={city || '可以不选'} onPress={pickPlace} />}
    </Rows>
  );
});

const styles = StyleSheet.create({
  name: {flex: 1, marginBottom: -1},
});
