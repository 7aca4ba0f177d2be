import {expect, test} from 'vitest';
import {linkTo} from '../app/entrance/links/handleUrl.ts';
import {createUser} from '../service/ground/account/index.ts';
import {startApp} from './phone.ts';

const app = await startApp();
const {db} = app.service;

const castLink = (desc: string) => {
  const cast = {qigua: 2, qiguaData: '1,0,3,0,1,0', inputTime: '2026-12-24 12:40', desc, description: desc, sex: 3};
  return `/?${linkTo('publicResultPage', {cast: {...cast, type1: 0, type2: 0}})}`;
};

test('a guest says with one press what is meant, and reads on where they were', async () => {
  const phone = await app.phone();
  await phone.follow(castLink('随便看看'));
  await phone.getByText('想先看哪方面？').first().waitFor();
  const below = async () => (await phone.getByText('更多', {exact: true}).boundingBox())!.y;
  const before = await below();
  // The card learns its own height a moment after it is drawn. No finger is that quick.
  await phone.rest();
  const matter = phone.getByRole('button', {name: '别的'}).locator('xpath=preceding-sibling::*[1]');
  const name = await matter.textContent();
  await matter.click();
  await phone.getByText(`按「${name}」看`).waitFor();
  expect(await below()).toBeCloseTo(before, 0);
  await phone.restart();
  await phone.tap(`按「${name}」看`);
  await phone.getByRole('button', {name: '别的'}).waitFor();
});

test('who isn’t well gets help in the place of all that is sold; it stays with the chart, and with its owner', async () => {
  const phone = await app.phone();
  await phone.follow(castLink('孩子交给姐姐带，行吗？我累了'));
  await phone.tap('不好，或不放心');
  await phone.tap('心里撑不住');
  await phone.getByRole('button', {name: '拨打 12356'}).waitFor();
  await phone.restart();
  await phone.getByRole('button', {name: '拨打 12356'}).waitFor();
  expect(
    await phone
      .getByText(/找大师|趋吉|更多/)
      .filter({visible: true})
      .count(),
  ).toBe(0);
  // Nothing in the address, which people pass on, tells of it.
  expect(decodeURIComponent(phone.url())).not.toMatch(/despair|need/);

  // All the rest comes back as soon as they say so, and help stays in sight, also once the chart is saved.
  await phone.tap('都好，看卦');
  const email = 'tired@example.com';
  createUser(db, {nickName: '累了', email});
  await phone.tap('保存，看推演');
  await phone.logIn(email);
  await phone.getByText('拨打 12356').waitFor();
  await expect.poll(() => db.get('SELECT need FROM chartNeed')).toEqual({need: 'none'});
  await expect.poll(() => phone.url()).not.toContain('cast');
  await phone.restart();
  await phone.getByText('找大师解读').waitFor();
  await phone.getByText('拨打 12356').waitFor();
  await phone.tap('需要帮忙');
  await phone.tap('有人叫我转钱');
  await phone.getByRole('button', {name: '拨打 110'}).waitFor();
});
