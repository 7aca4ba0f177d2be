import type {Feature} from '../../ground/feature.ts';
import {noticeDesk} from './desk.ts';
import {seedNotices} from './seed.ts';
import {noticeTables} from './tables.ts';

export {noticePicture, readAllNotices, siteNotice2} from './actions.ts';

export const notices: Feature = {tables: noticeTables, seed: seedNotices, desk: noticeDesk};
