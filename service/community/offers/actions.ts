export {appConfig} from './appConfig.ts';
export {appointing} from './appointing.ts';
