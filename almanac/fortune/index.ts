export {birthFortune} from './birth.ts';
export {isName, nameFortune} from './name.ts';
export {isPhoneNumber, maskedNumber, phoneFortune} from './phone.ts';
export {readBirth} from './readBirth.ts';
export type {Fortune} from './report.ts';
export {yearFortune} from './year.ts';
