import X from 'lucide-react-native/icons/x';
import {View} from 'react-native';
import {Sign} from '../../ground/kit/Sign.tsx';
import {readable} from '../../ground/shell/I18n.ts';
import {colours} from '../../ground/skins/look.ts';

type Props = {yang: boolean; size: number; color?: string};

/** Says which way a line turns: a ring for old yang, a cross for old yin. */
export const MovingSign = ({yang, size, color = colours.red}: Props) => (
  <View role="img" aria-label={readable(yang ? '老阳' : '老阴', true)}>
    {yang ? (
      <View style={{width: size, height: size, borderWidth: 2, borderRadius: size, borderColor: color}} />
    ) : (
      <Sign icon={X} size={size + 6} color={color} />
    )}
  </View>
);
