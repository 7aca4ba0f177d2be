import {initI18n} from '../../ground/shell/I18n.ts';
import {provideToast} from '../../ground/shell/Toast.ts';
import {CastingFrame} from './CastingFrame.tsx';
import {tabCasting} from './tabCasting.ts';
import {castingTexts} from './texts.ts';

initI18n(castingTexts);
// The form rarely has to say something, and the kit with all the rest is on its way.
provideToast(text => void import('../../ground/kit/Toast.tsx').then(({Toast}) => Toast.show(text)));

/** The casting tab as far as it goes without the rest of the app, which takes its place and goes on with what stands here. */
export const FirstForm = () => <CastingFrame action={tabCasting()} />;
