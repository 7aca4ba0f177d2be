import Ban from 'lucide-react-native/icons/ban';
import Bookmark from 'lucide-react-native/icons/bookmark';
import Share from 'lucide-react-native/icons/share-2';
import {AdaptorText} from '../AdaptorText.tsx';
import {Rows} from '../Card.tsx';
import {Row} from '../Row.tsx';
import {Toast} from '../Toast.tsx';
import {TextInputModule} from '../bizUi/TextInputModule.tsx';
import {BottomInputModal} from '../BottomInputModal.tsx';
import {BottomScalableModal} from '../modals/BottomScalableModal.tsx';
import {ConfirmModal} from '../modals/ConfirmModal.tsx';
import {Modal} from '../modals/Modal.tsx';
import {RichTextModal} from '../modals/RichTextModal.tsx';
import {BottomButtons} from '../BottomButtons.tsx';
import {Image} from '../ui/Image.tsx';

const say = (text: string) => () => Toast.show(text);
const buttons = [
  {text: '拍照', onPress: say('拍照')},
  {text: '从相册选择', onPress: say('从相册选择')},
  {text: '删除', color: '#E12F26', onPress: say('删除')},
];
const options = [
  {text: '分享', image: Share, onPress: say('分享')},
  {text: '收藏', image: Bookmark, onPress: say('收藏')},
  {text: '不再显示', image: Ban, onPress: say('不再显示')},
];
const picture =
  "data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' width='600' height='400'><rect width='600' height='400' fill='%23EAF2FF'/><path d='M150 130h300M150 200h120M330 200h120M150 270h300' stroke='%232F86FF' stroke-width='28'/></svg>";
const html = `<h3>活动规则</h3><p>每天<b>首次</b>起卦，送 <span style="color:#E12F26">5 易币</span>。</p>
<ol><li>起卦后请写下所问之事。</li><li>同一件事，一天只算一次。</li></ol><p><br></p>
<p style="text-align:center"><img src="${picture}"></p><p>详见<a href="https://example.org/rules">完整规则</a>。<script>alert(1)</script></p>`;

export function Sheets() {
  return (
    <Rows>
      <Row title="选项" onPress={() => BottomButtons.show({title: '换一张头像', buttons})} />
      <Row title="选项，整宽" onPress={() => BottomButtons.show({title: '换一张头像', buttons, fill: true})} />
      <Row title="图标选项" onPress={() => Modal.showBottomOptions({options})} />
      <Row
        title="可拉伸"
        onPress={() =>
          BottomScalableModal.show({
            initHeight: 300,
            maxHeight: 560,
            children: <AdaptorText style={{marginTop: 50, textAlign: 'center'}}>拖动上沿改变高度</AdaptorText>,
          })
        }
      />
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
      <Row
        title="输入多行和图片"
        onPress={() =>
          BottomInputModal.show({
            title: '反馈',
            secondTitle: '说说哪里不准',
            placeholder: '至少写几个字',
            inputMultiline: true,
            inputMaxLength: 200,
            showCount: true,
            showImageAdd: true,
            forceImage: true,
            forceText: true,
            onImagePicker: async () => ({path: picture}),
            onConfirm: text => Toast.show(text),
          })
        }
      />
      <Row
        title="写消息"
        onPress={() => TextInputModule.show({placeholder: '说点什么', submit: text => Toast.show(text)})}
      />
      <Row
        title="分享图片"
        onPress={() =>
          Modal.showBottomImageShare({
            renderImage: <Image source={{uri: picture}} style={{width: 270, height: 180, borderRadius: 8}} />,
            share: scene => Toast.show(scene),
          })
        }
      />
      <Row
        title="警告"
        onPress={() => Modal.showWarn({title: '是否删除解析？', content: '删除后不能恢复。', onConfirm: say('已删除')})}
      />
      <Row
        title="提示"
        onPress={() =>
          Modal.showInfo({title: '修改头像', content: '每月可以修改一次头像，请选用清晰的照片。', autoClose: false})
        }
      />
      <Row
        title="确认"
        onPress={() =>
          ConfirmModal.show({title: '发布提问', content: '发布后会通知关注你的大师。', onConfirm: say('已发布')})
        }
      />
      <Row title="图文" onPress={() => RichTextModal.show({title: '活动说明', content: html})} />
    </Rows>
  );
}
