import {View} from 'react-native';
import {SexEnum} from '../paipan/toCast/index.ts';
import {Segments} from '../../ground/kit/Segments.tsx';
import {readable} from '../../ground/shell/I18n.ts';

const sexes: number[] = [SexEnum.man, SexEnum.woman];

type Props = {
  /** Any other value than those of man and woman stands for neither. */
  value: number;
  onChange(sex: number): void;
};

export const RadioSexButton = ({value, onChange}: Props) => (
  <View role="group" aria-label={readable('性别', true)}>
    <Segments names={['男', '女']} chosen={sexes.indexOf(value)} onChoose={index => onChange(sexes[index])} />
  </View>
);
