/*
 * Takes a guest's cast as far as a stored chart in a started app, with the login and the phone
 * binding played by the test. Saving answers nothing for the guest and nothing after a binding
 * without a number; with a number it answers the id under which the question is found.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../../testing/app.ts';
import {loginStore, PhoneNumBindAction, provideToLogin} from '../../../ground/account/index.ts';
import {initCharts} from '../../paipan/index.ts';
import {qiguaEntity} from '../QiguaEntity.ts';
import {GuidedCast} from './GuidedCast.ts';

const {service, logIn} = await startApp();
initCharts();

test('a guest casts; the chart is kept once it has an owner who can be reached', async () => {
  const cast = new GuidedCast(qiguaEntity({desc: '钥匙在哪里？'}));
  cast.tosses = [0, 1, 1, 2, 0, 1];
  await cast.cast();
  expect(cast.answer?.guaxiang.zhugua.name).toBeTruthy();
  expect(await cast.save()).toBeUndefined();
  logIn();
  const bound = (phoneNum: string) => () => {
    loginStore.setUser({userInfo: {...loginStore.getUser().userInfo, phoneNum}});
    PhoneNumBindAction.onDismissed();
  };
  const answer = (phoneNum: string) =>
    provideToLogin({
      // The microtask lets this method return before the binding is dismissed.
      showPhoneBind() {
        queueMicrotask(bound(phoneNum));
        return () => {};
      },
    });
  answer('');
  expect(await cast.save()).toBeUndefined();
  answer('13800138000');
  expect(service.db.get('SELECT "desc" FROM chart WHERE id = ?', (await cast.save())!)).toEqual({desc: '钥匙在哪里？'});
});
