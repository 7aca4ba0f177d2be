/*
 * Puts the user's contributions on tabs under one page, and owns the two objects its parts share:
 * the films and the selection. The list, the search field and the bar for removing work on these
 * same instances, so a search or a removal shows in the list without passing anything back. Which
 * tab is shown decides what the add button makes and whether films can be searched or selected.
 */
import Plus from 'lucide-react-native/icons/plus';
import SearchIcon from 'lucide-react-native/icons/search';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {SelectButton, SelectionBar} from '../../ground/kit/Selectable.tsx';
import {Selection} from '../../ground/kit/Selection.ts';
import {TabBar} from '../../ground/kit/TabBar.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {colours} from '../../ground/skins/look.ts';
import {Drafts} from './DraftRows.tsx';
import {MyContributionList} from './MyContributionList.tsx';
import {OwnFilms} from './OwnFilms.ts';
import {contributionPlaces} from './places.ts';
import {VideoAlbums} from './VideoAlbums.tsx';

/** What the user has contributed, and what has become of it. */
export const MyContributionPage = observer(function MyContributionPage() {
  const {tab: wanted} = usePageData<'MyContribution'>();
  const [films] = useState(() => new OwnFilms());
  const [selection] = useState(() => new Selection());
  const [isSearched, setSearched] = useState(false);
  const tabs = tabsOf(films, selection);
  // Places shift by one when articles are there: drafts is 3 with them and 2 without, so tabs are
  // found by key. An unknown or missing key gives -1, which becomes the first tab.
  const [shown, show] = useState(() => {
    const place = tabs.findIndex(({key}) => key === wanted);
    return Math.max(0, place);
  });
  const isFilms = tabs[shown].key === 'video';
  const {add = addFilms} = tabs[shown];
  // Folding the field away ends the search. The list needs another load only when a title was
  // really sought; words typed but never sent have changed nothing.
  const search = () => {
    // All are there again.
    if (isSearched && films.searchTitle) void films.search('').catch(() => {});
    setSearched(!isSearched);
  };
  return (
    <Page
      title="我的投稿"
      scrolls={false}
      right={(selection.active || (isFilms && films.shown.length > 0)) && <SelectButton selection={selection} />}
      footer={selection.active && <Chosen films={films} selection={selection} />}
    >
      {isSearched && <Search films={films} />}
      <Pager
        tabs={tabs.map(({name}) => name)}
        initialPage={shown}
        bar={controls => (
          <TabBar
            {...controls}
            right={!selection.active && <Acts add={add} onSearch={isFilms ? search : undefined} />}
          />
        )}
        onChangeTab={index => {
          // The selection holds ids of films, and its bar would otherwise stay and remove them
          // from under another tab.
          selection.end();
          show(index);
        }}
      >
        {tabs.map(({key, page}) => (
          <View key={key} style={styles.tab}>
            {page}
          </View>
        ))}
      </Pager>
    </Page>
  );
});

type Add = {name: string; onPress(): void};
const addFilms: Add = {name: '投稿视频', onPress: () => router.push('contributionPageV2')};
const addAlbum: Add = {name: '新建视频集', onPress: () => router.push('videoAlbumsAdd')};

/** What can be added on a tab is films, unless it names something else. */
function tabsOf(films: OwnFilms, selection: Selection): {key: string; name: string; page: ReactNode; add?: Add}[] {
  const {articles} = contributionPlaces.use;
  return [
    ...(articles ? [{key: 'articles', name: articles.name, page: <articles.Page />, add: articles.add}] : []),
    {key: 'video', name: '视频', page: <MyContributionList films={films} selection={selection} />},
    {key: 'albums', name: '视频集', page: <VideoAlbums />, add: addAlbum},
    {key: 'drafts', name: '草稿', page: <Drafts />},
  ];
}

const Acts = ({add, onSearch}: {add: Add; onSearch?(): void}) => (
  <View style={styles.buttons}>
    {onSearch && (
      <TitleButton icon={SearchIcon} onPress={onSearch}>
        搜索视频
      </TitleButton>
    )}
    <TitleButton icon={Plus} onPress={add.onPress}>
      {add.name}
    </TitleButton>
  </View>
);

/** Finds films by their titles. */
function Search({films}: {films: OwnFilms}) {
  // Kept here while typing: the films learn of the words on search only, so keystrokes cause no
  // requests.
  const [words, write] = useState('');
  return (
    <View style={styles.search}>
      <SearchField
        sunk
        autoFocus
        value={words}
        placeholder="搜索标题"
        onChangeText={write}
        onSearch={() => void films.search(words).catch(() => {})}
      />
    </View>
  );
}

const Chosen = observer(function Chosen({films, selection}: {films: OwnFilms; selection: Selection}) {
  const remove = async () => {
    // Copied before the question, so the number it names and the films removed are the same even
    // if the selection changes meanwhile. The selection ends last: a refusal or a failed request
    // leaves it as it was.
    const ids = [...selection.ids];
    const content = '已经付款的人仍然可以观看。';
    if (!(await confirm({title: `删除 ${ids.length} 个视频？`, content, action: '删除', danger: true}))) return;
    await films.remove(ids);
    selection.end();
  };
  // Takes in the films not yet out and the rows read so far of the opened group; folded groups and
  // pages still to come are left out.
  return <SelectionBar selection={selection} all={films.shown.map(({id}) => id)} onRemove={remove} />;
});

const styles = StyleSheet.create({
  buttons: {flexDirection: 'row'},
  search: {paddingHorizontal: 12, paddingBottom: 8, backgroundColor: colours.card},
  tab: {flex: 1},
});
