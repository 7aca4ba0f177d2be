/*
 * Gathers rows, dots, a shadowed card, buttons and fields on one screen, with long texts and
 * rising counts to show how they wrap and fill. The fields are controlled: each string goes down
 * as `value` and comes back through `onChangeText`. Nothing typed is checked or kept after the
 * component unmounts.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {getScreenWidth} from '../../shell/screen.ts';
import {colours} from '../../skins/look.ts';
import {ShadowView} from '../BoxShadowCard.tsx';
import {Button} from '../Button.tsx';
import {Card, Rows} from '../Card.tsx';
import {Field} from '../Field.tsx';
import {RedDot} from '../RedDot.tsx';
import {Row} from '../Row.tsx';

/**
 * Leaves room for the margin of 12 on both sides of the shadowed card: a screen 390 wide gives
 * 366. It is worked out once, as the module loads, so a later change of width doesn't reach it.
 */
const SHADOW = getScreenWidth() - 24;
const LONG = '这一行的标题写得很长，长到一行放不下，看看它怎样换行';

export function Controls() {
  const [phone, setPhone] = useState('138 0000 5678');
  // The error shown with this field is a fixed text, so it stays whatever is typed.
  const [code, setCode] = useState('4829');
  const [text, setText] = useState('');
  // Drives two switches. The second shows `!on` and stores `!next`, so turning it on sets this to
  // false and turns the first one off.
  const [on, setOn] = useState(true);
  return (
    <>
      <Rows>
        <Row title="账号与安全" value="138****5678" onPress={() => {}} />
        <Row title="消息通知" on={on} onToggle={setOn} />
        <Row title="晚子时换日" note="二十三点以后算作第二天" on={!on} onToggle={next => setOn(!next)} />
        <Row title="关于我们" dot value="有新版本" onPress={() => {}} />
        <Row title={LONG} value="右边的内容也很长很长很长很长" onPress={() => {}} />
      </Rows>
      <Card style={{flexDirection: 'row', gap: 24}}>
        {[0, 5, 12, 100].map(count => (
          <View key={count} style={{width: 36, height: 36, borderRadius: 18, backgroundColor: colours.ground}}>
            <RedDot number={count} />
          </View>
        ))}
      </Card>
      <ShadowView width={SHADOW} style={{margin: 12, marginBottom: 0}}>
        <View style={{borderRadius: 12, backgroundColor: colours.card}}>
          <Row title="有阴影的卡片" />
        </View>
      </ShadowView>
      <Card title="按钮" style={{gap: 12}}>
        <Button onPress={() => new Promise(done => setTimeout(done, 1500))}>发布提问</Button>
        <Button kind="soft">保存草稿</Button>
        <Button kind="danger">删除</Button>
        <Button busy>请稍候…</Button>
        <Button disabled>发布提问</Button>
      </Card>
      <Card title="输入" style={{gap: 12}}>
        <Field label="手机号" value={phone} onChangeText={setPhone} inputMode="tel" />
        <Field value={code} onChangeText={setCode} placeholder="验证码" error="验证码不正确，还可再试 4 次" />
        <Field value={text} onChangeText={setText} placeholder="说说你想问的事情" multiline />
      </Card>
    </>
  );
}
