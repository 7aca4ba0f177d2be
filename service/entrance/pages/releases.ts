/** The answer to the update check. This service offers no releases, so every app has the newest version. */
const none = {
  hard: {versionName: '1.0.0', versionCode: 1, minVersionCode: 1, groups: '', updateMode: 'default'},
  hot: {version: '1.0.0', minContainerVersion: '1.0.0', groups: '', updateMode: 'default'},
};

export function release(path: string) {
  if (/^\/release\/zy\/ly\/lyGoogle\/update\/update(IOS)?1\.json$/.test(path)) return none.hard;
  if (/^\/release\/zy\/ly\/lyGoogle\/hotUpdate\/update(IOS)?1_[\w.-]+\.json$/.test(path)) return none.hot;
}
