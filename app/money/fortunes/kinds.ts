import Cake from 'lucide-react-native/icons/cake';
import CalendarRange from 'lucide-react-native/icons/calendar-range';
import Phone from 'lucide-react-native/icons/phone';
import Signature from 'lucide-react-native/icons/signature';

type Kind = {
  icon: typeof Cake;
  title: string;
  note: string;
  /** What it is about besides a birth, and what is wrong with anything else. */
  label?: string;
  pattern?: RegExp;
  wrong: string;
};

const all = {
  birthday: {icon: Cake, title: '生辰运势', note: '性情、事业、财运、感情，和每十年的大运', wrong: ''},
  year: {icon: CalendarRange, title: '流年运势', note: '一年十二个月，哪个月宜进，哪个月宜守', wrong: ''},
  name: {
    icon: Signature,
    title: '姓名测算',
    note: '五格三才，与您的八字合不合',
    label: '姓名',
    pattern: /^\p{Script=Han}{2,4}$/u,
    wrong: '请填写两到四个汉字的姓名',
  },
  phone: {
    icon: Phone,
    title: '手机号运势',
    note: '号码的八星磁场，与您的八字合不合',
    label: '手机号',
    pattern: /^1\d{10}$/,
    wrong: '请填写 11 位手机号',
  },
} satisfies Record<string, Kind>;

/** The reports that can be read from a birth. */
export const kinds: Record<keyof typeof all, Kind> = all;
