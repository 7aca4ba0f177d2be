/*
 * Offers the two calendars as segments, the civil one at index 0 and the lunar one at 1, and
 * reports the choice as a boolean.
 */
import {View} from 'react-native';
import {Segments} from '../../ground/kit/Segments.tsx';
import {readable} from '../../ground/shell/I18n.ts';

type Props = {isLunar: boolean; onChange(isLunar: boolean): void};

export const CalendarSwitch = ({isLunar, onChange}: Props) => (
  <View role="group" aria-label={readable('历法', true)}>
    <Segments names={['公历', '农历']} chosen={isLunar ? 1 : 0} onChoose={index => onChange(index === 1)} />
  </View>
);
