import {useNavigation, usePreventRemove, useRoute} from '@react-navigation/native';

/** Asks before a page is swiped away, as iPhones let their users do; true keeps it open. Android's swipe is its back key. */
export function BackSwipe({onSwipe}: {onSwipe(): boolean}) {
  const navigation = useNavigation();
  const {key} = useRoute();
  usePreventRemove(true, ({data: {action}}) => {
    const isSwipe = action.type === 'POP' && action.source === key;
    // The page has asked already if it was closed in another way.
    if (!isSwipe || !onSwipe()) navigation.dispatch(action);
  });
  return null;
}
