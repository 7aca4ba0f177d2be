/*
 * Searches the shop's products and offers popular words as long as nothing is sought. The page
 * keeps the text in the field apart from the words last searched for, and only the latter decide
 * between results and suggestions. Each new search mounts a fresh Found, which owns the paged list
 * for its words.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {askShop} from './askShop.ts';
import {Liked} from './Liked.tsx';
import type {Product} from './records.ts';
import {Shelf} from './Shelf.tsx';
import {askInChinese} from '../../ground/shell/languages/askInChinese.ts';

/** Looks for products by words; before that it offers those that many look for. */
export function SearchResultsPage() {
  const {keyword = '', hotSearch = []} = usePageData<'SearchResultsPage'>();
  const [words, setWords] = useState(keyword);
  // Typing changes words alone, so no request goes out per letter; sought follows only through
  // take. Both start from the keyword of the page data, so a page opened with one shows its
  // results at once.
  const [sought, seek] = useState(keyword);
  // Sets field and search together. The field keeps the text as given while the search is trimmed;
  // an empty text ends the search and brings the popular words back, which is what clearing the
  // field does.
  const take = (text: string) => {
    setWords(text);
    seek(text.trim());
  };
  const search = () => {
    // An empty field, or one with spaces only, falls back to the first popular word, the same one
    // that stands there as the placeholder. The toast appears only when there is none.
    const asked = words.trim() || hotSearch[0];
    if (asked) take(asked);
    else Toast.show('请输入搜索内容');
  };
  return (
    <Page title="搜索商品" scrolls={false}>
      <View style={styles.search}>
        <SearchField
          autoFocus={!keyword}
          value={words}
          onChangeText={text => (text ? setWords(text) : take(''))}
          placeholder={hotSearch[0] ?? '搜索商品'}
          onSearch={search}
          maxLength={20}
        />
      </View>
      {sought ? (
        <Found key={sought} keyword={sought} />
      ) : (
        hotSearch.length > 0 && (
          <View style={styles.hot}>
            <AdaptorText style={styles.label}>热门搜索</AdaptorText>
            <Chips names={hotSearch} chosen={-1} onChoose={index => take(hotSearch[index])} />
          </View>
        )
      )}
    </Page>
  );
}

/**
 * Counts on its key in the page: search and list are made once per mount and would keep the old
 * words. Searching for the same words again leaves the key, and so the results, as they are.
 */
const Found = observer(function Found({keyword: words}: {keyword: string}) {
  const [search] = useState(() => askInChinese(words));
  // All pages go through the one search function made above, which is told whether the page asked
  // for is the first. The productId serves as the identity of a row.
  const [list] = useState(
    () =>
      new PagedList<Product>(
        ({page: pageNum, limit}) =>
          search(
            async keyword => (await askShop('productAction', 'search', {keyword, pageNum, limit})).products,
            pageNum === 1,
          ),
        {id: ({productId}) => productId},
      ),
  );
  // Tells that nothing was found only once the list has come to its end without rows; while it
  // loads or after a failure, the Shelf stays in charge.
  if (list.state === 'end' && !list.rows.length) return <Liked text={`没有找到与“${words}”相关的商品`} />;
  return <Shelf list={list} />;
});

const styles = StyleSheet.create({
  search: {paddingHorizontal: space.margin, paddingTop: space.margin},
  hot: {
    gap: 12,
    margin: space.margin,
    padding: space.padding,
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  label: {fontSize: type.side, color: colours.soft},
});
