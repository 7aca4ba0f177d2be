/*
 * Lets the asker choose a level of reward and takes them through the payment, for a first
 * publication as well as for a raise. The page makes one `ReleaseStore` and shares it with the
 * components below. A press on a level calls `choose`, which builds a new `payment`, and from that
 * the button in the footer takes its price. `next` then waits for `pay` and replaces this page
 * with the one it answers.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {ProvenAnswer} from '../../charts/cases/index.ts';
import {type CardAnswer, ChartRow, joined, PaiPanService} from '../../charts/paipan/index.ts';
import {completeForMasters, showCompletePanDataModal} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Faces} from '../../ground/kit/Faces.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {PriceOption} from '../../ground/kit/PriceOption.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {PayManager} from '../../money/payments/index.ts';
import {cardOf, HelpInSight} from '../question/index.ts';
import {type Level, ReleaseStore} from './ReleaseStore.ts';

/** The prices of a question, and what each brings: one choice, and on to paying. */
export const ReleasePage = observer(function ReleasePage() {
  const {paipanId} = usePageData<'releasePage'>();
  // The initialiser runs once per mount, so the choice and the loaded data outlive each render.
  const [store] = useState(() => new ReleaseStore(Number(paipanId)));
  useEffect(() => {
    // A failed reload is swallowed, and the data already shown stays.
    const look = () => void store.load().catch(() => {});
    // The question is corrected in a sheet of its own.
    const change = emitter.addListener('checkPaiPanDataSuccess', look);
    // The reload may find the question running. Title, levels and prices then turn into those of a
    // raise.
    const paid = emitter.addListener('paidLater', look);
    return () => {
      change.remove();
      paid.remove();
    };
  }, [store]);
  const {payment, isRunning, data} = store;

  async function next() {
    // Read before `completeForMasters` can change the chart. If the question was still unwritten
    // at the press, that press ends after the writing, even when it went well: the button had
    // shown no price yet, and paying takes another press.
    const isWritten = data?.chart.desc;
    if (!data || (!isRunning && !(await completeForMasters(data.chart, '继续支付'))) || !isWritten) return;
    const step = await store.pay();
    // No step means that it isn't paid for, so the asker stays here with their choice.
    if (!step) return;
    // `chartId` and `orderId` are read only now, because `pay` may have set them anew. `isRunning`
    // is the value from the render before the payment and has to be: the store's own is true after
    // a first publication too, which would then pass for a raise.
    router.replace(step, {paiPanId: store.chartId, orderId: store.orderId, isRaised: isRunning});
  }

  return (
    <Page
      title={isRunning ? '追加悬赏' : '发布悬赏'}
      name="发布悬赏"
      footer={
        payment && (
          <Button disabled={payment.isReckoning} onPress={next}>
            {data?.chart.desc ? `去支付 ${payment.textOf()}` : '写下占问'}
          </Button>
        )
      }
    >
      <Loaded load={() => store.load()} onLeave={() => router.goBack()}>
        {() => <Choice store={store} />}
      </Loaded>
    </Page>
  );
});

const Choice = observer(function Choice({store}: {store: ReleaseStore}) {
  const {levels, isRunning, payment} = store;
  // Counts on `Loaded` drawing its child only after `load` has set the data; drawn earlier, this
  // would throw.
  const {chart, masters, online, faces, usualWait} = store.data!;
  const balance = PayManager.getBalance();
  // A running question keeps only the levels above its present one, so at the highest the list is
  // empty.
  if (!levels.length) return <EmptyState text="悬赏已经是最高一档" action="返回" onPress={() => router.goBack()} />;
  const tell = async (told: CardAnswer) => {
    // The answer is saved before the page is left; if saving fails, the asker stays.
    await PaiPanService.answerCard(chart.id, told);
    // Help stands with the chart, and nothing is sold meanwhile.
    if (told.need !== 'none') router.goBack();
  };
  // The note prefers the usual wait and falls back to the number of masters only when nobody is
  // online. With 3 online and a wait of 25 minutes it has `3 位在线` and `通常 30 分钟内回答`; a wait of 61
  // minutes would read `2 小时`. The chart can be pressed for completing only until the question
  // runs.
  return (
    <>
      <HelpInSight card={cardOf(chart)} answer={tell} />
      <Rows>
        <ChartRow chart={chart} strong onPress={isRunning ? null : () => void showCompletePanDataModal(chart)} />
      </Rows>
      <Card>
        <View style={styles.head}>
          <View style={styles.words}>
            <AdaptorText style={styles.title}>请几位大师解读？</AdaptorText>
            <AdaptorText style={styles.note}>
              {joined([
                online > 0 && `${online} 位在线`,
                usualWait !== undefined ? `通常 ${roughly(usualWait)}内回答` : !online && `${masters} 位大师`,
              ])}
            </AdaptorText>
          </View>
          <Faces people={faces} size={36} />
        </View>
        <View role="radiogroup" aria-label={readable('请几位大师解读', true)}>
          {levels.map(level => (
            <Offer key={level.priceLevel} store={store} level={level} />
          ))}
        </View>
      </Card>
      <Rows>
        {payment?.coupon && (
          <Row title="优惠券" note={payment.coupon.coupon.name} value={`−${payment.textOf(payment.amountOff)}`} />
        )}
        <Row title="余额" value={coinText(tenthsOf(balance))} onPress={() => leadTo('walletPage')} />
      </Rows>
      <AdaptorText style={styles.promise}>
        {isRunning ? '只需支付差额，已有的回答不受影响' : '悬赏 3 天，没有大师回答的名额按份退回易币'}
      </AdaptorText>
      <ProvenAnswer chart={chart} />
    </>
  );
});

/** Nobody counts on the minute. */
const roughly = (minutes: number) =>
  minutes <= 60 ? `${Math.ceil(minutes / 10) * 10} 分钟` : `${Math.ceil(minutes / 60)} 小时`;

/**
 * The words are promised for each master only where there are several. A level with 3 masters, 200
 * words and the right to appoint, but no place at the top, gives `每位 200 字起` and `可指定`.
 */
const promiseOf = ({masters, leastWords, canAppoint, isTop}: Level) =>
  joined([masters > 1 ? `每位 ${leastWords} 字起` : `${leastWords} 字起`, canAppoint && '可指定', isTop && '置顶']);

/**
 * The price comes from the store and not from the level, since a raise costs only the difference:
 * a level of 50 shows 20 when 30 has been offered already. The mark follows the store's
 * `priceLevel`, so a new choice takes it from the old one.
 */
const Offer = observer(function Offer({store, level}: {store: ReleaseStore; level: Level}) {
  const {priceLevel, name} = level;
  return (
    <PriceOption
      name={name}
      note={promiseOf(level)}
      yuan={store.priceOf(level)}
      isChosen={store.priceLevel === priceLevel}
      onPress={() => store.choose(priceLevel)}
    />
  );
});

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 8},
  words: {flex: 1, gap: 2},
  title: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  promise: {
    marginTop: space.margin,
    marginHorizontal: space.margin + space.padding,
    fontSize: type.side,
    lineHeight: 19,
    textAlign: 'center',
    color: colours.soft,
  },
});
