import {View} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {Alert, Popup} from '../base/dialogs.tsx';
import {ModalSimple} from '../overlays/ModalSimple.tsx';
import {showPopupChooseList} from '../base/showPopupChooseList.tsx';
import {Rows} from '../Card.tsx';
import {DeleteModal, showConfirm, showCustomConfirm} from '../Confirm.tsx';
import {PublicState} from '../overlays/PublicState.tsx';
import {closeRiseModal, showRiseModal} from '../overlays/riseModal.tsx';
import {Row} from '../Row.tsx';

const message = '删除后回复也不再显示，且不能恢复。';

export function Dialogs() {
  return (
    <Rows>
      <Row title="确认" onPress={() => showConfirm()} />
      <Row
        title="自选按钮"
        onPress={() =>
          showCustomConfirm({
            title: '删除此盘？',
            content: message,
            showCloseBtn: true,
            btnSource: [
              {text: '取消', textColor: '#646A73'},
              {text: '删除', textColor: '#E12F26'},
            ],
          })
        }
      />
      <Row
        title="图片标题"
        onPress={() =>
          showCustomConfirm({
            titleImage: {source: 'personalCenter/honor.png'},
            title: '',
            content: '这张盘只有本人能看。',
            btnSource: [{text: '知道了'}],
          })
        }
      />
      <Row
        title="删除"
        onPress={() =>
          DeleteModal.show({title: '删除此盘？', content: message, buttonArray: [{text: '取消'}, {text: '删除'}]})
        }
      />
      <Row title="很长的内容" onPress={() => showCustomConfirm({content: message.repeat(30), textAlign: 'left'})} />
      <Row title="Alert" onPress={() => Alert.show('提示', message, undefined, {showCloseBtn: true})} />
      <Row
        title="Popup"
        onPress={() =>
          Popup.show('实名认证', '身份证号码不正确', [{text: '取消'}, {text: '重填', style: {color: '#2F86FF'}}])
        }
      />
      <Row
        title="任意内容"
        onPress={() =>
          ModalSimple.show({
            view: (
              <View style={{padding: 24, borderRadius: 12, backgroundColor: '#fff'}}>
                <AdaptorText>点旁边关闭</AdaptorText>
              </View>
            ),
          })
        }
      />
      <Row
        title="选择列表"
        onPress={() => showPopupChooseList(['拍照', '从相册选择'].map(title => ({title, callback() {}})))}
      />
      <Row
        title="很长的选择列表"
        onPress={() =>
          showPopupChooseList(
            Array.from({length: 40}, (_, index) => ({title: `第${index + 1}项`, desc: '说明', callback() {}})),
          )
        }
      />
      <Row
        title="上升面板"
        onPress={() =>
          showRiseModal(
            <View style={{backgroundColor: '#fff', paddingVertical: 8}}>
              <Row title="拍照" onPress={() => closeRiseModal()} />
              <Row title="从相册选择" onPress={() => closeRiseModal()} />
            </View>,
            300,
          )
        }
      />
      <Row
        title="请稍候"
        onPress={() => {
          PublicState.showState('正在上传第 3 张图片，请不要离开这个页面');
          setTimeout(PublicState.closeState, 2000);
        }}
      />
    </Rows>
  );
}
