/*
 * Runs ResultPageAction against a real service on this machine. The service is stopped and started
 * again around a cast, to see that the tosses and their time outlast a failure. Toasts and opened
 * pages are caught in two arrays, which the checks read.
 */
import {afterEach, beforeAll, expect, test, vi} from 'vitest';
import {startService} from '../../../service/server.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {Config} from './Config.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {initNavigation} from '../../ground/shell/navigation.ts';
import {provideToast} from '../../ground/shell/Toast.ts';
import {qiguaEntity} from './QiguaEntity.ts';
import {ResultPageAction} from './ResultPageAction.ts';
import {castingTexts} from './texts.ts';

const told: string[] = [];
const opened: {paipan: {input: string; theTime: string; type1: number; qigua: number}}[] = [];
/**
 * Port 0 lets the system choose. The second start takes the chosen port again, since the
 * configured domain still points to it.
 */
let port = 0;

async function start() {
  const service = await startService({port, seed: false});
  port = service.port;
  return service;
}

beforeAll(() => {
  initI18n(castingTexts);
  provideToast(text => told.push(text));
  initNavigation({gotoPage: (_, data) => void opened.push(data as never)});
});

afterEach(() => void vi.useRealTimers());

test('six tosses stay until they have their chart, which is that of their own hour, and only digits make a number', async () => {
  // Only Date is faked, so the timers that the network and the landing coins need go on running.
  vi.useFakeTimers({toFake: ['Date'], now: new Date(2024, 1, 4, 22, 59)});
  const service = await start();
  Object.assign(Config.network, {agreement: 'http://', domains: [`localhost:${port}`], retryNum: 0});
  DomainUtil.initDomains('easy', Config.network.domains);
  const page = new ResultPageAction(qiguaEntity({type1Id: 15, type2Id: 1501}));
  // One press throws and the next lets land, so 12 presses make 6 tosses.
  for (let press = 0; press < 12; press++) page.yaoGua();
  const codes = page.lines.map(({value}) => value).join();
  expect(page.guaArr).toHaveLength(6);
  await service.stop();
  await page._qiguaYao();
  expect(page.lines).toHaveLength(6);

  // The next day has begun.
  vi.setSystemTime(new Date(2024, 1, 4, 23, 1));
  const again = await start();
  // The second call finds isQiguaing set and returns, so one page opens.
  await Promise.all([page._qiguaYao(), page._qiguaYao()]);
  expect(opened.map(({paipan}) => paipan)).toMatchObject([
    {qigua: 2, input: codes, type1: 15, theTime: '2024-02-04 22:59'},
  ]);
  expect(page.lines).toEqual([]);

  // Emptied in place, because the toast callback pushes to this same array.
  told.length = 0;
  for (const typed of ['', '12 3', '1234567890123']) await page.skipPage(typed);
  expect(told).toEqual(Array(3).fill('请输入1到12位数字'));
  await page.skipPage('0');
  expect(opened[1].paipan).toMatchObject({qigua: 3, input: '0', theTime: '2024-02-04 23:01'});
  await again.stop();
});
