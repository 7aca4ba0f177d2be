export {newShowInstall, showInstall} from './dialogs.tsx';
export {
  downloadAPP,
  downloadImgToAlbum,
  downloadRecommendAPP,
  isDownloading,
  showDownload,
  silentDownload,
} from './downloads.ts';
export {UPDATE_TYPE, type UpdateType} from './manifests.ts';
export {hotUpdated} from './UpdateDownload.ts';
export {attachedFun, feedbackPopupControl, goFeedback, goPraise} from './RatingPrompt.ts';
export {appStartRequestReview, feedbackRequestReview, releaseRequestReview} from './storeScore.ts';
export {UpdateChecker} from './UpdateChecker.ts';
export {UpdateManager} from './UpdateManager.ts';
