import {IDBFactory} from 'fake-indexeddb';
import {afterAll, beforeAll, beforeEach, expect, vi} from 'vitest';
import {type Service as Running, startService} from '../../service/server.ts';

type Service = Pick<Running, 'db' | 'outbox' | 'port'>;

/** A service for the tests of one file. Each of them begins on a device on which nobody has logged in. */
export function ownService(): Service {
  let service: Running;
  beforeAll(async () => {
    service = await startService({port: 0, seed: false});
  });
  afterAll(() => service.stop());
  beforeEach(() => {
    newDevice();
    // Or the fourth newcomer would have to solve a puzzle.
    service.db.run('DELETE FROM attempt');
    return () => void vi.useRealTimers();
  });
  return {
    get db() {
      return service.db;
    },
    get outbox() {
      return service.outbox;
    },
    get port() {
      return service.port;
    },
  };
}

/** Starts the app's login core as after a launch; what the device keeps stays from one start to the next. */
export async function launch(service: Service, device = 'phone') {
  vi.resetModules();
  const {HttpConfigStore} = await import('../ground/network/HttpConfigStore.ts');
  const {configNetwork, configSocket} = await import('../ground/network/configNetwork.ts');
  const {Config} = await import('../ground/shell/Config.ts');
  const host = `localhost:${service.port}`;
  localStorage.setItem('deviceId', device);
  const domainCheckConfig = {...configNetwork.domainCheckConfig, domains: [host]};
  Object.assign(Config.network, {domain: host, domains: [host], retryPause: 10, startTime: 0});
  HttpConfigStore.init({...configNetwork, domain: host, domainCheckConfig}, configSocket);

  const toasts: string[] = [];
  (await import('../ground/shell/Toast.ts')).provideToast(text => void toasts.push(text));
  const account = await import('../ground/account/index.ts');
  account.initLogin({});
  const {storedLogin} = await import('../ground/account/storedLogin.ts');
  const {emitter} = await import('../ground/shell/ListenerManager.ts');
  return {
    ...account,
    // Parts that only the pages of this folder use.
    ...(await import('../ground/account/forms/BindForm.ts')),
    ...(await import('../ground/account/forms/LoginForm.ts')),
    ...(await import('../ground/account/forms/outcome.ts')),
    ...(await import('../ground/account/forms/ProofForm.ts')),
    ...(await import('../ground/account/forms/RegisterForm.ts')),
    ...(await import('../ground/account/forms/ResetForm.ts')),
    ...(await import('../ground/account/LoginImageCheckVm.ts')),
    ...(await import('../ground/account/phoneBinding.ts')),
    ...(await import('../ground/account/SendCode.ts')),
    ...(await import('../ground/account/SmsCodeButton.ts')),
    ...(await import('../ground/account/SmsModel.ts')),
    vault: (await import('../ground/platform/vault')).vault,
    emitter,
    toasts,
    written: storedLogin.written,
  };
}

export type App = Awaited<ReturnType<typeof launch>>;

/** A device on which nobody has logged in, with a browser's protected storage. */
export function newDevice() {
  vi.stubGlobal('indexedDB', new IDBFactory());
  localStorage.clear();
}

export const codeFor = (service: Service, to: string) => service.outbox.sent.findLast(letter => letter.to === to)!.code;

export const PASSWORD = 'correct-horse';
/** Shows the service that the account is the user's own, as somebody does who knows the password. */
export const knowPassword = (app: App, password = PASSWORD) =>
  app.provideToLogin({
    showOwnerProof(onEnd) {
      const form = new app.ProofForm({onSuccess: () => onEnd(true)});
      form.setCredential(password);
      void form.prove().then(() => form.failure && onEnd(false));
    },
  });

let people = 0;

/** Makes a new account, as its owner would, and leaves them logged in. */
export async function register(app: App, service: Service, mail = `user${++people}@example.com`) {
  const form = new app.RegisterForm({principal: mail});
  await app.SmsModel.sendCode(mail, app.AccountType.EMAIL);
  form.setCredential(codeFor(service, mail));
  form.setFirstPassword(PASSWORD);
  form.setSecondPassword(PASSWORD);
  expect(form.available).toBe(true);
  form.doRegister();
  await vi.waitFor(() => expect(app.LoginContext.isLogged()).toBe(true));
  return {mail, userId: app.LoginContext.getLoginUid()};
}
