export {downloadImgToAlbum, downloadRecommendAPP} from './downloads.ts';
export {noteAnswered} from './RatingPrompt.ts';
export {feedbackRequestReview, releaseRequestReview} from './storeScore.ts';
export {UpdateChecker} from './UpdateChecker.ts';
export {UpdateManager} from './UpdateManager.ts';
