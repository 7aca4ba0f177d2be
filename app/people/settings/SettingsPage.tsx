/*
 * Shows the settings menu, the upkeep of the app (cache, updates, recommended apps, identity) and
 * the logout button. The fixed rows come from the menu table, filtered by whether somebody is
 * logged in, and lead to their pages by name. Cache size, version and the list of apps are fetched
 * once after the first render and fill their rows as they arrive. Clearing the cache measures it
 * again, so that the row shows what is left.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Identity, IdentityVm} from '../../entrance/launch/index.ts';
import {getAppList} from '../../entrance/apps/index.ts';
import {WeChatNoticeCommon} from '../weChat/index.ts';
import {UpdateManager} from '../../entrance/updates/index.ts';
import {Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {cacheSize, clearPictures} from '../../ground/platform/pictureCache';
import {getVersion, isFpApp} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {clearAll} from '../../ground/shell/storage.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {Config} from './Config.ts';
import {LanguageChoice} from './LanguageChoice.tsx';
import {LogoutButton} from './LogoutButton.tsx';

/** Two groups: how the app behaves, and what it is. */
const menu: {text: string; page: string; forUsers?: boolean; isShowWeChatDot?: boolean}[][] = [
  [
    {text: '账号安全', page: 'accountAndSafe', forUsers: true},
    {text: '黑名单', page: 'blackListPage', forUsers: true},
    {text: '通知与提醒', page: 'noticeSettingPage', isShowWeChatDot: true},
    {text: '参数设置', page: 'soundControl'},
    {text: '功能开关', page: 'commonFunctionSwitch'},
  ],
  [
    {text: '关于我们', page: 'aboutUs'},
    {text: '产品说明', page: 'aboutProduct'},
    {text: '免责声明', page: 'aboutResponsibility'},
  ],
];

/**
 * Takes the last part of a key under homeSet; texts from elsewhere go through t with their full
 * key.
 */
const put = (name: string) => t(`bus.personalCenter.homeSet.${name}`);

export const SettingsPage = observer(function SettingsPage() {
  // Decides on the rows marked forUsers and on the logout button. Without a login the first group
  // shrinks from five rows to three.
  const isLogged = LoginContext.isLogged();
  const [version, setVersion] = useState('');
  const [size, setSize] = useState<string>();
  const [hasApps, setHasApps] = useState(false);
  // A failed measurement is swallowed and leaves the size as it was, undefined at first. Callers
  // can therefore await this without a catch.
  const measure = () =>
    cacheSize().then(
      bytes => setSize(sizeText(bytes)),
      () => {},
    );
  // The three requests don't wait for each other. Until they answer, the size and version are
  // blank and the row for recommended apps is absent; it stays absent if the list is empty or
  // fails.
  useEffect(() => {
    void measure();
    void getVersion().then(({versionName}) => setVersion(versionName));
    getAppList().then(
      apps => setHasApps(apps.length > 0),
      () => {},
    );
  }, []);

  const clearCache = async () => {
    const question = {
      title: put('clearCacheHintTitle'),
      content: put('clearCacheHintMessage'),
      action: put('yes'),
      danger: true,
    };
    if (!(await confirm(question))) return;
    // A failure here must not stop the steps below, so it is dropped, and the new measurement
    // tells what was really removed.
    await clearPictures().catch(() => {});
    clearAll(true);
    // Comes last, because a size taken before the clearing has ended would still count the old
    // pictures.
    await measure();
  };

  return (
    <Page title="设置" name="设置页">
      <LanguageChoice />
      {menu.map((rows, index) => (
        <Rows key={index}>
          {rows
            .filter(({forUsers}) => isLogged || !forUsers)
            .map(({text, page, isShowWeChatDot}) => (
              <Row
                key={page}
                title={text}
                dot={isShowWeChatDot && WeChatNoticeCommon.isShowDot()}
                onPress={() => leadTo(page)}
              />
            ))}
        </Rows>
      ))}
      <Rows>
        <Row title={put('clearCache')} value={size} onPress={clearCache} />
        <Row
          title={put('checkUpdate')}
          value={version}
          dot={UpdateManager.newVersion !== ''}
          onPress={() => void checkUpdate()}
        />
        {hasApps && <Row title={t('public.recommend.title')} onPress={() => router.push('recommendApkPage')} />}
        {Config.BzIdentity.switch && isFpApp() && (
          <Row
            title={t('bus.personalCenter.changeIdentity')}
            value={t(`bus.qiuceHome.${IdentityVm.identity === Identity.NEW_USER ? 'qiuceUser' : 'bzLover'}`)}
            onPress={() => leadTo('changeIdentity')}
          />
        )}
      </Rows>
      {isLogged && <LogoutButton leave={router.goBack} />}
    </Page>
  );
});

const MEGABYTE = 1024 * 1024;

/**
 * Two decimals below 100, whole numbers from there on: 1572864 bytes give 1.50M, 157286400 give
 * 150M.
 */
function sizeText(bytes: number) {
  const size = bytes / MEGABYTE;
  return `${size < 100 ? size.toFixed(2) : Math.round(size)}M`;
}

/**
 * The toast is for a falsy answer from offer(); after a truthy one nothing more is shown here.
 */
async function checkUpdate() {
  if (!(await UpdateManager.offer())) Toast.show('已经是最新版本');
}
