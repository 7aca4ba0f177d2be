/*
 * Takes a seeded chart through completeForMasters twice, with a real form and a drawn sheet. The
 * first call waits for the owner to press the button and saves; the second resolves without a
 * sheet, because the chart's id is remembered in the module.
 */
import {expect, test, vi} from 'vitest';
import {memberId} from '../../../../service/ground/account/index.ts';
import {startApp} from '../../../testing/app.ts';
import {draw, press, see} from '../../../testing/screen.tsx';
import {type PaiPan, PaiPanService} from '../../paipan/index.ts';
import {initCharts} from '../../paipan/index.ts';
import {initResult} from '../initResult.ts';
import {completeForMasters} from './CompletePanDataModal.tsx';

const {service, logIn} = await startApp({seed: true});
initCharts();
initResult(() => null);
const {db} = service;

test('an owner reads what becomes public, and the name that they noted for themselves does not', async () => {
  logIn('陆怀舟');
  const owner = memberId(db, '陆怀舟');
  const {id} = db.get<{id: number}>("SELECT id FROM chart WHERE userId = ? AND desc LIKE '走失的猫%'", owner)!;
  // Question, sex and age are all there, so only the unseen notes can bring up the sheet.
  db.update('chart', id, {name: '陆大明', sex: 1, age: 41, profession: '木匠'});
  const loaded = vi.fn<(chart: PaiPan) => void>();
  void PaiPanService.getPaiPanData(id).then(page => loaded(page!.paipan as PaiPan));
  // Lets time go on, which a request needs where it isn't answered at once.
  await vi.waitFor(() => expect(loaded).toHaveBeenCalled());
  const [[chart]] = loaded.mock.calls;
  await draw();
  const goesOn = vi.fn();
  void completeForMasters(chart, '继续支付').then(goesOn);
  await see('这几行会和占问一起公开');
  await press('继续支付');
  await vi.waitFor(() => expect(goesOn).toHaveBeenCalledWith(true));
  // The form of an unseen chart starts without the name, and submit saves that blank over the old
  // one.
  expect(db.get('SELECT name, profession FROM chart WHERE id = ?', id)).toEqual({name: '', profession: '木匠'});
  // They have seen it, and aren't asked at each try to pay.
  expect(await completeForMasters(chart, '继续支付')).toBe(true);
});
