/*
 * Shows the chosen pair as one text, or a placeholder, and opens a wheel with two columns on a
 * press. The parent owns the choice: values come in as a pair, are turned into positions for the
 * wheel, and go back as names and values once confirmed.
 */
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {WheelSheet} from '../../kit/pickers/WheelSheet.tsx';
import {Press} from '../../kit/Press.tsx';
import {colours, type} from '../../skins/look.ts';

type Entry = {name: string; value: number};
type Tree = readonly (Entry & {values: readonly Entry[]})[];

type Props = {
  /**
   * Needs at least one entry, because the second column is read from the entry at the starting
   * place.
   */
  pickerData: Tree;
  /** Names the two columns. */
  pickerTitle: readonly string[];
  separate?: string;
  /** The chosen pair of values, or nothing. */
  defaultSelectedValue?: readonly number[];
  placeholder: string;
  placeholderTextColor?: string;
  /** Called when something else than before has been confirmed. */
  onPickerConfirm(names: string[], ids: number[]): void;
};

/** A choice on two levels, the second depending on the first. */
export function UnionPicker({pickerData, pickerTitle, separate = '-', defaultSelectedValue = [], ...props}: Props) {
  const [first, second] = defaultSelectedValue;
  // findIndex gives -1 for a missing or unknown value, which becomes 0, so the wheel starts at the
  // first row.
  const place = Math.max(
    0,
    pickerData.findIndex(({value}) => value === first),
  );
  const {values} = pickerData[place];
  const picked = [
    place,
    Math.max(
      0,
      values.findIndex(({value}) => value === second),
    ),
  ];
  const chosen = defaultSelectedValue.length === 2 && [pickerData[place].name, values[picked[1]].name].join(separate);

  const open = () =>
    WheelSheet.show({
      title: pickerTitle[0],
      picked,
      // A function of the current positions, so that the second column follows the first.
      columns: ([one]) => [
        {rows: pickerData.map(({name}) => name), label: pickerTitle[0]},
        {rows: pickerData[one].values.map(({name}) => name), label: pickerTitle[1]},
      ],
      onPicker([one, two]) {
        if (one === picked[0] && two === picked[1]) return;
        // With positions 1 and 0 this is the second entry and the first of its own values.
        const pair = [pickerData[one], pickerData[one].values[two]];
        props.onPickerConfirm(
          pair.map(({name}) => name),
          pair.map(({value}) => value),
        );
      },
    });
  return (
    <Press aria-label={pickerTitle[0]} onPress={open}>
      <AdaptorText style={[styles.text, !chosen && {color: props.placeholderTextColor}]}>
        {chosen || props.placeholder}
      </AdaptorText>
    </Press>
  );
}

const styles = StyleSheet.create({text: {fontSize: type.text - 1, color: colours.ink}});
