export {appConfig} from './appConfig.ts';
