/*
 * Hands requests for pictures, videos, documents and media queries to the platform's file module,
 * and re-exports the column names and types that callers use with them.
 */
import {RTFileManager} from '../../platform/files';
import {QuaryUri} from './columns.ts';

export {FILETYPE, FileColumns, Media, QuaryUri} from './columns.ts';
export type {DocumentEntry} from '../../platform/DocumentEntry.ts';

/** The phone's files. */
export const FileManager = {
  getImage: () => RTFileManager.getImage(),
  getVideo: () => RTFileManager.getVideo(),
  getDocument: (mimeType: string) => RTFileManager.getDocument(mimeType),
  quary: (uri: number = QuaryUri.Images, ...more: unknown[]) => RTFileManager.query(uri, ...more),
};
