import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {I18n} from '../../ground/shell/I18n.ts';
import {WebViewPageUtil} from '../../entrance/web/index.ts';

export type DictionaryWord = Reply<'dictionaryAction', 'searchWord'>['data'][number];

/** The dictionary of six-line terms, whose pages are the service's. */
export const LyDictionarySearchVm = {
  searchWords: async (searchText: string) =>
    (await ask('dictionaryAction', 'searchWord', {searchText, language: I18n.getLanguage()})).data,

  /** Opens the dictionary, at a word where one is named. */
  goDictionary(id?: number) {
    const page = (path: string) => WebViewPageUtil.dealUrl(`/dictionaryAction/${path}`);
    const word = id === undefined ? '' : `#/${page(`content/6.html?id=${id}`)}`;
    WebViewPageUtil.gotoWebViewPage(page('list/6.html?appId=10') + word, {title: '六爻词典', hideTitle: false});
  },
};
