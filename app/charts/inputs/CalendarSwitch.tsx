import {View} from 'react-native';
import {Segments} from '../../ground/kit/Segments.tsx';

type Props = {isLunar: boolean; onChange(isLunar: boolean): void};

export const CalendarSwitch = ({isLunar, onChange}: Props) => (
  <View role="group" aria-label="历法">
    <Segments names={['公历', '农历']} chosen={isLunar ? 1 : 0} onChoose={index => onChange(index === 1)} />
  </View>
);
