export {appConfig} from './appConfig.ts';
export {appointing, releaseData} from './appointing.ts';
export {feedback} from './feedback.ts';
