/*
 * Draws one radio button for each entry of sexData and keeps the chosen value in its own state. A
 * press sets that state first and then tells the owner the value, so the owner needn't hand it
 * back.
 */
import Mars from 'lucide-react-native/icons/mars';
import Venus from 'lucide-react-native/icons/venus';
import {type ReactNode, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {SexEnum, sexData} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {scaleSizeW, setSpText} from '../../../ground/shell/scaling.ts';

type Props = {
  /** Neither is chosen without one. */
  defaultSelectIndex?: number;
  onRadioChange(sex: number): void;
  imgSize?: number;
  fontSize?: number;
  btnSpace?: number;
  /** How the man and the woman are drawn when they are chosen. */
  selectIcon?: readonly [man: ReactNode, woman: ReactNode];
};

/**
 * Matched to sexData by index, so both lists must keep the same order and length.
 */
const signs = [
  {icon: Mars, colour: '#2F86FF'},
  {icon: Venus, colour: '#EC5F8E'},
];
const REST = '#B1B1B1';

/** Man or woman. Once one is chosen there is no way back to neither. */
export function RadioSexButton({defaultSelectIndex, onRadioChange, btnSpace = 50, selectIcon, ...sizes}: Props) {
  const {imgSize = scaleSizeW(40), fontSize = setSpText(26)} = sizes;
  // Compared with the entries' values, not with their places, whatever the name says. A default of
  // 0 counts as none, and one that changes after the first render is not taken over.
  const [selectIndex, select] = useState(defaultSelectIndex || SexEnum.secret);
  return (
    <View role="radiogroup" style={[styles.row, {gap: btnSpace}]}>
      {sexData.map(({name, value}, index) => {
        const {icon, colour} = signs[index];
        const on = value === selectIndex;
        return (
          <Press
            key={value}
            role="radio"
            aria-checked={on}
            style={styles.button}
            onPress={() => {
              // There is no check for a value that is chosen already: pressing the same button
              // twice tells the owner twice.
              select(value);
              onRadioChange(value);
            }}
          >
            {(on && selectIcon?.[index]) || <Sign icon={icon} size={imgSize} color={on ? colour : REST} />}
            <AdaptorText style={{fontSize, color: on ? '#333333' : REST}}>{name.trim()}</AdaptorText>
          </Press>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row'},
  button: {flexDirection: 'row', alignItems: 'center', gap: 10},
});
