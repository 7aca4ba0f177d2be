/*
 * Searches one of the user's lists for the given words and draws the hits as paged rows. The
 * search function, the paged list and the row renderer are each made once and kept in state, so
 * the words, the kind and the picking mode count only as they were on the first render. A caller
 * that changes one of them has to mount the component anew, for instance with another key. A hit
 * becomes a topic, a row to tick, or a chart with acts that opens on a press.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {chartActs} from './chartActs.ts';
import {chartPicker} from './ChartPicker.ts';
import type {OwnRow} from './GroupedCharts.ts';
import {GroupType, kinds} from './GroupType.ts';
import {OwnChart} from './OwnChart.tsx';
import {minePlaces} from './places.ts';
import {useOpened} from './useOpened.ts';
import {askInChinese} from '../../ground/shell/languages/askInChinese.ts';

type Favourite = Reply<'publicPaiPan', 'searchMyCollectionNew'>['data'][number];
type Topic = Extract<Favourite, {searchType: 2}>['topic'];
type Found = OwnRow | Favourite;

/**
 * The property is looked for first, because chart rows of the other searches don't declare a
 * searchType.
 */
const isTopic = (found: Found): found is Extract<Favourite, {searchType: 2}> =>
  'searchType' in found && found.searchType === 2;
/**
 * The prefix keeps ids apart in a mixed list: topic 5 becomes "topic 5", while chart 5 stays 5.
 */
const idOf = (found: Found) => (isTopic(found) ? `topic ${found.topic.topicId}` : found.id);

type Props = {words: string; kind: GroupType; picks: boolean};

/** The rows of one of the user's lists that contain these words. Among the favourites there are topics, too. */
export const FoundCharts = observer(function FoundCharts({words, kind, picks}: Props) {
  const [search] = useState(() => askInChinese(words));
  const [found] = useState(
    () =>
      new PagedList<Found>(
        async ({start}) => {
          // Nobody picks a topic.
          const isMixed = kind === GroupType.MY_COLLECT && !picks;
          // Only favourites that are being browsed use the mixed search. With picks set, the same
          // kind falls back to searchMyCollection from kinds, as the other two kinds always do
          // with theirs.
          const action = isMixed ? 'searchMyCollectionNew' : kinds[kind].search;
          return search(
            async searchText => (await ask('publicPaiPan', action, {searchText, start})).data as Found[],
            start === 0,
          );
        },
        {id: idOf},
      ),
  );
  // An event's value is ignored, as any of the three may change which rows match. The list is the
  // same object for the whole life of the component, so this subscribes once and lets go on
  // unmount.
  useEffect(() => {
    const {deletePaipan, attention, xuanshang} = ListenerManager.NAME;
    const changes = [deletePaipan, attention, xuanshang].map(name =>
      emitter.addListener(name, () => void found.refresh()),
    );
    return () => changes.forEach(change => change.remove());
  }, [found]);
  const open = useOpened(() => found);
  // Topics have to be sorted out first, since chartActs and OwnChart read fields of a chart row.
  const [row] = useState(() => (each: Found) => {
    if (isTopic(each)) return <TopicRow topic={each.topic} />;
    if (picks) return <PickRow chart={each} />;
    const acts = chartActs(each, kind);
    return (
      <SwipeRow acts={acts}>
        <OwnChart chart={each} acts={acts} onPress={() => open(each)} />
      </SwipeRow>
    );
  });
  return (
    <PagedRows
      list={found}
      card
      row={row}
      waiting={<WaitingRows picture="square" />}
      empty="没有找到，换个词试试"
      keyboardDismissMode="on-drag"
    />
  );
});

/**
 * An observer of its own: the row renderer never changes, so the tick follows chartPicker only
 * because this component reads it while rendering.
 */
const PickRow = observer(({chart}: {chart: OwnRow}) => (
  <OwnChart chart={chart} checked={chartPicker.has(chart)} onPress={() => chartPicker.toggle(chart)} />
));

const TopicRow = ({topic}: {topic: Topic}) => {
  // The component is looked up at render time, and where none has been put in, the topic's row
  // stays empty.
  const {FavouriteTopic} = minePlaces.use;
  return (
    FavouriteTopic && (
      <Meanwhile>
        <FavouriteTopic topic={topic} />
      </Meanwhile>
    )
  );
};
