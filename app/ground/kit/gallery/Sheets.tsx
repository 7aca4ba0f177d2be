/*
 * Opens bottom sheets from rows: to choose, to act, to write, to share, and one written here. The
 * pickers get the current position and call back with a new one, which goes into state and so
 * returns as the value of the row. The other sheets from the kit only show a toast of what was
 * done. The sheet written here keeps its own input, takes its overlay from a hook and closes it
 * when its work is done.
 */
import Ban from 'lucide-react-native/icons/ban';
import Bookmark from 'lucide-react-native/icons/bookmark';
import Share from 'lucide-react-native/icons/share-2';
import {useState} from 'react';
import {View} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {BottomButtonPicker} from '../BottomButtonPicker.tsx';
import {BottomButtons} from '../BottomButtons.tsx';
import {BottomInputModal} from '../BottomInputModal.tsx';
import {BottomListPicker} from '../BottomListPicker.tsx';
import {BottomOptionModal} from '../BottomOptionModal.tsx';
import {BottomScalableModal} from '../BottomScalableModal.tsx';
import {BottomShareModal} from '../BottomShareModal.tsx';
import {Card, Rows} from '../Card.tsx';
import {Chips} from '../Chips.tsx';
import {Field} from '../Field.tsx';
import {FittedImage} from '../pictures/FittedImage.tsx';
import {useOverlay} from '../overlay.tsx';
import type {Columns} from '../pickers/linked.ts';
import {Wheel} from '../pickers/Wheel.tsx';
import {Row} from '../Row.tsx';
import {Sheet, showSheet} from '../Sheet.tsx';
import {Toast} from '../Toast.tsx';
import {WheelSheet} from '../WheelSheet.tsx';
import {WritingSheet} from '../WritingSheet.tsx';
import {sample, topics} from './samples.ts';

/**
 * Counts from `first` to `last` with both included, so 1 to 60 gives sixty rows.
 */
const count = (first: number, last: number, unit: string) =>
  Array.from({length: last - first + 1}, (_, index) => `${first + index}${unit}`);

/**
 * The rows of days depend on the other two columns, so the function needs the whole pick.
 * Positions [124, 1] stand for February 2024 and give 29 days; [125, 1] gives 28.
 */
const dates: Columns = ([year, month]) => [
  {label: '年', rows: count(1900, 2100, '年')},
  {label: '月', rows: count(1, 12, '月')},
  {label: '日', rows: count(1, new Date(1900 + year, month + 1, 0).getDate(), '日')},
];

/**
 * Keeps the order of `topics`, so that a position picked from this list also finds the word for
 * the row.
 */
const data = topics.map(text => ({text}));
/**
 * Position and number differ by one: position 0 is city 1.
 */
const cities = count(1, 60, ' 号城市').map(text => ({text}));
/**
 * Returns a handler instead of showing the toast at once. With a plain `Toast.show(text)` in its
 * place, the message would appear while the list of actions is being built.
 */
const say = (text: string) => () => Toast.show(text);

/** How a page writes a sheet of its own. */
function Rating() {
  // The handle by which this sheet closes itself, so `showSheet` needs no callback from the row
  // that opens it.
  const overlay = useOverlay();
  // -1 stands for no verdict yet and keeps the action disabled. Position 0 is a real answer, so
  // the test has to be `< 0` and not one for a falsy value.
  const [verdict, setVerdict] = useState(-1);
  // Optional, so it has no part in `disabled`.
  const [reason, setReason] = useState('');
  const submit = async () => {
    // Takes the place of a request: the promise returned to `onAction` stays pending for 800 ms,
    // and the sheet is closed only after that.
    await new Promise(done => setTimeout(done, 800));
    // `say` only makes the function here; it is `close` that receives it, to run it in its turn.
    overlay.close(say('已评价'));
  };
  return (
    <Sheet title="评价回答" action="提交" disabled={verdict < 0} onAction={submit}>
      <Chips names={['准', '不准', '不确定']} chosen={verdict} onChoose={setVerdict} />
      <Field label="觉得准的理由（选填）" value={reason} onChangeText={setReason} multiline maxLength={200} counts />
    </Sheet>
  );
}

