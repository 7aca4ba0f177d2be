import {isAvailableAsync, requestReview} from 'expo-store-review';
import {Platform} from 'react-native';

/** Lets the iPhone's store ask for a rating. Whether it does is the phone's decision. */
export async function askForReview() {
  if (Platform.OS === 'ios' && (await isAvailableAsync())) await requestReview();
}
