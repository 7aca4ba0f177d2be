import {initI18n} from '../../shell/I18n.ts';
import {initStackPages} from '../../shell/pages.ts';
import {StackPages} from './StackPages.ts';
import {texts} from './texts.ts';

/** Each sub-app calls this before it registers anything of its own; once or more often is the same. */
export function initBizUi() {
  initI18n(texts, 'biz_ui');
  initStackPages(StackPages);
}
