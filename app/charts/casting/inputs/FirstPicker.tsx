import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {useEffect, useEffectEvent, useState} from 'react';
import {type StyleProp, StyleSheet, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {colours, type} from '../../../ground/skins/look.ts';
import {openSheet} from './openSheet.ts';

type Value = number | string;
type Entry = {name: string; value?: Value} | string;

type Props = {
  dataSource: readonly Entry[];
  /** Without one the picker keeps its choice itself. */
  pickerValue?: Value;
  /** Hears of every choice, and of the one that the picker begins with. */
  fristCallbackValue(value: Value, position: number): void;
  title?: string;
  style?: StyleProp<ViewStyle>;
};

const LINES = 10;
const nameOf = (entry: Entry) => (typeof entry === 'string' ? entry : entry.name);
const valueOf = (entry: Entry) => (typeof entry === 'string' ? entry : (entry.value ?? entry.name));

/** One choice out of a list. */
export function FirstPicker({dataSource, pickerValue, fristCallbackValue, title, style}: Props) {
  const [own, setOwn] = useState(() => pickerValue ?? valueOf(dataSource[0]));
  const given = pickerValue !== undefined && pickerValue !== '';
  const value = given ? pickerValue : own;
  const position = dataSource.findIndex(entry => valueOf(entry) === value || nameOf(entry) === value);

  const report = useEffectEvent(() => {
    if (position >= 0) fristCallbackValue(value, position);
  });
  useEffect(() => void report(), [value]);

  const open = () =>
    openSheet(async () => {
      const {BottomListPicker} = await import('../../../ground/kit/BottomListPicker.tsx');
      BottomListPicker.show({
        title,
        data: dataSource.map(entry => ({text: nameOf(entry)})),
        activeIndex: position,
        numberOfLines: Math.min(LINES, dataSource.length),
        onPicker(_, index) {
          const chosen = valueOf(dataSource[index]);
          if (given) fristCallbackValue(chosen, index);
          else setOwn(chosen);
        },
      });
    });
  return (
    <Press style={[styles.field, style]} onPress={open}>
      <AdaptorText numberOfLines={1} style={styles.text}>
        {position >= 0 ? nameOf(dataSource[position]) : ''}
      </AdaptorText>
      <Sign icon={ChevronRight} size={18} color="#C4C8CE" />
    </Press>
  );
}

const styles = StyleSheet.create({
  field: {flexDirection: 'row', alignItems: 'center'},
  text: {flex: 1, fontSize: type.text, color: colours.ink},
});
