/*
 * Shows the kit's rows, buttons, inputs and states side by side with sample data, so that their
 * looks can be compared. Nothing here reaches a server or is stored; the handlers open a sample
 * toast or dialog, wait, or do nothing.
 */
import {useState} from 'react';
import {AdaptorText} from '../AdaptorText.tsx';
import {Button} from '../Button.tsx';
import {Card, Rows} from '../Card.tsx';
import {Field} from '../Field.tsx';
import {showOverlay} from '../overlay.tsx';
import {Row} from '../Row.tsx';
import {EmptyState, FailedState, LoadingState} from '../States.tsx';
import {Toast} from '../Toast.tsx';

/**
 * The empty handlers matter: `Row` draws its arrow and reacts to a finger only when it has an
 * `onPress`. The first button returns a promise that settles after 1.5 seconds, to stand for slow
 * work.
 */
export function Controls() {
  // Only this field can be edited. The one with the error has a fixed value and ignores what is
  // typed.
  const [phone, setPhone] = useState('138 0000 5678');
  return (
    <>
      <Rows>
        <Row title="账号与安全" value="138****5678" onPress={() => {}} />
        <Row title="关于我们" dot value="有新版本" onPress={() => Toast.show('已保存，可在“我的排盘”中查看')} />
      </Rows>
      <Card title="按钮" style={{gap: 12}}>
        <Button onPress={() => new Promise(done => setTimeout(done, 1500))}>发布提问</Button>
        <Button
          kind="soft"
          onPress={() => showOverlay(<Card title="删除此盘？">{<AdaptorText>不能恢复</AdaptorText>}</Card>)}
        >
          保存草稿
        </Button>
        <Button kind="danger">删除</Button>
        <Button busy>请稍候…</Button>
        <Button disabled>发布提问</Button>
      </Card>
      <Card title="输入" style={{gap: 12}}>
        <Field label="手机号" value={phone} onChangeText={setPhone} />
        <Field value="4829" onChangeText={() => {}} error="验证码不正确，还可再试 4 次" />
      </Card>
      <Card>
        <EmptyState text="还没有排盘" action="去排盘" onPress={() => {}} />
      </Card>
      <Card>
        <FailedState text="网络不通" onPress={() => {}} />
      </Card>
      <Card>
        <LoadingState />
      </Card>
    </>
  );
}
