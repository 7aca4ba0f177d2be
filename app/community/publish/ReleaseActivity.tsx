/*
 * Lists the awards that belong to one order and lets the user collect them. The list is asked for
 * again whenever the order changes. Collecting doesn't load it anew but marks the award in the
 * local copy, which turns its button from receiving to looking.
 */
import {useEffect, useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';

type Activity = Reply<'activity', 'getActivityInfo'>['activities'][number];

const RECEIVED = 1;
const COUPON = 1;

/** The award for the publication, while a campaign runs; nothing otherwise. */
export function ReleaseActivity({orderId}: {orderId: number}) {
  const [activities, setActivities] = useState<readonly Activity[]>([]);
  useEffect(() => {
    const asked = {position: 'releaseResultPage', condition: orderId};
    // A failure is swallowed and leaves the list as it was; at first that is empty, and nothing is
    // drawn.
    ask('activity', 'getActivityInfo', asked).then(
      reply => setActivities(reply.activities),
      () => {},
    );
  }, [orderId]);
  if (!activities.length) return null;

  // The request comes first: if it is refused, neither the broadcast nor the change of state
  // happens, and the button stays there to be pressed again.
  const receive = async ({activityOrderId}: Activity) => {
    await ask('activity', 'getActivityAward', {activityOrderId}, {busy: true});
    ListenerManager.sendListener(ListenerManager.NAME.userDataUpdated);
    // Works on the newest list, so two awards collected at nearly the same time both stay marked.
    setActivities(all =>
      all.map(each => (each.activityOrderId === activityOrderId ? {...each, activityState: RECEIVED} : each)),
    );
  };
  // Only a coupon leads to the coupons; an award of another type leads to the bill.
  const look = ({activityAwardType}: Activity) =>
    void (activityAwardType === COUPON ? gotoCheck('couponCardPag') : gotoCheck('bill')).catch(() => {});
  return (
    <Rows>
      {activities.map(activity => {
        const {activityOrderId, activityDesc, userDesc, activityState} = activity;
        return (
          <Row
            key={activityOrderId}
            title={activityDesc}
            note={userDesc}
            right={
              activityState === RECEIVED ? (
                <Button small kind="plain" onPress={() => look(activity)}>
                  查看
                </Button>
              ) : (
                <Button small onPress={() => receive(activity).catch(() => {})}>
                  领取
                </Button>
              )
            }
          />
        );
      })}
    </Rows>
  );
}
