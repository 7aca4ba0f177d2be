export {CourseMaskCenter} from './CourseMaskCenter.tsx';
export {lengthText, spanText} from './lengthText.ts';
export {MaskPreviewBottom, MaskPreviewEndCenter} from './MaskPreview.tsx';
export {FilmTile} from './OnFilm.tsx';
export {Player} from './Player.tsx';
export {type Lesson, VideoModal} from './VideoModal.ts';
