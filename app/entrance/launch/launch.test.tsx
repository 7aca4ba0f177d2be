/*
 * Plays the start as a user meets it: the consent dialog, the question of identity, and the launch
 * advert with its countdown. The components are really drawn and pressed, while fetch and the
 * advert feature are replaced by fakes. UserPolicyTips, Config and IdentityVm hold their state for
 * the whole module, so a test that changes it has to put it back where a later one depends on it.
 */
import {draw, pass, press, shown} from '../../testing/screen.tsx';
import {Text} from 'react-native';
import {beforeEach, describe, expect, test, vi} from 'vitest';
import {Config} from './Config.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {init} from '../../ground/shell/I18n.ts';
import {router} from '../../ground/shell/router.ts';
import {get, put, remove} from '../../ground/shell/storage.ts';
import {AdvertisePage} from './AdvertisePage.tsx';
import {provideAdverts} from './adverts.ts';
import {ChoiceIdentityPage} from './ChoiceIdentityPage.tsx';
import {Identity, IdentityVm} from './IdentityVm.ts';
import {LaunchStore} from './LaunchStore.ts';
import {UserPolicyTips} from './UserPolicyTips.tsx';

beforeEach(() => init());

describe('the question of consent', () => {
  const agreed = vi.fn();
  // Callbacks stay in their Set after they have run, so one spy serves the whole block and is only
  // cleared between tests.
  UserPolicyTips.addAgreeCallback(agreed);
  beforeEach(() => {
    agreed.mockClear();
    // Left true by an earlier test, it would keep openTips from running the callbacks.
    UserPolicyTips.isHaveAgree = false;
  });

  test('stays until it is answered, and is not asked again after that', async () => {
    remove('userpolicy', 1);
    await draw();
    expect(await UserPolicyTips.openTips()).toBe(true);
    // A start that failed further on is tried again.
    expect(await UserPolicyTips.openTips()).toBe(true);
    await pass(0);
    // The second openTips found the dialog open and kept it.
    expect(document.querySelectorAll('[role=dialog]')).toHaveLength(1);
    expect(agreed).not.toHaveBeenCalled();
    await press('同意');
    await pass(500);
    expect([shown(), agreed.mock.calls.length, UserPolicyTips.isHaveAgree]).toEqual(['', 1, true]);
    expect(await get('userpolicy', 1)).toEqual({userpolicyType: true});
    expect(await UserPolicyTips.openTips()).toBe(false);
  });

  test('is open again below the text that was read, whether that came or not', async () => {
    // A record that says false is no consent: hasConsented accepts nothing but true.
    put('userpolicy', 1, {userpolicyType: false});
    await draw();
    await UserPolicyTips.openTips();
    await pass(0);
    await press('《隐私政策》');
    await vi.waitFor(() => press('返回'));
    await pass(500);
    expect(shown()).toContain('不同意');
    expect(agreed).not.toHaveBeenCalled();
    // The question was left unanswered, and the module would hold on to the open dialog.
    UserPolicyTips.close();
  });

  test('is not asked where this edition has none', async () => {
    Config.userPolicyTips = false;
    expect([await UserPolicyTips.openTips(), agreed.mock.calls.length]).toEqual([false, 1]);
    Config.userPolicyTips = true;
  });
});

test('newcomers of the four-pillars edition say once who they are, whatever a slow service answers after that', async () => {
  const {appName} = Config;
  Config.appName = 'Fp';
  // Holds the service's replies back until the user has answered.
  let answer = () => {};
  const answered = new Promise<void>(resolve => (answer = resolve));
  vi.stubGlobal('fetch', async () => {
    await answered;
    return new Response(JSON.stringify({isSucc: 1, registered: true}));
  });
  const redraw = await draw(<ChoiceIdentityPage>应用</ChoiceIdentityPage>);
  await vi.waitFor(() => press('我是新人想请人看看，或者刚开始学'));
  expect(shown()).toBe('应用');
  // The late reply would make the user OLD_USER, but load drops it because the identity is no
  // longer DEFAULT_USER.
  answer();
  await pass(0);
  expect(IdentityVm.isNewUser()).toBe(true);
  expect(await get('identity', 1)).toEqual({identity: Identity.NEW_USER});
  await redraw(null);
  vi.unstubAllGlobals();
  Config.appName = appName;
});

describe('the launch', () => {
  // Without a pageName a press would only be logged, and the advert would stay.
  const picture = {name: '新课', source: {uri: 'data:image/png;base64,'}, pageName: 'help'};
  const onEnd = vi.fn();
  const visible = vi.fn();
  const jumped = vi.fn();
  emitter.addListener('closeAnimation', visible);

  // Draws the page around a fresh store and returns how often adverts were counted as shown.
  async function launch(advert: object | undefined, policyShown = false) {
    const countShown = vi.fn();
    provideAdverts({pickForLaunch: async () => advert, countShown, jumpAdvertise: jumped});
    const store = new LaunchStore({policyShown, onEnd});
    await draw(
      <AdvertisePage launch={store}>
        <Text>应用</Text>
      </AdvertisePage>,
    );
    return countShown.mock.calls.length;
  }

  beforeEach(() => vi.clearAllMocks());

  test('shows an advert for its five seconds, and then the app', async () => {
    expect(await launch(picture)).toBe(1);
    const seen = [shown()];
    for (let second = 0; second < 5; second++) {
      await pass(1000);
      seen.push(shown());
    }
    // Six texts for five seconds: start takes the 5 down to 4 at once, four ticks lead to 0, and
    // the fifth finds 0 and ends.
    expect(seen).toEqual(['跳过 4', '跳过 3', '跳过 2', '跳过 1', '跳过 0', '应用']);
    expect([onEnd.mock.calls, visible.mock.calls]).toEqual([[[false]], [[true]]]);
  });

  test('goes on at once when the advert is skipped', async () => {
    await launch(picture);
    await press('跳过 4');
    // Longer than the whole countdown, to show that the stopped timer does not call onEnd again.
    await pass(6000);
    expect([shown(), onEnd.mock.calls]).toEqual(['应用', [[false]]]);
    expect(jumped).not.toHaveBeenCalled();
  });

  test('opens what the advert is for as soon as pages can be opened', async () => {
    await launch(picture);
    await press('新课');
    await pass(0);
    expect([shown(), onEnd.mock.calls, jumped.mock.calls]).toEqual(['应用', [[true]], []]);
    // The jump waits for navigationReady, although the app is on the screen already.
    router.setAppNavigation({} as never);
    await pass(0);
    expect(jumped.mock.calls).toEqual([[picture]]);
  });

  // The last number is how often the advert is counted. It is 1 under the open question of
  // consent, because start counts the advert before it looks at policyShown.
  test.each([
    ['there is none', undefined, false, 0],
    ['it has no picture', {name: '视频'}, false, 0],
    ['the question of consent is open', picture, true, 1],
  ])('shows no advert when %s', async (_, advert, policyShown, counted) => {
    expect(await launch(advert, policyShown)).toBe(counted);
    expect([shown(), onEnd.mock.calls]).toEqual(['应用', [[false]]]);
  });
});
