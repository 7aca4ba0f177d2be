export {Avatar} from '../files/Avatar.tsx';
export {FilePicker} from '../files/FilePicker.ts';
export {PdfPicker} from '../files/PdfPicker.tsx';
export {initBizUi} from './initBizUi.ts';
export {MoneyUtil} from './MoneyUtil.ts';
export {TextInputModule} from './TextInputModule.tsx';
