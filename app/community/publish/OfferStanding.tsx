/*
 * Tells the owner of a chart with a running offer who may answer it, and gives them the ways to
 * change that. One request, `getPanAptData`, feeds all the rows: it is sent once the offer runs,
 * and again at either of two emitter events. The mode in the reply picks the rows, and a press on
 * one leads to another page, so nothing is changed here. The first reply can also open such a page
 * by itself.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet} from 'react-native';
import {ReleaseMode, TO_ONE_MASTER} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {Rows} from '../../ground/kit/Card.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';

type Offer = Reply<'dovAroZevoint', 'getPanAptData'>;
const RUNNING = 1;

/** Where the asker of a running question finds it again: what is left to choose, who is to answer, and how to raise the reward. */
export const OfferStanding = observer(function OfferStanding({page}: {page: ResultPageHandler}) {
  const {paipanId, isOwner, paipan} = page;
  // All three must hold: the viewer owns the chart, its offer is in the running state, and it
  // isn't of the kind that goes to one master. Otherwise nothing is requested and nothing drawn.
  const isRunning = isOwner && paipan.offerState === RUNNING && paipan.paipantype !== TO_ONE_MASTER;
  const [data, setData] = useState<Offer>();
  const choose = () => gotoCheck('releaseModeChoicePage', undefined, {paiPanId: paipanId});
  const appoint = () => gotoCheck('appointMasterPage', undefined, {paiPanId: paipanId, priceLevel: paipan.priceLevel});
  // Whoever has just paid is choosing already, on a page above this one.
  const [wasRunning] = useState(isRunning);
  // An effect event reads the newest `choose` and `appoint` without being a dependency, so the
  // effect below isn't run again for them. The mode `default` opens the choice, `personal` with an
  // empty list of masters opens the appointing, and `grab` opens nothing.
  const leadOn = useEffectEvent(({panAptUsers, reChangeModeData: offer}: Offer) => {
    if (!wasRunning) return;
    if (offer?.releaseMode === ReleaseMode.default) void choose();
    if (offer?.releaseMode === ReleaseMode.personal && !panAptUsers.length) void appoint();
  });
  useEffect(() => {
    if (!isRunning) return;
    const load = async () => {
      // A failure becomes undefined: the rows keep the last good reply, and the listeners can call
      // `load` without catching.
      const next = await ask('dovAroZevoint', 'getPanAptData', {paiPanId: paipanId}).catch(() => undefined);
      if (next) setData(next);
      return next;
    };
    // Nobody answers before that is settled. Who comes back without having chosen is left in peace.
    void load().then(first => first && leadOn(first));
    // Among the news may be an answer.
    const changes = ([ListenerManager.NAME.xuanshang, 'newsArrived'] as const).map(name =>
      emitter.addListener(name, load),
    );
    // Runs on leaving, and also when the offer stops or the chart changes, so that no listener
    // goes on asking for the former chart.
    return () => changes.forEach(change => change.remove());
  }, [isRunning, paipanId]);

  const offer = data?.reChangeModeData;
  if (!isRunning || !offer) return null;
  // An open offer that can be neither raised nor given to an appointed master has no row to show,
  // and would leave an empty `Rows`.
  if (offer.releaseMode === ReleaseMode.grab && !offer.canRaise && !offer.canAppoint) return null;
  const raise = () => gotoCheck('releasePage', undefined, {paipanId});
  return (
    <Rows>
      {offer.releaseMode === ReleaseMode.default && (
        <Row title="选择由谁解读" note="现在不选，稍后自动转为公开悬赏" onPress={choose} />
      )}
      {offer.releaseMode === ReleaseMode.grab && offer.canAppoint && (
        <Row title="改为指定大师" note="还没有大师抢到名额" onPress={appoint} />
      )}
      {offer.releaseMode === ReleaseMode.personal &&
        (data.panAptUsers.length ? (
          <Waiting masters={data.panAptUsers} until={offer.opensAt} note="过时转为公开悬赏" onPress={choose} />
        ) : (
          <Row title="还没有指定大师" note="现在不选，稍后自动转为公开悬赏" value="去选择" onPress={choose} />
        ))}
      {offer.canRaise && (
        <Row title="追加悬赏" note={`现在 ${paipan.offerAmount} 易币，请 ${offer.places} 位大师`} onPress={raise} />
      )}
    </Rows>
  );
});

type WaitingProps = {masters: Offer['panAptUsers']; until: number; note: string; onPress?(): void};

/** For whom the asker waits, and how long at most. */
function Waiting({masters, until, note, onPress}: WaitingProps) {
  // Called twice, for those who still owe an answer and for those who have given one. If A has
  // replied and B hasn't, `names(false)` is B, and the title waits for B alone.
  const names = (isReplied: boolean) =>
    masters
      .filter(master => master.isReplied === isReplied)
      .map(({appointUser}) => appointUser.name)
      .join('、');
  const awaited = names(false);
  // An empty string means that nobody is awaited, so the row names those who have answered and
  // drops the note and the time.
  if (!awaited) return <Row title={`${names(true)} 已解读`} onPress={onPress} />;
  return (
    <Row
      title={`等待 ${awaited} 解读`}
      note={note}
      value={
        <TimeLeft calm until={until} style={styles.time}>
          {left => left}
        </TimeLeft>
      }
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({time: {fontSize: type.text, color: colours.soft}});
