import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Moon from 'lucide-react-native/icons/moon-star';
import Pillars from 'lucide-react-native/icons/columns-4';
import {PaiPanTypeId} from '../paipan/index.ts';
import {Card} from '../../ground/kit/Card.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {Tiles} from '../../ground/kit/Tiles.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';

/** What else can be drawn up besides a six-line chart. */
export const OtherCharts = () => (
  <Card title="其他排盘">
    <Tiles>
      <Tile disc icon={Pillars} label="八字" onPress={() => void gotoCheck('birthPage')} />
      <Tile
        disc
        icon={Moon}
        label="紫微"
        onPress={() => void gotoCheck('birthPage', undefined, {paiPanTypeId: PaiPanTypeId.zw})}
      />
      <Tile disc icon={CalendarDays} label="万年历" onPress={() => void gotoCheck('calendarPage')} />
    </Tiles>
  </Card>
);
