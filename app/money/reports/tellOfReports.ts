import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import {addSettings} from '../../ground/shell/Config.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {topPage} from '../../ground/shell/stack.ts';
import {unmentioned} from '../../ground/shell/unmentioned.ts';

const Config = addSettings({checkReportAvailableUnread: {enable: true}});

/** Questions that wait for an answer are announced at the same moment, and matter more. */
const LATER = 6000;

/** After a login: reports that there are since the user was here last. Each is mentioned once. */
export async function tellOfReports(later = LATER) {
  const userId = currentLogin.userId();
  if (!userId || !Config.checkReportAvailableUnread.enable) return;
  await new Promise(resolve => setTimeout(resolve, later));
  // A user who has gone on to a page has something in mind.
  if (currentLogin.userId() !== userId || topPage()?.name !== 'Home') return;
  const {reportList} = await ask('exclusiveReport', 'listAvailableUnread').catch(() => ({reportList: []}));
  const fresh = await unmentioned(
    'reportAvailable',
    userId,
    reportList.map(({paiPanId}) => paiPanId),
  );
  if (!fresh.length) return;
  const open = () =>
    fresh.length > 1
      ? gotoCheck('userExclusiveReport')
      : gotoCheck('exclusiveReportClassify', undefined, {paipanId: fresh[0]});
  Toast.show(fresh.length > 1 ? `${fresh.length} 个占问有了专属报告` : '您的占问有了专属报告', {
    text: '去看看',
    onPress: () => void open().catch(() => {}),
  });
}
