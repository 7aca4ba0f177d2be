export {appConfig} from './appConfig.ts';
export {appointing} from './appointing.ts';
export {feedback} from './feedback.ts';
export {releaseData} from './releaseData.ts';
