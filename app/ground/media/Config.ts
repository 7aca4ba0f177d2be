import {addSettings} from '../shell/Config.ts';

/** The address for uploads, and how files are numbered there. */
export const Config = addSettings({
  fileSaveUpload: {uploadUrl: '/fileUpload/uploadSaveFile', uploadUrlPrefix: '.html'},
  chunkUpload: {uploadUrl: '/fileUpload/chunkUpload', chunkSize: 10_485_760},
  /**
   * Photos of more than `light` bytes are made smaller before they travel, until their shorter side has no more than `side` dots:
   * enough to read the lines of a palm, and the words in a long picture of a screen.
   */
  photo: {light: 300_000, side: 1200},
  saveFileInfos: {module: 'fileUpload' as const, action: 'saveFileInfos' as const},
});
