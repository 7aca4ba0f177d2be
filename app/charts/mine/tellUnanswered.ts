import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import {addSettings} from '../../ground/shell/Config.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {unmentioned} from '../../ground/shell/unmentioned.ts';

const Config = addSettings({checkUnReplyPaiPan: {enable: true}});

/** After a login: questions that nobody has answered yet. Each is mentioned once, and never to somebody who is busy with a page. */
export async function tellUnanswered() {
  const userId = currentLogin.userId();
  if (!userId || !Config.checkUnReplyPaiPan.enable) return;
  const {unReplyPaiPans} = await ask('publicPaiPan', 'getUnReplyPaiPan');
  if (!router.isRootRoute() || currentLogin.userId() !== userId) return;
  const ids = unReplyPaiPans.map(({paipanId}) => paipanId);
  const fresh = await unmentioned('unReplyPaiPan', userId, ids);
  if (!fresh.length) return;
  const text = fresh.length > 1 ? `您有 ${fresh.length} 个占问还没有人回答` : '您的占问还没有人回答';
  Toast.show(text, {text: '去看看', onPress: () => void gotoCheck('unReplyPaiPanPage')});
}
