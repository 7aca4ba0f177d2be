import {openEveryPage} from './openEveryPage.ts';

await openEveryPage('android', 'zh_CN');
