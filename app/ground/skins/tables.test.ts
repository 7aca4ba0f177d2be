/*
 * Checks the finished tables as a whole: which groups each theme holds, how many fields carry an
 * accent, that merging leaves the sources alone, and which skin the forum gets for its current
 * template. `entries` flattens nested tables into paths so that two of them can be compared field
 * by field.
 */
import {expect, test} from 'vitest';
import {getBusSkinByName, getBusSkins, getDefaultSkin, getLocSkin, skin} from './business/index.ts';
import {getSkin, provideForum} from './forum.ts';
import {themeNames} from './names.ts';
import {makePublicSkin} from './public/index.ts';

/** Every entry by its path, colours in one letter case. */
function entries(value: object, path = ''): [string, string][] {
  // For example {a: {b: '#fff'}} becomes ['a.b', '#FFF']. A null entry would make the recursion
  // throw, so the tables given to it must hold none.
  return Object.entries(value).flatMap(([key, entry]) =>
    typeof entry === 'object' ? entries(entry, `${path}${key}.`) : [[path + key, String(entry).toUpperCase()]],
  );
}

test('every theme holds the groups that pages look up', () => {
  const groups = Object.values(skin).flatMap(section => Object.keys(section));
  expect([Object.keys(skin).length, new Set(groups).size]).toEqual([26, 57]);
  // The order of the names counts too. As the keys of one object are unique, this also shows that
  // no two sections use the same group name.
  for (const held of Object.values(getBusSkins())) expect(Object.keys(held)).toEqual(groups);
  expect(themeNames.map(name => Object.keys(makePublicSkin(name)).length)).toEqual([39, 38, 38, 40, 38, 38, 38]);
  // A lifted group must not push out one of the shell's.
  expect(groups.filter(group => group in makePublicSkin('default'))).toEqual([]);
});

test.each([
  ['red', '#E51C23', 74],
  ['orange', '#FFB90F', 68],
])('%s puts its accent on as many fields as it was drawn with', (theme, accent, count) => {
  const usual = new Map(entries(skin));
  // Fields that have the accent in the default as well are left out of the count. The accent must
  // be written in capitals, as `entries` raises the values.
  const own = entries(getLocSkin(theme)!).filter(([path, value]) => value === accent && usual.get(path) !== accent);
  expect(own).toHaveLength(count);
});

test('a theme that leaves entries out has the default’s where they are merged, and changes no other table', () => {
  const before = JSON.stringify([skin, getLocSkin('green')]);
  expect(getLocSkin('green', 'lyResult')?.yaociAssistStyle).toEqual({btnColor: '#28B7A3', assistTextColor: '#000'});
  const merged = getBusSkinByName('green');
  expect(merged.lyResult.yaociAssistStyle).toEqual({...skin.lyResult.yaociAssistStyle, btnColor: '#28B7A3'});
  // Writes into one result on purpose: the next call must not see the pink, nor may the tables it
  // was built from.
  merged.reply.replyFloor.backgroundColor = 'pink';
  expect(getBusSkinByName('green').reply.replyFloor.backgroundColor).toBe(skin.reply.replyFloor.backgroundColor);
  expect(JSON.stringify([skin, getLocSkin('green')])).toBe(before);
  expect(getBusSkinByName()).toEqual(skin);
  expect(getDefaultSkin.reply.replyFloor).not.toBe(skin.reply.replyFloor);
});

test.each([
  [{template: 'sameLife', skin: 'default'}, '#28B7A3', false],
  [{template: 'community', skin: 'default'}, '#1B92ED', false],
  [{template: 'zyCircle', skin: 'default'}, '#FFFFFF', true],
  [{template: null, skin: 'default'}, '#28B7A3', false],
  [{template: 'unheard of', skin: 'default'}, '#28B7A3', false],
])('the forum %o has a skin', (current, colour, deliver) => {
  provideForum({current: () => current});
  expect(getSkin().homePageStyle.homePageColor).toBe(colour);
  expect('deliverStyle' in getSkin()).toBe(deliver);
});
