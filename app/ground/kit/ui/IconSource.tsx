import Check from 'lucide-react-native/icons/check';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import LockOpen from 'lucide-react-native/icons/lock-open';
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';
import {View} from 'react-native';
import {Sign} from '../Sign.tsx';

/** A disc with a tick in it: at the size of a list's marks a thin ring would look like one that isn't chosen. */
const Checked = ({size = 24, color}: {size?: number; color?: string}) => (
  <View
    style={{
      width: size,
      height: size,
      borderRadius: size / 2,
      backgroundColor: color,
      alignItems: 'center',
      justifyContent: 'center',
    }}
  >
    <Sign icon={Check} size={size * 0.7} color="#FFFFFF" weight={3.5} />
  </View>
);

export const IconSource = {
  back: ChevronLeft,
  close: X,
  check_2: Check,
  checked: Checked,
  add: Plus,
  unlock: LockOpen,
  success: CircleCheck,
  failed: CircleAlert,
  right: ChevronRight,
};
