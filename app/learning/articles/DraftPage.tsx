/*
 * Shows unfinished articles and videos under two tabs, and lets several be chosen and deleted
 * together. Each tab has its own selection and its own way to delete; the button, the bar and the
 * question work on whichever tab is open. Articles come from a model made for this page, videos
 * from the shared VideoContributeStore.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {ScrollView, StyleSheet} from 'react-native';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {SelectButton, SelectionBar} from '../../ground/kit/Selectable.tsx';
import {Selection} from '../../ground/kit/Selection.ts';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {FilmDrafts, VideoContributeStore} from '../contributions/index.ts';
import {ArticleDrafts} from './ArticleDrafts.ts';
import {DraftArticleView} from './DraftArticleView.tsx';

/** The tabs, as links number them. */
const [ARTICLES, VIDEOS] = [0, 1];
const EMPTY = '没有草稿。没写完的会留在这里';

/** What somebody has begun and not handed in. */
export const DraftPage = observer(function DraftPage() {
  const {pageType = VIDEOS} = usePageData<'DraftPage'>();
  const [vm] = useState(() => new ArticleDrafts());
  const [articles] = useState(() => new Selection<string>());
  const [films] = useState(() => new Selection());
  // The number may arrive as text, hence the conversion: '0' and 0 both open the articles.
  // Anything that doesn't convert to 0, such as 1 or 'x', opens the videos, as does a link without
  // a number.
  const [tab, show] = useState(Number(pageType) === ARTICLES ? ARTICLES : VIDEOS);
  useEffect(() => void VideoContributeStore.initData(), []);
  const {drafts} = VideoContributeStore;
  // The order has to match ARTICLES, VIDEOS and the names given to the Pager, since the tab's
  // index picks the entry. Built on each render, so that the keys in all follow the drafts.
  const parts = [
    {selection: articles, all: vm.keys, remove: () => vm.delDraft([...articles.ids])},
    {
      selection: films,
      all: drafts.map(({key}) => key),
      // Being async, it returns a promise whatever removeKeys does, and a throw becomes a
      // rejection that the handler in ask can take.
      remove: async () => VideoContributeStore.removeKeys([...films.ids]),
    },
  ] as const;
  const {selection, all, remove} = parts[tab];
  // The ids are read only when remove runs, after the question was answered.
  const ask = async () => {
    const question = {title: '确认删除所选内容？', action: '删除', wayOut: '我再想想', danger: true};
    if (!(await confirm(question))) return;
    // Drafts that are still there after a failure stay chosen.
    await remove().then(
      () => selection.ids.clear(),
      () => {},
    );
  };
  return (
    <Page
      title="草稿箱"
      scrolls={false}
      right={all.length > 0 && <SelectButton selection={selection} end="退出管理" />}
      footer={
        selection.active && (
          <SelectionBar selection={selection as Selection<string | number>} all={all} unit="篇" onRemove={ask} />
        )
      }
    >
      <Pager
        tabs={['文章', '视频']}
        initialPage={tab}
        bar={controls => <SimpleTabBar {...controls} />}
        onChangeTab={index => {
          // This is still the selection of the tab being left. Ending it here keeps choices from
          // living on out of sight.
          selection.end();
          show(index);
        }}
      >
        <ScrollView contentContainerStyle={styles.content}>
          <DraftArticleView vm={vm} selection={articles} empty={EMPTY} />
        </ScrollView>
        <ScrollView contentContainerStyle={styles.content}>
          {drafts.length ? <FilmDrafts selection={films} /> : <EmptyState text={EMPTY} />}
        </ScrollView>
      </Pager>
    </Page>
  );
});

const styles = StyleSheet.create({content: {flexGrow: 1, paddingBottom: 24}});
