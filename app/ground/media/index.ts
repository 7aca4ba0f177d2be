import {provideImageBrowse} from '../kit/pictures/ImageBrowse.tsx';
import {ImageBrowse} from './ImageBrowse.tsx';
import {VideoStill} from './VideoStill.tsx';

export {filmFault} from './filmFault.ts';
export {choosePictures, pickFrom} from './MediaAdd.tsx';
export {type MediaItem, MediaList} from './MediaStore.ts';
export {MediaView} from './MediaView.tsx';
export {isPublicPicture, type ShareData, shareManger} from './shareManger.tsx';
export {AppSign, SnapFoot, SnapHead} from './SnapFrame.tsx';
export {SnapShot} from './SnapShot.tsx';
export {uploadFiles} from './upload.ts';
export {useMediaDraft} from './useMediaDraft.ts';
export {VideoPlayer} from './VideoPlayer.tsx';

/** Pictures anywhere in the app open in the one viewer. */
export const initMedia = () => provideImageBrowse(ImageBrowse, VideoStill);
