import {Platform, RefreshControl, type RefreshControlProps} from 'react-native';
import {colours} from '../../skins/look.ts';
import {usePulled} from './usePulled.ts';

/** Lets a list be pulled down to start over. */
export function PullDown(props: RefreshControlProps) {
  const {isDown, pull} = usePulled(props);
  // Android's sign lies over the list and moves nothing.
  const refreshing = isDown || (props.refreshing && Platform.OS === 'android');
  return (
    <RefreshControl
      colors={[colours.accent]}
      tintColor={colours.faint}
      {...props}
      refreshing={refreshing}
      onRefresh={pull}
    />
  );
}
