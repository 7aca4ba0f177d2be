/*
 * Shows how often answers were judged right: TypeAccuracyRatePage for the user, by category, and
 * UserAdvantagePage for anybody by their id. Both load through Loaded and receive a list whose
 * first entry is the total, so each splits it off before going through the categories. The figures
 * come ready from the service; here they are only put into words.
 */
import {StyleSheet, View} from 'react-native';
import {getNumText} from '../../charts/paipan/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {Figure, Tiles} from '../../ground/kit/Tiles.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';

type Rate = Reply<'typeAccRateAction', 'getData'>['data'][number];

/**
 * Read once, when the module is loaded; both requests send this same value.
 */
const {paipanType} = Config.personal.myPaipan;
/** The service's names of categories carry one more character. */
const shortName = ({typeName}: Rate) => typeName.slice(0, -1);

/**
 * A percentage needs at least minRepNum answered and one judged; otherwise the text says that it
 * is still being counted. With a minimum of 10, 9 answered show no rate, while 20 answered, 8
 * judged and an accRate of 0.875 show 87.5%. An accRate of 0 with enough judged is a real result
 * and shows 0.0%.
 */
const getRateText = ({repPanNum, judgedNum, accRate}: Rate, minRepNum: number) =>
  repPanNum < minRepNum || !judgedNum ? '统计中' : `${(accRate * 100).toFixed(1)}%`;

/** How often the user was right, all in all and by what was asked about. */
export const TypeAccuracyRatePage = () => (
  <Page title="各类准确率">
    <Loaded load={() => ask('typeAccRateAction', 'getData', {paipanTypeId: paipanType})}>
      {({data: [total, ...rates], minRepNum}) => (
        <>
          <RateCard name="全部准确率" rate={total} minRepNum={minRepNum} />
          {rates.map(rate => (
            <RateCard key={rate.typeName} name={shortName(rate)} rate={rate} minRepNum={minRepNum} />
          ))}
          <AdaptorText style={styles.help}>
            准确率怎么算：求测人评为“准”的解读，占评过“准”和“不准”的解读的比例。“不确定”的不计，解读自己的卦也不计。解读满{' '}
            {minRepNum} 卦后显示。
          </AdaptorText>
        </>
      )}
    </Loaded>
  </Page>
);

/**
 * Used for the total and for each category alike, so the name is handed in: the total has a fixed
 * one, the categories their shortened one. minRepNum comes from the same reply as the rate and is
 * passed on to getRateText.
 */
const RateCard = ({name, rate, minRepNum}: {name: string; rate: Rate; minRepNum: number}) => (
  <Card>
    <View style={styles.head}>
      <AdaptorText style={styles.name}>{name}</AdaptorText>
      <AdaptorText style={styles.rate}>{getRateText(rate, minRepNum)}</AdaptorText>
    </View>
    <Tiles columns={3}>
      <Figure value={getNumText(rate.repPanNum)} label="解读的卦" />
      <Figure value={getNumText(rate.repNum)} label="解读条数" />
      <Figure value={getNumText(rate.accuracyNum)} label="评为准" />
    </Tiles>
  </Card>
);

/** What somebody is good at, the best first. */
export function UserAdvantagePage() {
  // Unlike the first page, this one can't be opened without data, as it must know whose categories
  // to show.
  const {userId} = usePageData<'userAdvantagePage'>();
  // The key is spelled paiPanTypeId for this action but paipanTypeId for getData, so the two
  // requests can't share one object.
  const load = () => ask('typeAccRateAction', 'getAdvantageData', {paiPanTypeId: paipanType, userId: Number(userId)});
  // The total is dropped, and a reply with nothing after it shows the empty state. The rows keep
  // the order of the reply; nothing is sorted here, so the words about the best coming first rest
  // on the service.
  return (
    <Page title="擅长的类别">
      <Loaded load={load}>
        {({data: [, ...rates]}) =>
          rates.length ? (
            <>
              <Rows>
                {rates.map(rate => (
                  <Row
                    key={rate.typeName}
                    title={shortName(rate)}
                    note={`解读 ${getNumText(rate.repPanNum)} 卦`}
                    value={`${(rate.accRate * 100).toFixed(1)}%`}
                  />
                ))}
              </Rows>
              <AdaptorText style={styles.help}>按求测人的评价统计，准确率高的在前。</AdaptorText>
            </>
          ) : (
            <EmptyState text="解读还不够多，暂时看不出擅长什么" />
          )
        }
      </Loaded>
    </Page>
  );
}

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 12, marginBottom: 12},
  name: {flexShrink: 1, fontSize: type.body, fontWeight: '600', color: colours.ink},
  rate: {fontSize: type.title, fontWeight: '600', fontVariant: ['tabular-nums'], color: colours.ink},
  help: {margin: space.margin + space.padding, fontSize: type.side, lineHeight: 20, color: colours.soft},
});
