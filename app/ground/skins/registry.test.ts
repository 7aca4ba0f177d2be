/*
 * Checks the registry through its exported calls: choosing a theme, adding groups later, writing
 * to a view and asking for groups that a theme lacks. Each test loads the modules afresh, so what
 * one chooses or adds doesn't reach the next.
 */
import {beforeEach, expect, test, vi} from 'vitest';
import {themeNames} from './names.ts';

/**
 * Only the type is named here. A plain import of values would load the registry once for the whole
 * run, before any reset.
 */
let app: typeof import('./registry.ts');
let forum: typeof import('./forum.ts');

// The registry keeps what was chosen and added, so each test starts an app of its own.
beforeEach(async () => {
  vi.resetModules();
  // Both come after the same reset, so this `forum` is the very instance that the new registry
  // passes its colour to.
  [app, forum] = [await import('./registry.ts'), await import('./forum.ts')];
});

type Shop = {productStyle: {color: string}};
const blue = {name: 'blue'};

test('before a theme is chosen screens find the default', () => {
  expect(app.getSkin().currentTheme.themeColor).toBe('#00AAEE');
  expect([app.getThemeColor(), app.getSkinName(), forum.getCurrentThemeColor()]).toEqual(['#00AAEE', undefined, '']);
});

// An unknown name is kept as it was given, but its colours are the default's. Letter case counts:
// 'Blue' is as unknown as 'purple'.
test.each([
  ['blue', '#2F86FF'],
  ['orange', '#FFD100'],
  ['purple', '#00AAEE'],
  ['Blue', '#00AAEE'],
])('choosing %s', (name, colour) => {
  app.setSkin({name});
  expect([app.getSkinName(), app.getThemeColor(), forum.getCurrentThemeColor()]).toEqual([name, colour, colour]);
});

test('an open view shows groups that are added later; the merged skin and other themes do not', () => {
  app.setSkin(blue);
  const view = app.getSkin<Shop>();
  // The null for red counts as nothing added, and pink is no theme, so its group is never looked
  // up.
  app.addSkins({blue: {productStyle: {color: 'tan'}}, red: null, pink: {productStyle: {color: 'pink'}}} as object);
  expect(view.productStyle?.color).toBe('tan');
  // `setSkin` built the merged skin from the additions of that moment, and this one came after.
  expect(app.skins).not.toHaveProperty('productStyle');
  app.setSkin({name: 'tomato'});
  expect(app.getSkin<Shop>().productStyle).toBeUndefined();
});

test('a group set on a view stays there, a value set inside a group is everybody’s', () => {
  const view = app.getSkin();
  // The assignment makes a property of the view itself, which hides the table's group; the next
  // line instead writes into the group that all views of the theme share.
  view.navigatorStyle = {...view.navigatorStyle, activeTintColor: 'navy'};
  view.publicTitleStyle.imgColor = 'navy';
  expect(view.navigatorStyle.activeTintColor).toBe('navy');
  expect(app.getSkin().navigatorStyle.activeTintColor).toBe('#0f0');
  expect(app.getSkin().publicTitleStyle.imgColor).toBe('navy');
});

test('a group that a theme does without is in the merged skin, and getStyle has it under every theme', () => {
  app.setSkin({name: 'red'});
  expect(app.getSkin().tabControlStyle).toBeUndefined();
  expect(app.skins.tabControlStyle?.tabBarActiveTextColor).toBe('#00AAEE');
  for (const name of themeNames) {
    app.setSkin({name});
    expect(app.getStyle('invitationStyle').savePhoneBtnBg).toBe('#FB1901');
    expect(app.getStyle('personalDataPageStyle').headFontColor).toBe('white');
  }
});

test('the business brings its groups to every theme, its release pages in place of the public ones', async () => {
  app.setSkin({name: 'red'});
  const colour = () => app.getSkin().releaseStyle.releasePageStyle.titleView.backgroundColor;
  expect(colour()).toBe('#f64a2f');
  (await import('./addBusSkinAll.ts')).addBusSkinAll();
  // The first reading left a made group in red's table, so this passes only if that group has
  // given way.
  expect(colour()).toBe('#E51C23');
  // Red has no picture of its own for the accurate choice: the default's shows through where the two are merged.
  expect(app.getSkin().functionButton.zhunImage).toBeUndefined();
  expect(app.skins.reply.functionButton.zhunImage).toBe('reply/feedbackWindow/select_accurate.png');
  app.setSkin(blue);
  // The calendar's own blue picture must not be painted over.
  expect(app.getSkin().calendarStyle.calendarButtonStyle.imgStyle).toEqual({width: 22, height: 22});
});
