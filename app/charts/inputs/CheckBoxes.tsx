/*
 * Draws a wrapping row of boxes whose ticks belong to the owner: a press only proposes a new array
 * through `onChange`.
 */
import {StyleSheet, View} from 'react-native';
import {CheckBox} from '../../ground/kit/CheckBox.tsx';
import {Log} from '../../ground/shell/Log.ts';
import {Config} from './Config.ts';

type Id = number | string;

type Props = {
  data: readonly {selectId: Id; name: string}[];
  /** Those that are ticked, in the order in which they were. */
  value: readonly Id[];
  onChange(value: Id[]): void;
  columnNum?: number;
  maxSelectNum?: number;
  /** The words for one tick too many. */
  maxPlaceholder?: string;
};

/** Ticks any of a few things. */
export function CheckBoxes({data, value, onChange, columnNum = Config.checkBox.columnNum, ...limit}: Props) {
  // Without a limit of its own, everything in `data` may be ticked.
  const {maxSelectNum = data.length, maxPlaceholder} = limit;
  const press = (id: Id) => {
    // Unticking comes first, so it works at the limit too. With a limit of 2 and [a, b] ticked,
    // pressing a gives [b], while pressing c only shows the warning and leaves the value as it
    // was.
    if (value.includes(id)) onChange(value.filter(other => other !== id));
    else if (value.length < maxSelectNum) onChange([...value, id]);
    else Log.warn(maxPlaceholder);
  };
  return (
    <View style={styles.boxes}>
      {data.map(({selectId, name}) => (
        <CheckBox
          key={selectId}
          rightText={name}
          isChecked={value.includes(selectId)}
          style={{width: `${100 / columnNum}%`}}
          onClick={() => press(selectId)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({boxes: {flexDirection: 'row', flexWrap: 'wrap'}});
