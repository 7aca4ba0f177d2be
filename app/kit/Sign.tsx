import type {ComponentType} from 'react';

/**
 * A common sign of the icon package in our weight of line: `import Search from 'lucide-react-native/icons/search'`, never from
 * the package's index, which brings all its icons along. The control around it says what it does.
 */
export function Sign({icon: Icon, size = 20, color}: {icon: ComponentType<any>; size?: number; color: string}) {
  return <Icon size={size} color={color} strokeWidth={1.8} aria-hidden />;
}
