import {addSettings} from '../shell/Config.ts';

/** Where files go, and how they are numbered there. */
export const Config = addSettings({
  fileSaveUpload: {uploadUrl: '/fileUpload/uploadSaveFile', uploadUrlPrefix: '.html'},
  chunkUpload: {uploadUrl: '/fileUpload/chunkUpload', chunkSize: 10_485_760},
  saveFileInfos: {module: 'fileUpload' as const, action: 'saveFileInfos' as const},
});
