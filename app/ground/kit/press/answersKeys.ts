import {Platform} from 'react-native';

/**
 * For views that stand for a link or a control. In browsers they would heed the space bar only as buttons, where it doesn't
 * scroll the page instead, and the enter key as anything but links.
 */
export const answersKeys: object = Platform.OS === 'web' ? {onKeyDown: pressByKey} : {};

function pressByKey(event: React.KeyboardEvent<HTMLElement>) {
  const {key, repeat, target, currentTarget} = event;
  const role = currentTarget.getAttribute('role');
  if (role === 'button' || target !== currentTarget || key !== (role === 'link' ? 'Enter' : ' ')) return;
  event.preventDefault();
  if (!repeat) currentTarget.click();
}
