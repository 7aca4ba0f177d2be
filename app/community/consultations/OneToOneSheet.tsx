/*
 * Offers a master's paid readings in a sheet, or a reminder to the master while they take no
 * orders. OneToOneSheet loads the status and the level chosen last, then shows Readings or Closed
 * accordingly. Readings closes the sheet and starts the payment, and a paid order leads on to the
 * success page. Closed sends the reminder or leads to other masters.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {lastChoice, payFor} from '../../money/payments/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {PriceOption} from '../../ground/kit/PriceOption.tsx';
import {Sheet} from '../../ground/kit/Sheet.tsx';
import {FailedState, LoadingState} from '../../ground/kit/States.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {addSettings} from '../../ground/shell/Config.ts';
import {readable, t} from '../../ground/shell/I18n.ts';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';

export type Master = {id: number; name: string; headPhotoSource?: string; note?: string};
type Status = Reply<'dovAroZevoint', 'getStatus'>;
type Reading = Status['readings'][number];

/** What a master's own reading costs, or how to tell them that one would like it. */
export function OneToOneSheet({master}: {master: Master}) {
  const {id, name, headPhotoSource, note} = master;
  // Undefined means that the status is still being loaded, and 'failed' that the user may try
  // again. Anything else is the status, joined with the level chosen last, if there is one.
  const [status, setStatus] = useState<(Status & {last?: number}) | 'failed'>();
  useEffect(() => {
    // The effect runs again whenever `status` changes, so without this check every answer would
    // cause the next request. 'failed' stops here too, and a press on the failed state sets
    // undefined, which starts a new attempt.
    if (status) return;
    // Both are awaited together, so that Readings has the last choice when it first mounts. If
    // either rejects, the whole sheet counts as failed.
    const asked = Promise.all([ask('dovAroZevoint', 'getStatus', {userId: id}), lastChoice.of(READING)]);
    asked.then(
      ([known, last]) => setStatus({...known, last}),
      () => setStatus('failed'),
    );
  }, [id, status]);
  return (
    <Sheet title="一对一解读" choices flush={false}>
      <View style={styles.person}>
        <PersonRow name={name} picture={headPhotoSource} note={note} emblem="master" right={<Help />} />
      </View>
      {status === 'failed' ? (
        <FailedState text="没有打开，请检查网络" onPress={() => setStatus(undefined)} />
      ) : !status ? (
        <LoadingState />
      ) : status.isOpenApt ? (
        <Readings master={master} readings={status.readings} last={status.last} />
      ) : (
        <Closed master={master} isNoticeUser={status.isNoticeUser} />
      )}
    </Sheet>
  );
}

/** How appointments go, and what becomes of the money. */
function Help() {
  const overlay = useOverlay();
  const topic = {qId: Config.page.usualPage.appointTopicId, title: '预约说明'};
  return (
    <Button small kind="plain" onPress={() => overlay.close(() => leadTo('usualQuestionDetail', topic))}>
      说明
    </Button>
  );
}

/**
 * Declared below Help but read only when Help renders, by which time the module has been
 * evaluated.
 */
const Config = addSettings({page: {usualPage: {appointTopicId: 4}}});

/**
 * The key under which the chosen level is kept, and it must be the same for reading and writing.
 */
const READING = 'reading';

/**
 * Lets the user pick one reading and pay for it. The choice lives here, and the button always
 * names the price of the reading chosen at that moment.
 */
function Readings({master, readings, last}: {master: Master; readings: readonly Reading[]; last: number | undefined}) {
  const overlay = useOverlay();
  // Starts with the level chosen last if this master offers it, and otherwise with the first. With
  // levels 1 and 2 on offer, a last choice of 2 is taken up, while 3 falls back to 1. `readings`
  // must hold at least one entry.
  const [chosen, setChosen] = useState(readings.find(({level}) => level === last) ?? readings[0]);
  const choose = (reading: Reading) => {
    setChosen(reading);
    // Kept on choosing and not on paying, so the choice is remembered even if the user closes the
    // sheet.
    lastChoice.keep(READING, reading.level);
  };
  return (
    <>
      <View role="radiogroup" aria-label={readable('解读方式', true)}>
        {readings.map(reading => (
          <PriceOption
            key={reading.level}
            name={reading.name}
            note={`至少 ${reading.leastWords} 字`}
            yuan={reading.money}
            isChosen={reading.level === chosen.level}
            onPress={() => choose(reading)}
          />
        ))}
      </View>
      <AdaptorText style={styles.text}>
        支付后选一卦交给 TA，只有你们两人能看到。三天内没有解读，全额退回易币。
      </AdaptorText>
      <Button
        onPress={() => overlay.close(() => void buy(master, chosen))}
      >{`去支付 ${yuanText(chosen.money)}`}</Button>
    </>
  );
}

/**
 * Started through the closing of the sheet, so it must not rely on the state of Readings. The
 * master and the chosen reading are passed in for that reason.
 */
async function buy({id, name}: Master, {level, money}: Reading) {
  const paid = await payFor({
    busType: 'OneToOneBus',
    payData: {
      goodsId: id,
      level,
      orderName: `请 ${name} 一对一解读`,
      orderPrice: money,
      gotoPageName: 'oneToOneSuccessPage',
    },
  });
  // Any other end of the payment leaves the user where they were.
  if (paid.end === 'paid') router.push('oneToOneSuccessPage', {orderId: paid.answer.orderId});
}

/**
 * `status` gathers the remaining props, here only `isNoticeUser`. It gives the state its first
 * value, and after that the button follows the local state.
 */
function Closed({master: {id, name}, ...status}: {master: Master; isNoticeUser: boolean}) {
  const overlay = useOverlay();
  const [isNoticed, setNoticed] = useState(status.isNoticeUser);
  // The button is disabled only once the service has accepted the reminder. If the request
  // rejects, the two lines after it are skipped, and the press handler swallows the error, so the
  // user can try again.
  const remind = async () => {
    await ask('dovAroZevoint', 'noticeUser', {paiPanId: 0, noticeUserId: id}, {busy: true});
    setNoticed(true);
    Toast.show(t('bus.panApt.panAptBut.noticeUserSuccess'));
  };
  const others = () => void gotoCheck('masterRecommendPage');
  return (
    <>
      <AdaptorText style={styles.text}>{name} 现在没有接单。可以提醒 TA，或者请别的大师解读。</AdaptorText>
      <Buttons>
        <Button kind="soft" disabled={isNoticed} onPress={() => remind().catch(() => {})}>
          {isNoticed ? '已提醒 TA' : '提醒 TA'}
        </Button>
        <Button onPress={() => overlay.close(others)}>看看其他大师</Button>
      </Buttons>
    </>
  );
}

/**
 * The negative margin cancels the padding that PersonRow brings, which lines it up with the rest
 * of the sheet.
 */
const styles = StyleSheet.create({
  // The row brings the padding of a card.
  person: {marginHorizontal: -16},
  text: {fontSize: type.text, lineHeight: 22, color: colours.soft},
});
