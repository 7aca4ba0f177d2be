import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Params, Reply} from '../../ground/network/contract.ts';
import {getNavigation, type Page} from '../../ground/shell/navigation.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {WebViewPageUtil} from '../../entrance/web/index.ts';

type Word = Reply<'dictionaryAction', 'searchWord'>['data'][number];

/** The search page, as far as a search needs it. */
type SearchPage = Page & {isAll?: boolean};

/** Searches the dictionary of six-line terms for the search page. */
export class LyDictionarySearchVm {
  private readonly that: SearchPage;

  constructor(page: SearchPage) {
    this.that = page;
  }

  async searchData(params: Params<'dictionaryAction', 'searchWord'>) {
    const {data} = await ask('dictionaryAction', 'searchWord', params, {tells: true});
    // One answer holds all that there is.
    this.that.isAll = true;
    return data;
  }

  viewItem = ({item}: {item: Word}) => (
    <Press key={item.id} style={styles.chip} onPress={() => this.open(item.id)}>
      <AdaptorText style={styles.word}>{item.word}</AdaptorText>
    </Press>
  );

  /** In place of the search and of the dictionary page beneath it. */
  private open(id: number) {
    getNavigation().popPages(this.that, 2);
    LyDictionarySearchVm.goDictionary(id);
  }

  /** Opens the dictionary, at a word where one is named. */
  static goDictionary(id?: number) {
    const page = (path: string) => WebViewPageUtil.dealUrl(`/dictionaryAction/${path}`);
    const word = id === undefined ? '' : `#/${page(`content/6.html?id=${id}`)}`;
    WebViewPageUtil.gotoWebViewPage(page('list/6.html?appId=10') + word, {title: '六爻词典', hideTitle: false});
  }
}

const styles = StyleSheet.create({
  chip: {paddingHorizontal: 14, margin: 4, borderRadius: 22, backgroundColor: colours.ground},
  word: {fontSize: type.text, color: colours.ink},
});
