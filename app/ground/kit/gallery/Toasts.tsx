/*
 * Each row brings up one kind of message when pressed, so that short, long and bottom ones can be
 * compared. The toasts are called directly and no state of the component changes.
 */
import {Rows} from '../Card.tsx';
import {Row} from '../Row.tsx';
import {StatusIndicator} from '../overlays/StatusIndicator.tsx';
import {Toast} from '../Toast.tsx';

/**
 * Kept outside the component, so it goes on counting when the section is mounted anew. It is
 * raised before it is shown: the first message says 1.
 */
let count = 0;

export function Toasts() {
  return (
    <Rows>
      <Row title="短消息" onPress={() => Toast.show('已保存，可在“我的排盘”中查看')} />
      <Row
        title="长消息"
        onPress={() =>
          Toast.show('这条消息很长很长，写了三行也没有写完，所以只看得到前面的两行，后面的内容都被省略掉了，谁也看不见')
        }
      />
      <Row title="成功" onPress={() => Toast.success()} />
      <Row title="失败" onPress={() => Toast.fail()} />
      <Row title="加载" onPress={() => Toast.loading()} />
      <Row
        title="带按钮"
        onPress={() =>
          Toast.showOption(`第 ${++count} 条：草稿已保存`, {message: '去看看', onPress: () => Toast.show('好')})
        }
      />
      <Row
        title="底部长消息"
        onPress={() => Toast.show('这条消息写了两行，在底部也不会和上面的、下面的消息叠在一起', undefined, 'bottom')}
      />
      <Row title="请求中" onPress={() => StatusIndicator.show({type: 'load', text: '上传封面中', timeout: 2000})} />
    </Rows>
  );
}
