/*
 * Opens dialogs, short messages and waiting states from rows. The two questions whose answer
 * matters are awaited in async helpers; the others are opened straight from the press, and which
 * button was chosen is not looked at. Nothing is deleted, paid or uploaded here, as the toasts
 * stand in for the results.
 */
import Medal from 'lucide-react-native/icons/medal';
import {Banner} from '../Banner.tsx';
import {BottomInputModal} from '../BottomInputModal.tsx';
import {Rows} from '../Card.tsx';
import {confirm, showCustomConfirm} from '../Confirm.tsx';
import {RichText} from '../RichText.tsx';
import {Row} from '../Row.tsx';
import {Toast} from '../Toast.tsx';
import {PublicState} from '../overlays/PublicState.tsx';
import {StatusIndicator} from '../overlays/StatusIndicator.tsx';
import {html} from './html.ts';

/**
 * Serves the delete question as it is, and the long dialog 30 times over: 17 characters become
 * 510, to show how a dialog copes with a long text.
 */
const content = '删除后回复也不再显示，且不能恢复。';

/**
 * The toast waits for the answer and appears only if it is truthy; otherwise the function ends
 * silently.
 */
async function askToDelete() {
  if (await confirm({title: '删除此盘？', content, action: '删除', danger: true})) Toast.show('已删除');
}

/**
 * Same course as the delete question, but without `danger`, and with the sum repeated on the
 * button.
 */
async function askToPay() {
  if (await confirm({title: '支付 ¥30', content: '请 1 位大师解读', action: '支付 ¥30'})) Toast.show('已支付');
}

/**
 * A module variable and not state, because no render reads it. It is raised before it is written,
 * so the first toast says 1, and the count carries on when the section is mounted again.
 */
let drafts = 0;

export const Dialogs = () => (
  <>
    <Rows>
      <Row title="删除" onPress={askToDelete} />
      <Row title="付款" onPress={askToPay} />
      <Row
        title="只告知"
        onPress={() =>
          showCustomConfirm({
            titleImage: {source: Medal},
            title: '认证通过',
            content: '您现在是六爻中级咨询师。',
            btnSource: [{text: '知道了'}],
          })
        }
      />
      <Row
        title="三个选择"
        onPress={() =>
          showCustomConfirm({
            title: '离开编辑？',
            content: '文章还没有发布。',
            btnSource: [{text: '继续写'}, {text: '保存草稿'}, {text: '不保存', danger: true}],
          })
        }
      />
      <Row
        title="很长的内容"
        onPress={() => showCustomConfirm({title: '规则', content: content.repeat(30), textAlign: 'left'})}
      />
      <Row
        title="图文"
        onPress={() =>
          showCustomConfirm({
            title: '活动说明',
            content: <RichText html={html} width={252} />,
            btnSource: [{text: '知道了'}],
          })
        }
      />
    </Rows>
    <Rows>
      <Row title="短消息" onPress={() => Toast.show('已保存，可在“我的排盘”中查看')} />
      <Row
        title="带按钮"
        onPress={() => Toast.show(`第 ${++drafts} 份草稿已保存`, {text: '去看看', onPress: () => Toast.show('好')})}
      />
      <Row title="长消息" onPress={() => Toast.show('这条消息写了两行，字要一个一个读完，所以最好还是写得短一些')} />
      <Row
        title="等到的消息"
        onPress={() =>
          Banner.show({title: '支付成功', text: '请 1 位大师解读', action: '查看', onPress: () => Toast.show('好')})
        }
      />
      <Row
        title="请稍候"
        onPress={() => {
          // Showing and closing are two separate calls here, unlike the indicator in the next row,
          // which is given its `timeout` along with its text.
          PublicState.showState('正在上传第 3 张图片');
          // The method is passed without its object, so it must not depend on `this`. The timer
          // isn't tied to the component and still fires if the page is left within the 2 seconds.
          setTimeout(PublicState.closeState, 2000);
        }}
      />
      <Row title="请求中" onPress={() => StatusIndicator.show({type: 'load', text: '上传封面中', timeout: 2000})} />
    </Rows>
    <Rows>
      <Row
        title="输入一行"
        onPress={() =>
          BottomInputModal.show({
            title: '修改昵称',
            placeholder: '请输入昵称',
            showCount: true,
            forceText: true,
            onConfirm: text => Toast.show(text),
          })
        }
      />
    </Rows>
  </>
);
