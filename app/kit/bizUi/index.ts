import {initI18n} from '../../shell/I18n.ts';
import {initStackPages} from '../../shell/pages.ts';
import {StackPages} from './StackPages.ts';
import {texts} from './texts.ts';

export {Avatar} from '../files/Avatar.tsx';
export {FilePicker} from '../files/FilePicker.ts';
export {PdfPicker} from '../files/PdfPicker.tsx';
export {MoneyUtil} from './MoneyUtil.ts';
export {TextInputModule} from './TextInputModule.tsx';

/** Each sub-app calls this before it registers anything of its own; once or more often is the same. */
export function initBizUi() {
  initI18n(texts, 'biz_ui');
  initStackPages(StackPages);
}
