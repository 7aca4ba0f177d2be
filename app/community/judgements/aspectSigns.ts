/*
 * Gives each aspect the icon that its row in the list shows. Aspect ids arrive as texts, and they
 * match the number keys below because object keys are texts in JavaScript.
 */
import Activity from 'lucide-react-native/icons/activity';
import Baby from 'lucide-react-native/icons/baby';
import Briefcase from 'lucide-react-native/icons/briefcase';
import Gem from 'lucide-react-native/icons/gem';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import Handshake from 'lucide-react-native/icons/handshake';
import Heart from 'lucide-react-native/icons/heart';
import HeartPulse from 'lucide-react-native/icons/heart-pulse';
import Shapes from 'lucide-react-native/icons/shapes';
import Smile from 'lucide-react-native/icons/smile';
import Sparkles from 'lucide-react-native/icons/sparkles';
import UsersRound from 'lucide-react-native/icons/users-round';
import Wallet from 'lucide-react-native/icons/wallet';

const signs: Record<string, typeof Heart | undefined> = {
  126: Activity,
  128: Sparkles,
  130: Smile,
  132: Wallet,
  134: Heart,
  136: Briefcase,
  138: HeartPulse,
  140: UsersRound,
  142: Baby,
  146: GraduationCap,
  148: Gem,
  150: Handshake,
};

/**
 * An id without an entry still gets an icon: '10' falls back to Shapes, while '132' finds Wallet.
 */
export const signOf = (aspect: string) => signs[aspect] ?? Shapes;
