/*
 * Feeds a comment list and a PDF picker from records made in memory, so that reading, replying and
 * unlocking can be tried without a service. The records are made once, as the module loads, and
 * replies come from the same factory.
 */
import {View} from 'react-native';
import {Card} from '../Card.tsx';
import {CommentList, type CommentRecord} from '../comments/index.ts';
import {PdfPicker} from '../files/PdfPicker.tsx';
import {Toast} from '../Toast.tsx';
import {sample} from './samples.ts';

const names = ['沈知微', '林小满', '名字取得特别特别特别特别长的一位易友'];
/**
 * Last id given out. Being outside the component, it goes on counting after a remount, so a new
 * reply never takes an id already used.
 */
let latest = 0;
/**
 * Spreads `more` last, so a caller may replace any default. Id 4 gives user 4 % 3 = 1, and month
 * 10 is November, as months count from zero.
 */
const write = (text: string, more?: Partial<CommentRecord>): CommentRecord => {
  const id = ++latest;
  const user = {id: id % 3, name: names[id % 3], headPhotoSource: sample(48, 48, id * 70)};
  return {id, user, text, postTime: Date.UTC(2026, 10, id), ...more};
};

/**
 * Made first, so they hold ids 1 to 4. The first has no `preUserName`, since index 0 is falsy.
 */
const answers = ['应期在丑日。', '果然是那天！', '再问一句，还要等吗？', '不用等了。'].map((text, index) =>
  write(text, {preUserName: index ? names[index % 3] : undefined}),
);
/**
 * Arguments are evaluated before the call, so the nested answer takes id 6 and the comment around
 * it 7.
 */
const comments = [
  write('官鬼发动，<br /> 事情会有变化，但不坏。', {upSum: 12_345, subPost: answers[0], subPostsSum: 4}),
  write('这一卦我也看过，世爻空亡，先别急着决定。', {isUp: true, upSum: 3, subPost: write('说得对'), subPostsSum: 1}),
  write('', {price: 25}),
];

export function Comments() {
  return (
    <>
      <Card title="评论">
        <View style={{height: 520, marginHorizontal: -16}}>
          <CommentList
            authorUserId={1}
            loadComments={async page => (page === 1 ? comments : [])}
            loadSubComments={async () => answers}
            upComment={() => {}}
            replyComment={async text => {
              // Throwing in an async function rejects its promise, so a reply containing 失败 tries
              // out a failed send.
              if (text.includes('失败')) throw new Error(text);
              return write(text);
            }}
            onUnlock={({price}) => Toast.show(`解锁 ${price}`)}
          />
        </View>
      </Card>
      <Card title="文件">
        <View style={{height: 300}}>
          <PdfPicker onSelect={({name}) => Toast.show(name)} />
        </View>
      </Card>
    </>
  );
}
