/*
 * Shows masters three tiles with counts and opens what lies behind them. Invitations and rewards
 * are conversations of the news manager, which also handles their presses; the number of fans
 * comes from userZyDataStore and is fetched here.
 */
import HandCoins from 'lucide-react-native/icons/hand-coins';
import MailQuestionMark from 'lucide-react-native/icons/mail-question-mark';
import UserPlus from 'lucide-react-native/icons/user-plus';
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {ask} from '../../ground/network/ask.ts';
import {Card} from '../../ground/kit/Card.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {Tiles} from '../../ground/kit/Tiles.tsx';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {newsManager} from './NewsManager.ts';

/** What only masters get: invitations, rewards and fans. */
export const MastersStrip = observer(function MastersStrip() {
  // Fetches the number once on mounting and again at each selectNewsList event. The listener must
  // go with the component, or every new mounting would add another request per event.
  useEffect(() => {
    const refresh = () => void userZyDataStore.updateNewFansNum();
    refresh();
    const refreshed = emitter.addListener('selectNewsList', refresh);
    return () => refreshed.remove();
  }, []);
  const manager = newsManager();
  const [invite, reward] = [manager.getInvitePm(), manager.getRewardPm()];
  return (
    <Card>
      <Tiles columns={3}>
        <Tile
          disc
          icon={MailQuestionMark}
          label="邀我解读"
          count={invite.unReadSum}
          onPress={() => manager.onPressNewsItem(invite)}
        />
        <Tile
          disc
          icon={HandCoins}
          label="收到打赏"
          count={reward.unReadSum}
          onPress={() => manager.onPressNewsItem(reward)}
        />
        <Tile disc icon={UserPlus} label="新粉丝" count={userZyDataStore.newFansNum} onPress={() => void openFans()} />
      </Tiles>
    </Card>
  );
});

async function openFans() {
  // Read before the wait, so the count at the moment of the press decides whether anything is
  // reset.
  const newNum = userZyDataStore.newFansNum;
  await gotoCheck('FansPage');
  if (!newNum) return;
  // The tile is cleared at once; the service is told afterwards, and a failure there is swallowed
  // without a word to the user.
  userZyDataStore.setNewFansNum(0);
  ask('privateUser', 'updateLastQueryFansTime').catch(() => {});
}
