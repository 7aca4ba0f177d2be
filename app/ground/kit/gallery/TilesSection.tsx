/*
 * Shows tiles, figures and stages with fixed sample values, a card for each group. The first group
 * sets three columns for its three tiles; the other two groups hold four children each and leave
 * the columns to the default of Tiles. Counts of one and three digits, a dot and tiles with
 * neither stand side by side, so that their labels can be compared.
 */
import Gift from 'lucide-react-native/icons/gift';
import Mail from 'lucide-react-native/icons/mail-question-mark';
import Package from 'lucide-react-native/icons/package';
import Star from 'lucide-react-native/icons/star';
import Ticket from 'lucide-react-native/icons/ticket-percent';
import Users from 'lucide-react-native/icons/users';
import {Card} from '../Card.tsx';
import {type Stage, Stages} from '../Stages.tsx';
import {Tile} from '../Tile.tsx';
import {Figure, Tiles} from '../Tiles.tsx';

/**
 * Weights carry a sign: the samples have one above zero and two below, of unequal size, so both
 * directions are on show.
 */
const stages: Stage[] = [
  {name: '卯月', note: '3月6日', weight: 3, says: '正当卯月，得令最旺'},
  {name: '辰月', note: '4月5日', weight: -1, says: '在辰月处囚地'},
  {name: '酉月', note: '9月8日', weight: -3, says: '被酉月冲破，是为月破'},
];

export const TilesSection = () => (
  <>
    <Card>
      <Tiles columns={3}>
        <Tile disc icon={Mail} label="邀我解读" count={3} />
        <Tile disc icon={Gift} label="收到打赏" count={128} />
        <Tile disc icon={Users} label="新粉丝" />
      </Tiles>
    </Card>
    <Card>
      <Tiles>
        <Tile icon={Package} label="我的订单" count={2} />
        <Tile icon={Ticket} label="优惠券" dot />
        <Tile icon={Star} label="我的收藏" />
        <Tile icon={Users} label="关注的人" />
      </Tiles>
    </Card>
    <Card>
      <Tiles>
        <Figure value="82.6" unit="%" label="准确率" />
        <Figure value="128" label="排盘" />
        <Figure value="5,402" label="参与" />
        <Figure value="27" label="收藏" />
      </Tiles>
    </Card>
    <Card>
      <Stages stages={stages} />
    </Card>
  </>
);
