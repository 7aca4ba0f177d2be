/*
 * Registers the page that recommends another app, together with its texts, and lets it be opened
 * without an account.
 */
import {initI18n} from '../../ground/shell/I18n.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

export {getAppList} from './getAppList.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    recommendApkPage: void;
  }
}

export function initApps() {
  const recommend = {
    title: '推荐应用',
    openBtn: '打开',
    installBtn: '安装',
    continueBtn: '继续',
    stopBtn: '暂停',
    downBtn: '下载',
    stopText: '已暂停',
    downloading: '开始下载',
    downloadNum: '次下载',
  };
  // The nesting forms the path `public.recommend`, under which both the page and
  // RecommendApkAction look up their words; renaming a key here means changing it there too.
  initI18n({zh_CN: {public: {recommend}}});
  const screen = lazyPage(() => import('./RecommendApkPage.tsx'), 'RecommendApkPage');
  initStackPages({recommendApkPage: {access: AccessType.ANON, screen}});
}
