import {router} from '../../shell/router.ts';
import type {DocumentEntry} from '../../platform/DocumentEntry.ts';

declare module '../../shell/pages.ts' {
  interface Pages {
    pdfSelectPage: {callback(document: DocumentEntry): void};
  }
}

export const FilePicker = {
  /** Settles when the user has chosen a document, and never when they leave without one. */
  singlePdfPicker: () =>
    new Promise<DocumentEntry>(callback => {
      router.push('pdfSelectPage', {callback});
    }),
};
