/*
 * Opens every page of the iOS edition in English, as tests.
 */
import {openEveryPage} from './openEveryPage.ts';

await openEveryPage('ios', 'en_US');
