/*
 * Lays out rows for settings, people and money, with texts long enough to show how title, note and
 * value share the width. The two switches and the follow button change state kept here; the other
 * handlers are empty.
 */
import Coins from 'lucide-react-native/icons/coins';
import Wallet from 'lucide-react-native/icons/wallet';
import {useState} from 'react';
import {Button} from '../Button.tsx';
import {Card, Rows} from '../Card.tsx';
import {Disc} from '../Disc.tsx';
import {PersonRow} from '../PersonRow.tsx';
import {Price} from '../Price.tsx';
import {Row} from '../Row.tsx';
import {LONG, sample} from './samples.ts';

/**
 * Amounts reach `Price` as numbers, in coins or in yuan. The direction is in the number itself:
 * 300 for income, -1280 for a withdrawal, both marked `signed`.
 */
export function RowsSection() {
  // Both switches hang on this one flag, the second reversed: its `next` of true is stored as
  // false, so exactly one of them is on at a time.
  const [on, setOn] = useState(true);
  // Decides the button's kind and its word together: false gives a soft 关注, true a plain 已关注.
  const [followed, setFollowed] = useState(false);
  return (
    <>
      <Rows>
        <Row title="账号与安全" value="138****5678" onPress={() => {}} />
        <Row title="消息通知" on={on} onToggle={setOn} />
        <Row title="晚子时换日" note="二十三点以后算作第二天" on={!on} onToggle={next => setOn(!next)} />
        <Row title="关于我们" dot value="有新版本" onPress={() => {}} />
        <Row title={LONG} value="右边的内容也很长很长很长很长" onPress={() => {}} />
      </Rows>
      <Rows>
        <PersonRow
          name="云深不知处的小满姑娘"
          picture={sample(88, 88, 250)}
          note="高级咨询师 · 准确率 87% · 擅长感情婚姻"
          onPress={() => {}}
          right={
            <Button small kind={followed ? 'plain' : 'soft'} onPress={() => setFollowed(!followed)}>
              {followed ? '已关注' : '关注'}
            </Button>
          }
        />
        <PersonRow name="山月不知" mark="在线" onPress={() => {}} />
      </Rows>
      <Rows>
        <Row
          icon={<Disc icon={Coins} kind="gold" />}
          title="悬赏收入"
          note="今年换工作是否顺利"
          value={<Price coins={300} signed />}
          valueNote="12-22 21:08"
        />
        <Row
          icon={<Disc icon={Wallet} />}
          title="提现到支付宝"
          note="处理中"
          value={<Price yuan={-1280} signed />}
          valueNote="12-20 09:15"
        />
      </Rows>
      <Card title="擅长" onMore={() => {}}>
        <Price yuan={68} was={88} />
      </Card>
    </>
  );
}
