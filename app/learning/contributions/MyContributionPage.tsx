import Plus from 'lucide-react-native/icons/plus';
import Search from 'lucide-react-native/icons/search';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {SelectionBar} from '../../ground/kit/Selectable.tsx';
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
  const [words, write] = useState<string>();
  const {articles} = contributionPlaces.use;
  const tabs = [
    ...(articles ? [{key: 'articles', name: articles.name, page: <articles.Page />}] : []),
    {key: 'video', name: '视频', page: <MyContributionList films={films} selection={selection} />},
    {key: 'albums', name: '视频集', page: <VideoAlbums />},
    {key: 'drafts', name: '草稿', page: <Drafts />},
  ];
  const [shown, show] = useState(() =>
    Math.max(
      0,
      tabs.findIndex(({key}) => key === wanted),
    ),
  );
  const isFilms = tabs[shown].key === 'video';
  const adds: Record<string, {name: string; onPress(): void} | undefined> = {
    articles: articles?.add,
    albums: {name: '新建视频集', onPress: () => router.push('videoAlbumsAdd')},
  };
  const add = adds[tabs[shown].key] ?? {name: '投稿视频', onPress: () => router.push('contributionPageV2')};
  const toggle = () => (selection.active ? selection.end() : selection.start());
  const search = () => {
    if (words) void films.search('').catch(() => {});
    write(words === undefined ? '' : undefined);
  };
  const remove = async () => {
    const ids = [...selection.ids];
    const content = '已经付款的人仍然可以观看。';
    if (!(await confirm({title: `删除 ${ids.length} 个视频？`, content, action: '删除', danger: true}))) return;
    await films.remove(ids);
    selection.end();
  };
  const right = (selection.active || (isFilms && films.shown.length > 0)) && (
    <TitleButton onPress={toggle}>{selection.active ? '完成' : '管理'}</TitleButton>
  );
  const buttons = !selection.active && (
    <View style={styles.buttons}>
      {isFilms && (
        <TitleButton icon={Search} onPress={search}>
          搜索视频
        </TitleButton>
      )}
      <TitleButton icon={Plus} onPress={add.onPress}>
        {add.name}
      </TitleButton>
    </View>
  );
  const footer = selection.active && (
    <SelectionBar selection={selection} all={films.shown.map(({id}) => id)}>
      <Button kind="danger" missing={!selection.ids.size && '请选择'} onPress={remove}>
        {selection.ids.size ? `删除 ${selection.ids.size} 个` : '删除'}
      </Button>
    </SelectionBar>
  );
  return (
    <Page title="我的投稿" scrolls={false} right={right} footer={footer}>
      {words !== undefined && (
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
      )}
      <Pager
        tabs={tabs.map(({name}) => name)}
        initialPage={shown}
        bar={controls => <TabBar {...controls} right={buttons} />}
        onChangeTab={index => {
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

const styles = StyleSheet.create({
  buttons: {flexDirection: 'row'},
  search: {paddingHorizontal: 12, paddingBottom: 8, backgroundColor: colours.card},
  tab: {flex: 1},
});
