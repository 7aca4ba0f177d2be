/*
 * Shows the PDF picker as a page, passes the chosen document to the callback it was opened with,
 * then closes.
 */
import {useState} from 'react';
import {router} from '../../shell/router.ts';
import {colours} from '../../skins/look.ts';
import {Page} from '../Page.tsx';
import {usePageData} from '../usePageData.ts';
import {PdfPicker} from './PdfPicker.tsx';

export function PdfSelectPage() {
  const params = usePageData<'pdfSelectPage'>();
  // The arrow matters: given the callback itself, `useState` would call it as its initializer.
  const [callback] = useState(() => params.callback);
  return (
    <Page title="选择课件" scrolls={false} ground={colours.card}>
      <PdfPicker
        onSelect={document => {
          callback?.(document);
          router.goBack();
        }}
      />
    </Page>
  );
}