export function Sheets() {
  // Row positions for 2024年1月31日, shared by the wheel on the page and the one in the sheet.
  const [date, setDate] = useState([124, 0, 30]);
  const [topic, setTopic] = useState(1);
  // Position 44 is city 45, well down the list, so the picker is opened with a choice that isn't
  // near the top.
  const [city, setCity] = useState(44);
  const columns = dates(date);
  // Looks each position up in the column of the same order, from the same `dates` that the wheels
  // use, so the text agrees with what they show.
  const written = date.map((row, column) => columns[column].rows[row]).join('');
  return (
    <>
      <Card>
        <Wheel columns={dates} picked={date} onPick={setDate} />
      </Card>
      <Rows>
        <Row
          title="滚轮"
          value={written}
          onPress={() => WheelSheet.show({title: '选择时间', columns: dates, picked: date, onPicker: setDate})}
        />
        <Row
          title="短词"
          value={topics[topic]}
          onPress={() =>
            BottomButtonPicker.show({
              title: '选择类别',
              data,
              activeIndex: topic,
              // The item is ignored and its position kept, as both `activeIndex` and the lookup in
              // `topics` need a position.
              onPicker: (_, index) => setTopic(index),
            })
          }
        />
        <Row
          title="列表"
          value={cities[city].text}
          onPress={() =>
            BottomListPicker.show({
              title: '选择城市',
              data: cities,
              activeIndex: city,
              // Must stay within `cities`: the row reads `.text` of the entry at this position on
              // every render and would throw without one.
              onPicker: (_, index) => setCity(index),
            })
          }
        />
        <Row
          title="要做的事"
          onPress={() =>
            BottomButtons.show({
              title: '换一张头像',
              buttons: [
                {text: '拍照', onPress: say('拍照')},
                {text: '从相册选择', onPress: say('从相册选择')},
                {text: '恢复默认头像', note: '现在的头像会被删除', danger: true, onPress: say('已恢复')},
              ],
            })
          }
        />
        <Row
          title="要做的事，有图"
          onPress={() =>
            BottomOptionModal.show({
              title: '这条悬赏',
              options: [
                {text: '分享', image: Share, onPress: say('分享')},
                {text: '收藏', image: Bookmark, onPress: say('收藏')},
                {text: '不再显示', image: Ban, onPress: say('不再显示')},
              ],
            })
          }
        />
      </Rows>
      <Rows>
        <Row title="自己写的" onPress={() => showSheet(<Rating />)} />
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
              // Resolves at once to a sample picture, so adding an image can be tried without a
              // camera or photo library.
              onImagePicker: async () => ({path: sample(600, 400, 210)}),
              onConfirm: text => Toast.show(text),
            })
          }
        />
        <Row
          title="写消息"
          onPress={() =>
            WritingSheet.show({
              draft: ['gallery', 1],
              placeholder: '说点什么',
              // Resolves to true whatever the text, so a send that fails isn't tried here.
              async onSend(text) {
                Toast.show(text);
                return true;
              },
            })
          }
        />
        <Row
          title="分享"
          onPress={() =>
            BottomShareModal.show({
              renderImage: (
                <FittedImage source={{uri: sample(270, 360, 210)}} style={{width: 270, height: 360, borderRadius: 8}} />
              ),
              // Shows the name of the chosen scene and shares nothing.
              share: scene => Toast.show(scene),
            })
          }
        />
        <Row
          title="可拉伸"
          onPress={() =>
            BottomScalableModal.show({
              maxHeight: 560,
              children: (
                <View style={{marginTop: 50, alignItems: 'center'}}>
                  <AdaptorText>拖动上沿改变高度</AdaptorText>
                </View>
              ),
            })
          }
        />
      </Rows>
    </>
  );
}
