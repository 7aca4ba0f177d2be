/*
 * Draws a small labelled sign for a gender code: null and 0 draw nothing, 1 gives the male sign
 * and any other number the female one.
 */
import Mars from 'lucide-react-native/icons/mars';
import Venus from 'lucide-react-native/icons/venus';
import {View} from 'react-native';
import {Sign} from '../Sign.tsx';
import {colours} from '../../skins/look.ts';
import {readable} from '../../shell/I18n.ts';

const MAN = 1;

/** Behind somebody's name, as far as they have told. */
export const GenderSign = ({gender}: {gender: number | null}) =>
  gender ? (
    <View role="img" aria-label={readable(gender === MAN ? '男' : '女', true)}>
      <Sign icon={gender === MAN ? Mars : Venus} size={13} color={colours.faint} />
    </View>
  ) : null;
