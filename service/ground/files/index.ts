import {z} from 'zod';
import {action, json, refuse, text} from '../action.ts';
import {clearing} from '../clearing.ts';
import type {Feature} from '../feature.ts';
import {schedule} from '../jobs.ts';
import {DAY, HOUR} from '../limits.ts';
import type {FileRow} from './store.ts';
import {fileTables} from './tables.ts';

export {IS_OPEN} from './closing.ts';
export {keepable} from './keepable.ts';
export {isPicture, kindOf, mimeOf} from './kindOf.ts';
export {addFileRoutes} from './routes.ts';
export {sendPart} from './sendPart.ts';
export {addressOf, type FileRow, FileStore, HIDDEN, MOST_BYTES} from './store.ts';

export const files: Feature = {
  tables: fileTables,
  leave: ({files: store, userId}) => store.forget(userId),
  slowJobs: {
    async keepAnew({after, upTo}: {after: number; upTo: number}, {db, files: store}) {
      const file = db.get<FileRow>('SELECT * FROM file WHERE id > ? AND id <= ? ORDER BY id', after, upTo);
      if (!file) return;
      await store.keepAnew(file);
      schedule(db, 'keepAnew', '', Date.now(), {after: file.id, upTo});
    },
  },
  routines: {
    sweepFiles: {every: HOUR, run: context => context.files.sweep()},
    clearRefusedFiles: clearing('refusedFile', 'at', DAY),
  },
};

export const fileUpload = {
  /** Numbers for files that the caller has brought a moment ago. */
  saveFileInfos: action(
    {attachmentInfos: json(z.array(z.object({physicalFilename: z.string()})).max(50))},
    ({attachmentInfos}, {db, userId}) => {
      const find = (name: string) =>
        db.get<{id: number}>('SELECT id FROM file WHERE name = ? AND userId = ?', name, userId) ??
        refuse('没有找到上传的文件');
      return {fileIds: attachmentInfos.map(({physicalFilename}) => find(physicalFilename).id)};
    },
  ),

  /** Takes back what has not come to use. */
  cancelFileUpload: action({fileIds: text(500)}, ({fileIds}, {db, userId, files: store}) => {
    for (const id of fileIds.split(',').map(Number)) {
      const file = db.get<FileRow>('SELECT * FROM file WHERE id = ? AND userId = ? AND usedBy IS NULL', id, userId);
      if (file) store.remove(file);
    }
    return {};
  }),
};
