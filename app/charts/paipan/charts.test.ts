import {DatabaseSync} from 'node:sqlite';
import {afterAll, beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {createUser} from '../../../service/people/account/index.ts';
import {type Service, startService} from '../../../service/server.ts';
import {openSession} from '../../../service/ground/sessions.ts';
import {provideSqlite} from '../../ground/network/cache/sqlite.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {Config} from './Config.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {provideLogin} from '../../ground/shell/login.ts';
import {initStackPages} from '../../ground/shell/pages.ts';
import {initNavigation, type Page} from '../../ground/shell/navigation.ts';
import {put, remove} from '../../ground/shell/storage.ts';
import {provideToast} from '../../ground/shell/Toast.ts';
import {
  autoQigua,
  type CastingInput,
  getDataSource,
  getReleaseConfig,
  getSingleModeReleaseConfig,
  initCharts,
  loadReleaseConfig,
  LUN_GUA_MODE,
  lyGuaXiangHelpVm,
  type MethodForm,
  type PaiPanPage,
  PaiPanService,
  QiguaAction,
  qiguaInputDao,
  QiguaStore,
  ReceiveOrderStore,
  ShanCeController,
} from './index.ts';

const cache = new DatabaseSync(':memory:');
provideSqlite({
  open: async () => ({
    exec: async sql => cache.exec(sql),
    run: async (sql, values) => void cache.prepare(sql).run(...values),
    all: async (sql, values) =>
      cache
        .prepare(sql)
        .all(...values)
        .map(row => ({...row})) as any[],
    close: async () => {},
  }),
});

let service: Service;
let port = 0;
const told: string[] = [];
const opened: {name: string; data: PaiPanPage & {pid: number}}[] = [];
const toLogin = vi.fn();

async function start() {
  service = await startService({port, seed: false});
  port = service.port;
}

beforeAll(async () => {
  await start();
  const host = `localhost:${port}`;
  Object.assign(Config.network, {agreement: 'http://', domains: [host]});
  DomainUtil.initDomains('easy', [host]);
  provideToast(text => told.push(text));
  initNavigation({gotoPage: (name, data) => void opened.push({name, data: data as any})});
  initCharts();
});
afterAll(() => service.stop());

beforeEach(async () => {
  logIn(undefined);
  told.length = opened.length = 0;
  toLogin.mockClear();
  QiguaStore.remove();
  await qiguaInputDao._deleteAll();
});

const newUser = () => createUser(service.db, {nickName: '沈'});

function logIn(userId: number | undefined) {
  const loginData = userId === undefined ? undefined : openSession(service.db, userId, '');
  provideLogin({
    isLogged: () => userId !== undefined,
    userId: () => userId,
    loginData: () => loginData,
    toOneKeyLoginPage: toLogin,
  });
  return userId;
}

const charts = () => service.db.get<{n: number}>('SELECT count(*) AS n FROM chart')!.n;

/** A casting page whose forms give this input. */
function castingPage(input: Partial<CastingInput> = {}) {
  const action = new QiguaAction();
  const form = {
    setDisabled: vi.fn<MethodForm['setDisabled']>(),
    setDisabledButKeepData: vi.fn<MethodForm['setDisabledButKeepData']>(),
  };
  const record: CastingInput = {
    description: '',
    userName: '',
    sex: 3,
    type1: 4,
    type2: 401,
    inputTime: '2024-02-04 17:00',
    dateType: 0,
    isLeapMonth: false,
    qigua: 2,
    ...input,
  };
  action.qiguaInput = {getInputData: () => ({...record}), keepTime: vi.fn()};
  action.lyQigua1 = form;
  return {action, form};
}

test.each([
  ['在线起卦', 2, '0,2,1,3,0,1'],
  ['手工指定', 1, '1,1,1,1,1,1'],
  ['电脑自动', 6, autoQigua()],
  ['时间起卦', 5, {inputTime: '2024-02-04 17:00', dateType: 0, isLeapMonth: false} as const],
  ['单数起卦', 3, '123456789012'],
  ['双数起卦', 4, JSON.stringify({evenQigua1: '12', evenQigua2: '7', movingTime: true, evenNumbersSum: false})],
  ['汉字起卦', 9, '平安'],
  ['卦名起卦', 8, JSON.stringify({zhuguaCode: '111110', bianguaCode: '0'})],
  ['摇动起卦', 10, '3,3,3,3,3,3'],
])('%s reaches its chart, and saving it later changes no line', async (_, qigua, data) => {
  const {action, form} = castingPage({qigua});
  expect(action.checkInputData()).toBe(true);
  await action.qigua(data);
  expect(form.setDisabled).toHaveBeenCalledOnce();
  const [{name, data: page}] = opened;
  expect(name).toBe('publicResultPage');
  expect(page.paipan).toMatchObject({id: 0, qigua, type1Name: '财运/生意', type2Name: '近期财运'});

  logIn(newUser());
  const {pid} = await PaiPanService.savePaipan(page.paipan);
  const saved = await PaiPanService.getPaiPanData(pid);
  expect(saved?.guaxiang).toEqual(page.guaxiang);
});

test('a chart is saved once, however many ask for it and however often', async () => {
  const {action} = castingPage();
  action.checkInputData();
  await action.qigua('0,2,1,3,0,1');
  const {paipan} = opened[0].data;

  await expect(PaiPanService.savePaipan(paipan)).rejects.toBeUndefined();
  expect(toLogin).toHaveBeenCalledOnce();

  const userId = logIn(newUser());
  const before = charts();
  const answers = await Promise.all([PaiPanService.savePaipan(paipan), PaiPanService.savePaipan(paipan)]);
  answers.push(await PaiPanService.savePaipan({...paipan, desc: '补上的问题'}));
  expect(new Set(answers.map(({pid}) => pid)).size).toBe(1);
  expect(charts()).toBe(before + 1);
  expect((await PaiPanService.getPaiPanData(answers[0].pid))?.paipan).toMatchObject({userId, desc: '补上的问题'});
});

test('a cast outlives a service that is down and an app that ends', async () => {
  const {action, form} = castingPage({inputTime: '2024-02-04 17:00'});
  QiguaStore.set('能成吗？');
  await service.stop();
  action.checkInputData();
  await action.qigua('0,2,1,3,0,1');
  expect(form.setDisabledButKeepData).toHaveBeenCalledOnce();
  expect(action.qiguaInput?.keepTime).toHaveBeenCalledWith('2024-02-04 17:00');
  expect(form.setDisabled).not.toHaveBeenCalled();
  expect(told).toContain('网络异常，请检查网络后再试');

  QiguaStore.remove();
  const next = castingPage({qigua: 2});
  await next.action.initQiguaInputData();
  expect(told).toContain('上次起卦没有完成，已为您恢复');
  expect(next.action.state).toMatchObject({qigua: 2, inputTime: '2024-02-04 17:00', type1: 4, isUpdateDate: true});
  expect(next.action.qiguaData).toBe('0,2,1,3,0,1');
  // The number forms can't read coins.
  next.action.onQiguaTypeChange(4);
  expect(next.action.qiguaData).toBe('');
  next.action.onQiguaTypeChange(2);

  await start();
  next.action.checkInputData();
  await next.action.qigua(next.action.qiguaData);
  expect(opened[0].data.paipan.desc).toBe('能成吗？');
  expect(next.action.qiguaData).toBe('');
  expect(await qiguaInputDao._selectFirst()).toEqual([]);
});

test('a refused cast says why, opens nothing and is not offered again', async () => {
  const {action, form} = castingPage({inputTime: '2024-01-30 10:00', dateType: 1});
  action.checkInputData();
  await action.qigua('0,2,1,3,0,1');
  expect(told).toEqual(['起卦时间有误，请重新选择']);
  expect(form.setDisabled).toHaveBeenCalledOnce();
  expect(opened).toEqual([]);
  expect(await qiguaInputDao._selectFirst()).toEqual([]);
});

test('a second press before the answer casts nothing', async () => {
  const {action} = castingPage();
  action.checkInputData();
  await Promise.all([action.qigua('1,1,1,1,1,1'), action.qigua('1,1,1,1,1,1')]);
  expect(opened).toHaveLength(1);
});

test('a time left standing for more than an hour is pointed out, unless it was chosen', async () => {
  const minutesAgo = (minutes: number) => {
    const at = new Date(Date.now() - minutes * 60_000);
    const two = (number: number) => String(number).padStart(2, '0');
    return `${at.getFullYear()}-${two(at.getMonth() + 1)}-${two(at.getDate())} ${two(at.getHours())}:${two(at.getMinutes())}`;
  };
  const warned = async (minutes: number, isChosen = false) => {
    told.length = 0;
    const inputTime = minutesAgo(minutes);
    const {action} = castingPage({inputTime});
    if (isChosen) action.changeInputTime(inputTime, 0, false, true);
    action.checkInputData();
    await action.qigua('1,1,1,1,1,1');
    return told.length > 0;
  };
  expect([await warned(62), await warned(58), await warned(62, true)]).toEqual([true, false, false]);
});

test('with automatic saving the cast comes back saved, and a choice that can’t be read saves nothing', async () => {
  logIn(newUser());
  put('autoSavePan', 1, {autoSaveIsOpen: true});
  const {action} = castingPage();
  action.checkInputData();
  await action.qigua('1,0,1,0,1,0');
  expect(opened[0].data.paipan.id).toBe(opened[0].data.pid);
  expect(opened[0].data.pid).toBeGreaterThanOrEqual(1000);
  remove('autoSavePan', 1);
  expect(await PaiPanService.isAutoSavePaiPan()).toBe(false);
});

test('a saved chart is no new chart when it is saved again, whatever it asks by then', async () => {
  logIn(newUser());
  const {action} = castingPage();
  action.checkInputData();
  await action.qigua('1,0,1,0,1,0');
  const {pid, paipan} = await PaiPanService.savePaipan(opened[0].data.paipan);
  await PaiPanService.completePaiPanData({id: pid, desc: '后来补的'});
  expect((await PaiPanService.savePaipan({...paipan, desc: '再改'})).pid).toBe(pid);
});

test('a chart opens by its id, and its question again as a new one', async () => {
  logIn(newUser());
  const cast = {sex: 3, age: 0, type1: 4, type2: 401, chatRoomId: 0, qigua: 2, theTime: '2024-02-04 17:00', desc: '问'};
  const {pid = 0} = (await PaiPanService.saveLyPaiPan({...cast, input: '1,1,1,1,1,1', autoSave: true})) ?? {};
  await PaiPanService.goPaiPanPage(pid);
  await PaiPanService.republishPaiPan(pid);
  expect(opened.map(({data}) => data.paipan.desc)).toEqual(['问', '问']);
  expect(opened[1].data.paipan.id).not.toBe(pid);

  await PaiPanService.goPaiPanPage(7);
  await expect(PaiPanService.republishPaiPan(7)).rejects.toBeUndefined();
  expect(told).toEqual(['没有找到这个排盘', '没有找到这个排盘']);
  expect(opened).toHaveLength(2);
});

test('publishing an unsaved chart saves it first, and leaving the release shows it saved', async () => {
  const {action} = castingPage();
  action.checkInputData();
  await action.qigua('1,0,1,0,1,0');
  const {paipan} = opened[0].data;
  const page = {} as Page;
  const replaced = vi.fn();
  initNavigation({replacePage: replaced});

  await PaiPanService.saveAndReleasePan(paipan, page);
  expect(opened).toHaveLength(1);

  logIn(newUser());
  await PaiPanService.saveAndReleasePan(paipan, page);
  const {name, data} = opened[1] as any;
  expect(name).toBe('releasePage');
  expect(data).toMatchObject({paiPanTypeId: 0, releaseType: 0, priceMode: 0, goodsData: {subject: '咨询服务'}});
  await data.cancelFun();
  const saved = expect.objectContaining({paipan: expect.objectContaining({id: data.paipanId})});
  expect(replaced).toHaveBeenCalledWith('publicResultPage', saved, page);
});

test('each edition has the prices of its own release page', async () => {
  await loadReleaseConfig();
  expect(getReleaseConfig()).not.toEqual([]);
  expect(getSingleModeReleaseConfig()).toEqual([]);
  Config.appName = 'Fp';
  await loadReleaseConfig();
  Config.appName = 'Sx';
  expect(getSingleModeReleaseConfig()).not.toEqual([]);
});

test('changed data are told to other pages only once the service has taken them', async () => {
  logIn(newUser());
  const {action} = castingPage();
  action.checkInputData();
  await action.qigua('1,0,1,0,1,0');
  const {paipan} = opened[0].data;
  const {pid} = await PaiPanService.savePaipan(paipan);
  const heard = vi.fn();
  const subscription = emitter.addListener('checkPaiPanDataSuccess', heard);

  await PaiPanService.updatePaiPanData({...paipan, id: pid, desc: '改过的问题'});
  expect(heard).toHaveBeenCalledWith(expect.objectContaining({paiPanId: pid, description: '改过的问题'}));
  logIn(newUser());
  await expect(PaiPanService.updatePaiPanData({...paipan, id: pid, desc: '别人的'})).rejects.toBe(
    '只有排盘人才能修改！',
  );
  expect(heard).toHaveBeenCalledOnce();
  subscription.remove();
});

test('a quick cast resolves with its answer, with its refusal, or with nothing, and never fails', async () => {
  logIn(newUser());
  const cast = {sex: 3, age: 0, type1: 28, type2: -1, chatRoomId: 0, qigua: 2, theTime: '2024-02-04 17:00', desc: ''};
  expect(await PaiPanService.saveLyPaiPan({...cast, input: '1,1,1,1,1,1'})).toMatchObject({pid: 0, paipan: {id: 0}});
  const saved = await PaiPanService.saveLyPaiPan({...cast, input: '1,1,1,1,1,1', autoSave: true});
  expect(saved?.pid).toBeGreaterThanOrEqual(1000);
  expect(await PaiPanService.saveLyPaiPan({...cast, input: '1'})).toMatchObject({isSucc: -1});
  await service.stop();
  expect(await PaiPanService.saveLyPaiPan({...cast, input: '1,1,1,1,1,1'})).toBeUndefined();
  expect(await PaiPanService.getPaiPanData(1000)).toBeUndefined();
  await start();
});

test('a master’s switch goes back when the service doesn’t take it', async () => {
  const userId = logIn(newUser())!;
  service.db.run('UPDATE standing SET masterLevel = 3 WHERE userId = ?', userId);
  const store = new ReceiveOrderStore();
  await store.load();
  expect(store).toMatchObject({isShowSwitch: true, isFirstSelect: true, receive: false});
  expect(await store.toggle()).toBe(true);
  expect(await store.toggle()).toBe(false);
  expect(store.receive).toBe(false);
  await service.stop();
  await store.toggle();
  expect(store.receive).toBe(false);
  await start();
});

test('help is open to the members of its group, and closed again for the next user', async () => {
  logIn(newUser());
  provideLogin({groups: async () => [Config.lyLunGuaHelp.openGroupId]});
  lyGuaXiangHelpVm.setLunGuaMode(LUN_GUA_MODE.help);
  expect(lyGuaXiangHelpVm.isEnableFun()).toBeUndefined();
  await vi.waitFor(() => expect(lyGuaXiangHelpVm.isHelp()).toBe(true));

  logIn(newUser());
  emitter.emit('loginListener', true);
  provideLogin({groups: async () => []});
  expect(lyGuaXiangHelpVm.isHelp()).toBe(false);
  lyGuaXiangHelpVm.isEnableFun();
  await vi.waitFor(() => expect(lyGuaXiangHelpVm.isEnable).toBe(false));
});

test('shortcuts lead only to pages that there are', async () => {
  expect((await ShanCeController.getShanCeDataSource()).shanCeArray).toEqual([]);
  initStackPages({page_yaoGua: {screen: () => null}});
  const {shanCeArray} = await ShanCeController.getShanCeDataSource();
  expect(shanCeArray.map(row => row.length)).toEqual([5, 5]);
  await expect(getDataSource('none.json')).rejects.toBeDefined();
});
