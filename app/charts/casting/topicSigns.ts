import Baby from 'lucide-react-native/icons/baby';
import Briefcase from 'lucide-react-native/icons/briefcase';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import ChartLine from 'lucide-react-native/icons/chart-line';
import CloudSun from 'lucide-react-native/icons/cloud-sun';
import Footprints from 'lucide-react-native/icons/footprints';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import Hash from 'lucide-react-native/icons/hash';
import Heart from 'lucide-react-native/icons/heart';
import HeartPulse from 'lucide-react-native/icons/heart-pulse';
import House from 'lucide-react-native/icons/house';
import Hourglass from 'lucide-react-native/icons/hourglass';
import Mail from 'lucide-react-native/icons/mail';
import Plane from 'lucide-react-native/icons/plane';
import Scale from 'lucide-react-native/icons/scale';
import Search from 'lucide-react-native/icons/search';
import Shapes from 'lucide-react-native/icons/shapes';
import Signature from 'lucide-react-native/icons/signature';
import UserSearch from 'lucide-react-native/icons/user-search';
import Wallet from 'lucide-react-native/icons/wallet';

const RED = '#E8584F';
const ORANGE = '#EE8A2E';
const GREEN = '#2FA36B';
const BLUE = '#2F86FF';
const VIOLET = '#7B61D9';

/** How a question's category is drawn, by its first-level value. */
const signs: Record<number, {icon: typeof Heart; colour: string} | undefined> = {
  1: {icon: Briefcase, colour: BLUE},
  2: {icon: Heart, colour: RED},
  3: {icon: Heart, colour: RED},
  4: {icon: Wallet, colour: ORANGE},
  5: {icon: Baby, colour: ORANGE},
  6: {icon: GraduationCap, colour: VIOLET},
  7: {icon: HeartPulse, colour: GREEN},
  8: {icon: CloudSun, colour: BLUE},
  9: {icon: Hourglass, colour: VIOLET},
  10: {icon: CalendarDays, colour: VIOLET},
  11: {icon: Scale, colour: RED},
  12: {icon: Plane, colour: BLUE},
  13: {icon: Search, colour: GREEN},
  15: {icon: UserSearch, colour: GREEN},
  16: {icon: Footprints, colour: GREEN},
  17: {icon: Mail, colour: BLUE},
  18: {icon: House, colour: ORANGE},
  25: {icon: Hash, colour: BLUE},
  26: {icon: ChartLine, colour: RED},
  27: {icon: Signature, colour: VIOLET},
};

export const signOf = (type1Id: number) => signs[type1Id] ?? {icon: Shapes, colour: ORANGE};
