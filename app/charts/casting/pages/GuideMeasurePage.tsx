/*
 * Draws the page that leads from a question just read to a new one. The kind of that question,
 * taken from the page data, selects a stored entry, whose guide becomes a card of neighbouring
 * questions. Pressing one hands its own page name and data to `leadTo`, so the entry decides where
 * the press goes. The grid of topics below stands outside the loading part and doesn't depend on
 * the entry.
 */
import {StyleSheet, View} from 'react-native';
import {GuideMeasureController} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Card} from '../../../ground/kit/Card.tsx';
import {Loaded} from '../../../ground/kit/Loaded.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {usePageData} from '../../../ground/kit/usePageData.ts';
import {leadTo} from '../../../ground/shell/powers.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {TopicGrid} from '../TopicGrid.tsx';

/** Leads who has read somebody's question to one of their own: first to those of the same kind. */
export function GuideMeasurePage() {
  // Without page data the kind is 0, and without `type2` no question is marked as the one just
  // read.
  const {type1 = 0, type2} = usePageData<'guideMeasurePage'>();
  return (
    <Page title="我也要问">
      <View style={styles.head}>
        <AdaptorText role="heading" style={styles.greeting}>
          您想问什么？
        </AdaptorText>
        <AdaptorText style={styles.note}>选一件事，静下心来起一卦。问题可以再改。</AdaptorText>
      </View>
      <Loaded load={() => GuideMeasureController.getDataByType1IdAndType2Id(type1)}>
        {entry => entry && <Kind entry={entry} type2={type2} />}
      </Loaded>
      <TopicGrid without={type1} />
    </Page>
  );
}

/**
 * Taken from the controller's own result, minus the empty case that the page filters out before it
 * draws `Kind`.
 */
type Entry = NonNullable<Awaited<ReturnType<typeof GuideMeasureController.getDataByType1IdAndType2Id>>>;

/**
 * An empty guide gives a card with neither title nor questions, as `guide[0]` is read with care.
 */
const Kind = ({entry: {guide}, type2}: {entry: Entry; type2?: number}) => (
  <Card title={guide[0]?.pageData.type1Name}>
    <View style={styles.grid}>
      {guide.map(({pageName, pageData}) => {
        // The question just read stays pressable and is only tinted.
        const isSame = pageData.type2Id === type2;
        return (
          <Press
            key={pageData.type2Id}
            style={[styles.item, isSame && {backgroundColor: colours.accentSoft}]}
            onPress={() => leadTo(pageName, pageData)}
          >
            <AdaptorText numberOfLines={2} style={[styles.text, isSame && {color: colours.accentStrong}]}>
              {pageData.type2Name}
            </AdaptorText>
          </Press>
        );
      })}
    </View>
  </Card>
);

/**
 * With a basis of 40% two items fit in a row and a third wraps; growing then fills the row, so an
 * odd last one takes the full width.
 */
const styles = StyleSheet.create({
  head: {gap: 4, paddingHorizontal: space.padding, paddingTop: 24, paddingBottom: 8},
  greeting: {fontSize: type.greeting, lineHeight: 36, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.text, lineHeight: 22, color: colours.soft},
  grid: {flexDirection: 'row', flexWrap: 'wrap', gap: 10},
  item: {
    flexGrow: 1,
    flexBasis: '40%',
    minHeight: space.row,
    alignItems: 'center',
    borderRadius: 10,
    backgroundColor: colours.ground,
  },
  text: {fontSize: type.body, fontWeight: '500', color: colours.ink, textAlign: 'center'},
});
