/*
 * Draws two cards that lead from the casting tab to other parts of the app, and keeps no state of
 * its own. Every press goes through `gotoCheck`, with a page name and, where one page serves
 * several tiles, data that tells them apart: 八字 and 紫微 share `birthPage`, and only the second
 * passes a `paiPanTypeId`, while four tiles share `page_XSQiGua` and differ by `type2Id`. The grid
 * reads the font size inside an observer, so it changes from five columns to three as soon as
 * `fontS` rises above 0. The entry to the shop is a card by itself, and logs its press as well.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Cat from 'lucide-react-native/icons/cat';
import Hand from 'lucide-react-native/icons/hand';
import House from 'lucide-react-native/icons/house';
import Compass from 'lucide-react-native/icons/compass';
import Leaf from 'lucide-react-native/icons/leaf';
import Smile from 'lucide-react-native/icons/smile';
import Moon from 'lucide-react-native/icons/moon-star';
import Pillars from 'lucide-react-native/icons/columns-4';
import {observer} from 'mobx-react-lite';
import {PaiPanTypeId} from '../paipan/index.ts';
import {Card} from '../../ground/kit/Card.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {Tiles} from '../../ground/kit/Tiles.tsx';
import {FontSizeStore} from '../../ground/shell/FontSizeStore.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {logEvent} from '../../ground/shell/statistics.ts';

/** The other charts that can be drawn up besides a six-line chart. They stand in line with the topics above; large words need more room. */
export const OtherCharts = observer(() => (
  <Card title="其他排盘">
    <Tiles columns={FontSizeStore.fontS > 0 ? 3 : 5}>
      <Tile disc icon={Pillars} label="八字" onPress={() => void gotoCheck('birthPage')} />
      <Tile
        disc
        icon={Moon}
        label="紫微"
        onPress={() => void gotoCheck('birthPage', undefined, {paiPanTypeId: PaiPanTypeId.zw})}
      />
      <Tile disc icon={Compass} label="奇门" onPress={() => void gotoCheck('qmQiuCePage')} />
      <Tile disc icon={CalendarDays} label="万年历" onPress={() => void gotoCheck('calendarPage')} />
      <Tile
        disc
        icon={Leaf}
        label="静心求测"
        onPress={() => void gotoCheck('qiuCeGuide', undefined, {title: '静心求测', isQuiet: true})}
      />
      <Tile disc icon={Hand} label="手相" onPress={() => void gotoCheck('page_XSQiGua', undefined, {type2Id: 20001})} />
      <Tile
        disc
        icon={Smile}
        label="面相"
        onPress={() => void gotoCheck('page_XSQiGua', undefined, {type2Id: 20003})}
      />
      <Tile disc icon={Cat} label="宠物" onPress={() => void gotoCheck('page_XSQiGua', undefined, {type2Id: 20005})} />
      <Tile
        disc
        icon={House}
        label="户型"
        onPress={() => void gotoCheck('page_XSQiGua', undefined, {type2Id: 20007})}
      />
    </Tiles>
  </Card>
));

/** Guests find no other way there. */
export function ShopEntry() {
  const open = () => {
    // Logged before the page is asked for, so the press counts whatever comes of `gotoCheck`.
    logEvent('homeShopClick', '首页_商城');
    void gotoCheck('ShopHomePage');
  };
  return (
    <Card onPress={open}>
      <SectionHead title="商城" note="铜钱、通书、笔墨香茶" more="去看看" />
    </Card>
  );
}
