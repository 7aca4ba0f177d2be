import {FontSizeStore} from '../shell/FontSizeStore.ts';
import {I18n} from '../shell/I18n.ts';

/** The room for the name of a field beside it: two Chinese signs and some air, or an English word. */
export const labelWidth = () => (I18n.getLanguage() === 'en_US' ? 80 + 5 * Math.max(0, FontSizeStore.fontS) : 50);
