import type {ComponentType} from 'react';

type SignProps = {
  icon: ComponentType<any>;
  size?: number;
  color: string;
  /** The weight of its lines; very small signs need heavier ones. */
  weight?: number;
};

/**
 * A common sign of the icon package in our weight of line: `import Search from 'lucide-react-native/icons/search'`, never from
 * the package's index, which brings all its icons along. The control around it says what it does.
 */
export function Sign({icon: Icon, size = 20, color, weight = 1.8}: SignProps) {
  return <Icon size={size} color={color} strokeWidth={weight} aria-hidden />;
}
