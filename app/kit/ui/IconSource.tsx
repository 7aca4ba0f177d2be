/*
 * Gives Lucide icons short names by their use in the app, each imported from its own module path
 * rather than from the package's main entry.
 */
import Check from 'lucide-react-native/icons/check';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import LockOpen from 'lucide-react-native/icons/lock-open';
import Plus from 'lucide-react-native/icons/plus';
import X from 'lucide-react-native/icons/x';

/**
 * `checked` and `success` hold the same component.
 */
export const IconSource = {
  back: ChevronLeft,
  close: X,
  check_2: Check,
  checked: CircleCheck,
  add: Plus,
  unlock: LockOpen,
  success: CircleCheck,
  failed: CircleAlert,
  right: ChevronRight,
};
