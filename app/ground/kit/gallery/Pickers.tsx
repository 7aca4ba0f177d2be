/*
 * Tries a wheel, on the page and in a sheet, and two pickers of a topic. All of them hold
 * positions, not values. The wheel and its sheet share one date, and the two topic pickers share
 * one index, so a choice made in one shows in the other. The written date is worked out on each
 * render from the same columns that the wheel draws.
 */
import {useState} from 'react';
import {AdaptorText} from '../AdaptorText.tsx';
import {Card, Rows} from '../Card.tsx';
import {Row} from '../Row.tsx';
import {Toast} from '../Toast.tsx';
import {BottomButtonPicker} from '../BottomButtonPicker.tsx';
import {BottomListPicker} from '../BottomListPicker.tsx';
import type {Columns} from '../pickers/linked.ts';
import {Wheel} from '../pickers/Wheel.tsx';
import {WheelSheet} from '../WheelSheet.tsx';

/**
 * Includes both ends, hence the + 1: 1 to 12 gives twelve rows.
 */
const count = (first: number, last: number, unit: string) =>
  Array.from({length: last - first + 1}, (_, index) => `${first + index}${unit}`);

/**
 * Gets row positions, so year 124 means 2024. Day 0 of the following month is the last day of the
 * chosen one: for [124, 1] that is day 0 of March 2024, which gives 29 rows.
 */
const dates: Columns = ([year, month]) => [
  {label: '年', rows: count(1900, 2100, '年')},
  {label: '月', rows: count(1, 12, '月')},
  {label: '日', rows: count(1, new Date(1900 + year, month + 1, 0).getDate(), '日')},
];

const topics = '求职应聘 感情婚姻 财运生意 学业考试 健康疾病 出行搬迁 寻人寻物 官司诉讼 合作签约 其他'.split(' ');
const data = topics.map(text => ({text, value: text}));

export function Pickers() {
  const [date, setDate] = useState([124, 0, 30]);
  const [topic, setTopic] = useState(1);
  const columns = dates(date);
  // [124, 0, 30] reads 2024年1月31日. `join` writes a missing row as nothing, so a day beyond the
  // month's end would just vanish from the text.
  const written = date.map((row, column) => columns[column].rows[row]).join('');
  const choose = ({text}: {text: string}, index: number) => {
    setTopic(index);
    Toast.show(text);
  };
  return (
    <>
      <Card title="滚轮">
        <Wheel columns={dates} picked={date} onPick={setDate} />
        <AdaptorText style={{textAlign: 'center'}}>{written}</AdaptorText>
      </Card>
      <Rows>
        <Row
          title="选择时间"
          value={written}
          onPress={() => WheelSheet.show({title: '选择时间', columns: dates, picked: date, onPicker: setDate})}
        />
        <Row
          title="格子选择"
          value={topics[topic]}
          onPress={() => BottomButtonPicker.show({title: '选择类别', data, activeIndex: topic, onPicker: choose})}
        />
        <Row
          title="列表选择"
          value={topics[topic]}
          onPress={() =>
            BottomListPicker.show({title: '选择类别', data, activeIndex: topic, numberOfLines: 4, onPicker: choose})
          }
        />
      </Rows>
    </>
  );
}
