/*
 * Lets a master turn the taking of orders on or off, above a list of their orders that is either
 * waiting or answered. The switch and the list load apart from each other, and a failure of one
 * leaves the other in use. They are joined by `tries`, which grows with each load of orders and
 * gives a switch without a status another chance. Declining an order removes its row once the
 * service has agreed.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useMemo, useState} from 'react';
import {View} from 'react-native';
import type {Reply} from '../../ground/network/contract.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';
import {OfferCard} from './OfferCard.tsx';
import {orderNotice} from './ruleNotice.ts';
import {WaitingOffers} from './WaitingOffers.tsx';

/**
 * Both types are taken from the replies in the network contract, so a change there shows up here
 * as a type error.
 */
type Order = Reply<'dovAroZevoint', 'getMyOrders'>['data'][number];
type Status = Reply<'dovAroZevoint', 'getUserAptStatus'>['userAptStatus'];

const text = (key: string) => t(`bus.panApt.panAptSwitch.${key}`);

/** Whether a master takes orders, and the questions that wait for them or that they have answered. */
export const PanAptSwitchPage = observer(function PanAptSwitchPage() {
  // The index of the chosen chip, and at the same time the `isAnswered` that the service is sent:
  // 0 for waiting, 1 for answered.
  const [answered, showAnswered] = useState(0);
  const [tries, setTries] = useState(0);
  // A user who has found the way here needn't be led to it any more.
  useEffect(() => {
    if (orderNotice.isDue) orderNotice.told();
  }, []);
  // Each chip gets a fresh list, so orders of one kind can't end up among the other. `answered` is
  // also the key of PagedRows, which is therefore mounted anew along with it.
  const list = useMemo(
    () =>
      new PagedList<Order>(
        async ({start}) => (await ask('dovAroZevoint', 'getMyOrders', {start, isAnswered: answered})).data,
        {id: order => order.id, onLoaded: () => setTries(times => times + 1)},
      ),
    [answered],
  );
  return (
    <Page title={text('title')} scrolls={false}>
      <Switch tries={tries} />
      <Chips oneLine onGround names={[text('waiting'), text('answered')]} chosen={answered} onChoose={showAnswered} />
      <PagedRows
        key={answered}
        list={list}
        waiting={<WaitingOffers />}
        empty={
          <EmptyState
            text={text(answered ? 'noneAnswered' : 'noneWaiting')}
            action={text('toHall')}
            onPress={() => void gotoNamed('悬赏')}
          />
        }
        row={order => <OrderRow order={order} onDeclined={() => void list.rows.remove(order)} />}
      />
    </Page>
  );
});

/** It moves only when the service has taken the change. */
function Switch({tries}: {tries: number}) {
  // Undefined until the service has replied. Until then the switch isn't drawn, so it never shows
  // a guessed position.
  const [status, setStatus] = useState<Status>();
  const isMissing = !status;
  // If it couldn't be loaded, it is asked for again with the orders.
  useEffect(() => {
    // Once there is a status, further loads of orders end here and can't overwrite what the user
    // has switched since.
    if (!isMissing) return;
    // A failure is swallowed and `status` stays undefined. When the next load of orders raises
    // `tries`, say from 0 to 1, the effect runs again.
    ask('dovAroZevoint', 'getUserAptStatus').then(
      ({userAptStatus}) => setStatus(userAptStatus),
      () => {},
    );
  }, [isMissing, tries]);
  if (!status) return null;
  if (!status.hasAuth)
    return (
      <Rows>
        <Row
          title={text('notYet')}
          note={text('notYetNote')}
          onPress={() => gotoCheck('startExamPage').catch(() => {})}
        />
      </Rows>
    );
  // Any request that fails throws out of here before `setStatus`, so the switch stays where it
  // was.
  const turn = async (on: boolean) => {
    if (on && !status.isRead) {
      // Rules that haven't been read yet must be agreed to before the switch goes on. A no ends it
      // before anything is sent. Turning it off never asks.
      if (!(await confirm({title: text('rules'), content: text('rule'), action: text('agree')}))) return;
      await ask('dovAroZevoint', 'readRules', undefined, {busy: true});
    }
    await ask('dovAroZevoint', 'changeStatus', {status: on ? 1 : 0}, {busy: true});
    // Turning it on implies that the rules are read, so they aren't shown again. Turning it off
    // keeps `isRead` as it was.
    setStatus({...status, isRead: status.isRead || on, userStatus: on ? 1 : 0});
  };
  return (
    <Rows>
      <Row
        title={text('tip')}
        note={text('note')}
        on={status.userStatus === 1}
        // A refusal has been told.
        onToggle={on => void turn(on).catch(() => {})}
      />
    </Rows>
  );
}

function OrderRow({order, onDeclined}: {order: Order; onDeclined(): void}) {
  const decline = async () => {
    if (!(await confirm({title: text('declineTitle'), content: text('declineNote'), action: text('decline')}))) return;
    // The row goes only after the service has accepted. On a failure the order stays in the list.
    await ask('dovAroZevoint', 'declinePlace', {paiPanId: order.id}, {busy: true}).then(onDeclined, () => {});
  };
  // The card counts down to `answerBy`, the master's own limit, and falls back to the end of the
  // offer if that is 0 or absent. Only an order with the part 'taken' can be declined.
  return (
    <View>
      <OfferCard offer={{...order, offerStopTime: order.answerBy || order.offerStopTime}} />
      {order.part === 'taken' && (
        <View style={{alignItems: 'flex-end', marginTop: 8, marginHorizontal: 12}}>
          <Button small kind="plain" onPress={decline}>
            {text('decline')}
          </Button>
        </View>
      )}
    </View>
  );
}
