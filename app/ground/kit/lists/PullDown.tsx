import {RefreshControl, type RefreshControlProps} from 'react-native';
import {colours} from '../../skins/look.ts';

/** Lets a list be pulled down to start over. */
export function PullDown(props: RefreshControlProps) {
  return <RefreshControl colors={[colours.accent]} tintColor={colours.faint} {...props} />;
}
