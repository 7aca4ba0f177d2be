/*
 * Shows a paged list of charts that people asked about, under a header with slides of topics and a
 * line of category chips. The chosen chip is the only state: it determines which list is built,
 * and the list fetches its pages from the server. Pressing a row opens that chart.
 */
import {useCallback, useMemo, useState} from 'react';
import {StyleSheet} from 'react-native';
import {Chips} from '../../../ground/kit/Chips.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {PagedList} from '../../../ground/kit/PagedList.ts';
import {PagedRows} from '../../../ground/kit/PagedRows.tsx';
import {SectionHead} from '../../../ground/kit/SectionHead.tsx';
import {Slides} from '../../../ground/kit/Slides.tsx';
import {ask} from '../../../ground/network/ask.ts';
import type {Reply} from '../../../ground/network/contract.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {kinds} from '../../asking/index.ts';
import {ChartRow, lyTypeData, PaiPanService} from '../../paipan/index.ts';
import {TopicGrid} from '../TopicGrid.tsx';

type Asked = Reply<'quiCe', 'list'>['data'][number];

/** Two rows of the grid: what others ask stays in sight below it. */
const AT_ONCE = 8;
/**
 * Stands for no category at all. It can't clash with a real one, since `categories` keeps only
 * values above 0.
 */
const ALL = -1;
const categories = lyTypeData.filter(({value}) => value > 0);

/** Everything that people ask about, and what they have asked. */
export function PaiPanTypePage() {
  const [chosen, choose] = useState(0);
  // Chip 0 is "all", so the categories are shifted by one: chip 3 is `categories[2]`. A new choice
  // makes a new list that starts from its beginning, while other renders keep the list and its
  // loaded pages.
  const list = useMemo(() => askedAbout(chosen ? categories[chosen - 1].value : ALL), [chosen]);
  const row = useCallback(
    (asked: Asked) => (
      <ChartRow
        chart={asked}
        notes={[t('bus.asking.answers', {count: asked.replyNum})]}
        onPress={({id}) => void PaiPanService.goPaiPanPage(id)}
      />
    ),
    [],
  );
  // The page itself doesn't scroll, because the rows do, and the header moves along with them.
  // Twenty topics would give three slides, of 8, 8 and 4.
  return (
    <Page title={t('bus.asking.title')} scrolls={false}>
      <PagedRows
        card
        list={list}
        row={row}
        empty={t('bus.asking.none')}
        ListHeaderComponent={
          <>
            <Slides>
              {Array.from({length: Math.ceil(kinds.length / AT_ONCE)}, (_, page) => (
                <TopicGrid key={page} style={styles.slide} topics={kinds.slice(page * AT_ONCE, (page + 1) * AT_ONCE)} />
              ))}
            </Slides>
            <SectionHead onGround title={t('bus.asking.others')} />
            <Chips
              oneLine
              onGround
              names={[t('bus.asking.all'), ...categories.map(({name}) => name)]}
              chosen={chosen}
              onChoose={choose}
            />
          </>
        }
      />
    </Page>
  );
}

/**
 * The offset travels under the name `limit`. `selectType` tells the server whether to heed the
 * category: 0 for all, 1 for a certain one.
 */
const askedAbout = (type1ID: number) =>
  new PagedList<Asked>(
    async ({start}) => (await ask('quiCe', 'list', {limit: start, type1ID, selectType: type1ID === ALL ? 0 : 1})).data,
    {id: ({id}) => id},
  );

const styles = StyleSheet.create({
  // The dots stand in the card.
  slide: {flexGrow: 1, marginBottom: 0, paddingBottom: 26, alignContent: 'flex-start'},
});
