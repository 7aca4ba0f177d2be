import {type Feature, forgetRows} from '../../ground/feature.ts';
import {noticePicture} from './actions.ts';
import {noticeDesk} from './desk.ts';
import {seedNotices} from './seed.ts';
import {noticeTables} from './tables.ts';

export {readAllNotices, siteNotice2} from './actions.ts';

export const notices: Feature = {
  leave: forgetRows('noticeRead'),
  tables: noticeTables,
  routes: (site, {db}) => site.broughtPictures('notice', md5 => noticePicture(db, md5)),
  seed: seedNotices,
  desk: noticeDesk,
};
