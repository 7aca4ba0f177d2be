import {Platform} from 'react-native';
import {beginsAtHome} from './entrance/home/Home.tsx';
import {insist} from './ground/shell/insist.ts';

/**
 * Loads the casting form alone. Browsers fetch the app in pieces, and on a slow line the form is there long before the rest. A
 * user who has come for something else doesn't wait for it.
 */
export const fetchForm =
  Platform.OS === 'web' && beginsAtHome()
    ? async () => (await insist(() => import('./charts/casting/FirstForm.tsx'))).first
    : undefined;

/**
 * Loads everything else. All code gets the features through this function: whatever is fetched beside the form delays the form.
 */
export async function fetchFeatures() {
  await fetchForm?.().catch(() => {});
  return insist(() => import('./features.ts'));
}
