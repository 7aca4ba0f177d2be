export {RNImage as RnImage} from '../RNImage.tsx';
