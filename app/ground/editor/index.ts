import {initI18n} from '../shell/I18n.ts';
import {AccessType, initStackPages, lazyPage} from '../shell/pages.ts';

declare module '../shell/pages.ts' {
  interface Pages {
    /** The text is kept as the drafts `…Subject` and `…Content` of this name, for the next page. */
    richEditorPage: {
      draft: string;
      id: string | number;
      next: {page: string; data: object};
      titleText?: string;
      titlePlaceholder?: string;
      contentPlaceholder?: string;
    };
  }
}

/** The editor for texts with headings, colours and pictures. */
export function initRichEditor() {
  initI18n({
    zh_CN: {
      richEditor: {common: {title: '写文章', titlePlaceholder: '请输入标题', contentPlaceholder: '请输入正文'}},
    },
  });
  initStackPages({
    richEditorPage: {screen: lazyPage(() => import('./RichEditorPage.tsx'), 'RichEditorPage'), access: AccessType.ANON},
  });
}
