/*
 * Shows the button in several kinds, states and sizes, then in a bar beside a tile. It keeps no
 * state, and only the first button has a handler: that returns a promise which resolves after 1500
 * ms, as a slow request would.
 */
import Gift from 'lucide-react-native/icons/gift';
import Plus from 'lucide-react-native/icons/plus';
import {View} from 'react-native';
import {Button} from '../Button.tsx';
import {Buttons} from '../Buttons.tsx';
import {Card} from '../Card.tsx';
import {Tile} from '../Tile.tsx';

/**
 * `busy` and `disabled` are fixed props, so those two states stay in view without a press.
 */
export const ButtonsSection = () => (
  <>
    <Card style={{gap: 12}}>
      <Button onPress={() => new Promise(done => setTimeout(done, 1500))}>发布提问</Button>
      <Button kind="soft">保存草稿</Button>
      <Button kind="plain">重置</Button>
      <Button kind="danger">删除</Button>
      <Button busy>正在发布</Button>
      <Button disabled>发布提问</Button>
      <View style={{flexDirection: 'row', gap: 12}}>
        <Button small icon={Plus} kind="soft">
          关注
        </Button>
        <Button small>充值</Button>
        <Button small kind="plain">
          已关注
        </Button>
      </View>
    </Card>
    <Card>
      <Buttons>
        <Tile icon={Gift} label="打赏" />
        <Button kind="soft">邀请解读</Button>
        <Button note="30 易币起">一对一咨询</Button>
      </Buttons>
    </Card>
  </>
);
