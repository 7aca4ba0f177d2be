import {lazyPage, type PageName, type Pages, type StackPage} from '../../shell/pages.ts';

/** The kit's own pages, to which the campaigns add theirs. They are for logged-in users, as all pages without `access`. */
export const StackPages: {[Name in PageName]?: StackPage<Pages[Name]>} = {
  pdfSelectPage: {screen: lazyPage(() => import('../files/PdfSelectPage.tsx'), 'PdfSelectPage')},
};
