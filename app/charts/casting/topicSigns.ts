/*
 * Gives each category of questions an icon and a colour, so that every place that draws a category
 * can agree on them. `signOf` looks the category up in a fixed table and falls back to a general
 * sign, so callers get something to draw for any number. Each icon comes from its own module,
 * which keeps the rest of the icon set out of the bundle.
 */
import Baby from 'lucide-react-native/icons/baby';
import Briefcase from 'lucide-react-native/icons/briefcase';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import CalendarRange from 'lucide-react-native/icons/calendar-range';
import Cat from 'lucide-react-native/icons/cat';
import ChartLine from 'lucide-react-native/icons/chart-line';
import CloudSun from 'lucide-react-native/icons/cloud-sun';
import DraftingCompass from 'lucide-react-native/icons/drafting-compass';
import Footprints from 'lucide-react-native/icons/footprints';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import Hand from 'lucide-react-native/icons/hand';
import Hash from 'lucide-react-native/icons/hash';
import Heart from 'lucide-react-native/icons/heart';
import HeartPulse from 'lucide-react-native/icons/heart-pulse';
import House from 'lucide-react-native/icons/house';
import Hourglass from 'lucide-react-native/icons/hourglass';
import Mail from 'lucide-react-native/icons/mail';
import Plane from 'lucide-react-native/icons/plane';
import Scale from 'lucide-react-native/icons/scale';
import ScanFace from 'lucide-react-native/icons/scan-face';
import Search from 'lucide-react-native/icons/search';
import Shapes from 'lucide-react-native/icons/shapes';
import Signature from 'lucide-react-native/icons/signature';
import UserSearch from 'lucide-react-native/icons/user-search';
import Wallet from 'lucide-react-native/icons/wallet';
import {hues} from '../../ground/skins/hues.ts';

/**
 * The table uses only these hues from the skin, so a change of hue there reaches the signs too.
 * Several categories share a colour, and 2 and 3 share the icon as well, so a sign alone doesn't
 * identify its category.
 */
const {red, orange, green, blue, violet} = hues;

/** How a question's category is drawn, by its first-level value. */
const signs: Record<number, {icon: typeof Heart; colour: string} | undefined> = {
  1: {icon: Briefcase, colour: blue},
  2: {icon: Heart, colour: red},
  3: {icon: Heart, colour: red},
  4: {icon: Wallet, colour: orange},
  5: {icon: Baby, colour: orange},
  6: {icon: GraduationCap, colour: violet},
  7: {icon: HeartPulse, colour: green},
  8: {icon: CloudSun, colour: blue},
  9: {icon: Hourglass, colour: violet},
  10: {icon: CalendarDays, colour: violet},
  11: {icon: Scale, colour: red},
  12: {icon: Plane, colour: blue},
  13: {icon: Search, colour: green},
  15: {icon: UserSearch, colour: green},
  16: {icon: Footprints, colour: green},
  17: {icon: Mail, colour: blue},
  18: {icon: House, colour: orange},
  25: {icon: Hash, colour: blue},
  26: {icon: ChartLine, colour: red},
  27: {icon: Signature, colour: violet},
  9.1: {icon: CalendarRange, colour: violet},
  20001: {icon: Hand, colour: orange},
  20003: {icon: ScanFace, colour: orange},
  20005: {icon: Cat, colour: orange},
  20007: {icon: DraftingCompass, colour: orange},
};

/**
 * Numbers without an entry, such as 14 or 19 to 24, get the shapes in orange. Keys are compared as
 * text, so 9.1 finds its own entry and is not rounded to 9.
 */
export const signOf = (type1Id: number) => signs[type1Id] ?? {icon: Shapes, colour: orange};
