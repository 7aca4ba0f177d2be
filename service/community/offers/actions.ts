export {appConfig} from './appConfig.ts';
export {appointing, releaseData} from './appointing.ts';
