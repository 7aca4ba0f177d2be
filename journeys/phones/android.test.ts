/*
 * Calls openEveryPage for Android with the locale ja_JP.
 */
import {openEveryPage} from './openEveryPage.ts';

await openEveryPage('android', 'ja_JP');
