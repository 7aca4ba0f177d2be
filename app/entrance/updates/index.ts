export {newShowInstall, showInstall} from './dialogs.tsx';
export {
  downloadAPP,
  downloadImgToAlbum,
  downloadRecommendAPP,
  isDownloading,
  showDownload,
} from './downloads.ts';
export {UPDATE_TYPE, type UpdateType} from './manifests.ts';
export {hotUpdated} from './UpdateDownload.ts';
export {goPraise} from './RatingPrompt.ts';
export {appStartRequestReview, feedbackRequestReview, releaseRequestReview} from './storeScore.ts';
export {UpdateChecker} from './UpdateChecker.ts';
export {UpdateManager} from './UpdateManager.ts';
