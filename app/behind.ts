import {Platform} from 'react-native';
import {beginsAtHome} from './entrance/home/Home.tsx';
import {insist} from './ground/shell/insist.ts';

/**
 * Loads the casting form alone. Browsers fetch the app in pieces, and on a slow line the form is there long before the rest. A
 * user who has come for something else doesn't wait for it.
 */
export const fetchForm =
  Platform.OS === 'web' && beginsAtHome()
    ? async () => (await insist(() => import('./charts/casting/FirstForm.tsx'))).FirstForm
    : undefined;

/** Everything else, which nobody may ask for in another way: what travels beside the form makes it late. */
export async function fetchFeatures() {
  await fetchForm?.().catch(() => {});
  return insist(() => import('./features.ts'));
}
