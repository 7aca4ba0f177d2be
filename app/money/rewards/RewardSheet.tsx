/*
 * Lets a user thank a person with a gift or with coins, and sees the payment through. The single
 * state `thanks` holds the choice, and the price, the button's words and the request are derived
 * from it. If the purse covers the price, the reward is saved while the sheet is open; otherwise
 * the sheet closes first, and a gift is paid for directly while coins are bought and then given.
 * Each way that succeeds ends in onGiven, with the saved reward and the choice.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {purse} from '../../ground/account/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Faces} from '../../ground/kit/Faces.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {Option} from '../../ground/kit/Option.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Stepper} from '../../ground/kit/Stepper.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {readable, spellsSigns} from '../../ground/shell/I18n.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {enoughCoins} from '../../ground/account/index.ts';
import {payFor} from '../payments/index.ts';
import {Config} from './Config.ts';

export type Saved = Reply<'reward', 'saveReward'>['data'];
type Gift = Reply<'giftReward', 'loadListV2'>['giftArray'][number];

/** What is rewarded, as the service finds it. */
export type Rewarded = {rewardType: number; rewardReplyId: number; paiPanId: number};

/** One thing: a gift, or coins as they are written. */
export type Thanks = {giftID: number; giftNum: number} | {coins: string};

type Props = {
  rewarded: Rewarded;
  /** The person whom it is for. */
  person: {id: number; nickName: string};
  /**
   * The choice comes along so that the caller can store it and pass it back as `chosen` next time.
   */
  onGiven(saved: Saved, thanks: Thanks): void;
  /** The choice at first: what the user gave last, or had chosen before they left to buy coins. */
  chosen?: Thanks;
};

/** From so many on it says how many have given something. */
const MANY = 5;
/**
 * In 易币, and itself still allowed.
 */
const MOST = 5000;
/**
 * The upper end of the stepper for one kind of gift.
 */
const MOST_GIFTS = 999;
/**
 * Up to four digits and at most one decimal place. "12" and "0.5" pass; "12." and ".5" fail the
 * pattern, "0.0" fails as zero, and "5000.1" exceeds MOST.
 */
const isAmount = (text: string) => /^\d{1,4}(\.\d)?$/.test(text) && Number(text) > 0 && Number(text) <= MOST;

/** Thanks with a price. Gifts and amounts are one choice, and one button says what goes. */
export const showReward = (props: Props) => showSheet(<RewardSheet {...props} />);

const RewardSheet = observer(function RewardSheet(props: Props) {
  const {rewarded, person, onGiven, chosen} = props;
  // `chosen` counts for the first render only; from then on the state is what holds.
  const [thanks, choose] = useState(chosen);
  const [gifts, setGifts] = useState<readonly Gift[]>([]);
  const overlay = useOverlay();
  const giftNum = thanks && 'giftID' in thanks ? thanks.giftNum : 0;
  // A preselected gift is known by its id alone, so this is undefined until the list has loaded,
  // and stays so if the list no longer has that id.
  const gift = thanks && 'giftID' in thanks ? gifts.find(({prop}) => prop.id === thanks.giftID) : undefined;
  // Text that is not yet a valid amount, such as "12.", counts as 0.
  const coins = thanks && 'coins' in thanks && isAmount(thanks.coins) ? tenthsOf(Number(thanks.coins)) : 0;
  // Multiplied before conversion: 3 gifts at 16 give tenthsOf(48). This is the unit in which
  // purse.coins is compared and coinText is called.
  const price = gift ? tenthsOf(gift.price * giftNum) : coins;

  const loadGifts = async () => {
    const {giftArray} = await ask('giftReward', 'loadListV2');
    // Kept in this component's state, because the footer, outside Loaded, needs the chosen gift
    // too. The function inside Loaded therefore reads `gifts` and not an argument.
    setGifts(giftArray);
    return giftArray;
  };

  async function give() {
    // Carries either a gift with its number or an amount of money, never both. The direct save and
    // the payment for a gift send the same fields.
    const wish = {...rewarded, ...(gift ? {giftID: gift.prop.id, giftNum} : {money: coins})};
    // Resolves to whether the reward was saved. A failed request becomes undefined, so onGiven is
    // not called and nothing is thrown at the button.
    const save = async () => {
      const reply = await ask('reward', 'saveReward', wish, {busy: true}).catch(() => undefined);
      if (reply) onGiven(reply.data, thanks!);
      return reply !== undefined;
    };
    // The sheet closes after a successful save; after a failure it stays open with the choice
    // intact, and the user can press again.
    if (purse.coins >= price) return (await save()) && overlay.close();
    // A user who lacks coins pays for the gift alone, or buys some, and needs no second press.
    overlay.close(async () => {
      // Coins are saved only if enoughCoins reports success. If the user gives up there, nothing
      // is given.
      if (!gift) return (await enoughCoins(price)) && save();
      // orderPrice is in the gift's own price unit and has not gone through tenthsOf, unlike
      // `price`: 3 gifts at 16 make 48 here.
      const order = {orderName: `赞赏服务：${gift.prop.name} ×${giftNum}`, orderPrice: gift.price * giftNum};
      const end = await payFor({busType: 'RewardPayBus', payData: {...wish, ...order}});
      // The answer to the payment already holds the saved reward, so saveReward is not asked on
      // this path. An end other than 'paid' leaves without calling onGiven.
      if (end.end === 'paid') onGiven((end.answer.rewardData as unknown as {data: Saved}).data, thanks!);
    });
  }

  // Closing the sheet discards its state, so the current choice is handed to a new sheet, which
  // opens when the recharge page closes.
  const recharge = () =>
    overlay.close(
      () => void gotoCheck('recharge', undefined, {onClose: () => void showReward({...props, chosen: thanks})}),
    );

  return (
    <Sheet
      title={`打赏${person.nickName}`}
      footer={
        <>
          <View style={styles.line}>
            <Balance onRecharge={recharge} />
            {gift && (
              <GiftNumber value={giftNum} onChange={number => choose({giftID: gift.prop.id, giftNum: number})} />
            )}
          </View>
          <Button sends onPress={give}>
            {actName(price, gift && {name: gift.prop.name, giftNum})}
          </Button>
        </>
      }
    >
      <Givers userId={person.id} />
      <Loaded load={loadGifts}>
        {() => (
          <View role="radiogroup" aria-label={readable('礼物', true)} style={styles.options}>
            {gifts.map(each => (
              <GiftOption
                key={each.id}
                gift={each}
                isChosen={each === gift}
                onPress={() => choose({giftID: each.prop.id, giftNum: 1})}
              />
            ))}
          </View>
        )}
      </Loaded>
      <AdaptorText style={styles.balance}>或者直接送易币</AdaptorText>
      <Lacking words={!thanks && '选一份心意'}>
        <Amounts chosen={thanks && 'coins' in thanks ? thanks.coins : ''} onChoose={text => choose({coins: text})} />
      </Lacking>
    </Sheet>
  );
});

/**
 * Puts the whole deal on the button. One gift is named without a number, three read as the name
 * followed by " × 3", and then comes the price for all of them.
 */
function actName(price: number, gift: {name: string; giftNum: number} | undefined) {
  // Covers no choice, an unfinished amount and a gift whose list has not loaded yet.
  if (!price) return '选一份心意';
  if (!gift) return `送出 ${coinText(price)}`;
  const named = `${gift.name}${gift.giftNum > 1 ? ` × ${gift.giftNum}` : ''}`;
  return `送出${named} · ${coinText(price)}`;
}

/**
 * An observer of its own, since the sheet does not read the purse while it renders; coins that
 * arrive redraw the balance here.
 */
const Balance = observer(({onRecharge}: {onRecharge(): void}) => (
  <>
    <AdaptorText style={styles.balance}>余额 {coinText(purse.coins)}</AdaptorText>
    <Press reach={8} onPress={onRecharge}>
      <AdaptorText style={[styles.recharge, {color: colours.accentStrong}]}>充值</AdaptorText>
    </Press>
  </>
));

/**
 * `most` stands after the spread, so a caller cannot override the limit.
 */
const GiftNumber = (stepper: {value: number; onChange(value: number): void}) => (
  <View style={styles.number}>
    {/* English needs the room for the balance. */}
    {!spellsSigns() && <AdaptorText style={styles.balance}>数量</AdaptorText>}
    <Stepper {...stepper} most={MOST_GIFTS} />
  </View>
);

/** That others have thanked them, too. */
function Givers({userId}: {userId: number}) {
  const [givers, setGivers] = useState<Reply<'reward', 'getRewardMyUsers'>>();
  // `void` keeps the promise from React, which expects a cleanup function or nothing. A failed
  // request leaves `givers` undefined and the line hidden.
  useEffect(() => void ask('reward', 'getRewardMyUsers', {userId}).then(setGivers, () => {}), [userId]);
  // With 4 givers nothing is shown, with 5 the faces and the number are.
  if (!givers || givers.num < MANY) return null;
  return (
    <View style={styles.givers}>
      <Faces people={givers.rewardMyUsers} />
      <AdaptorText style={styles.balance}>{NumberUtil.formatNumber(givers.num)} 人打赏过 TA</AdaptorText>
    </View>
  );
}

type GiftOptionProps = {gift: Gift; isChosen: boolean; onPress(): void};

/**
 * The mark goes by price, not by id, so any gift at the configured price gets it. The comparison
 * uses the price as loaded, before tenthsOf.
 */
const GiftOption = ({gift: {prop, price}, isChosen, onPress}: GiftOptionProps) => (
  <Option isChosen={isChosen} style={[styles.option, styles.gift]} onPress={onPress}>
    <PictureView source={{uri: DomainUtil.getImgUrl(prop.icon)}} style={PICTURE} />
    {price === Config.reply.reward.giftRewardV2DefaultIndexPrice && (
      <AdaptorText style={[styles.first, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
        推荐
      </AdaptorText>
    )}
    <AdaptorText style={styles.name}>{prop.name}</AdaptorText>
    <AdaptorText style={styles.price}>{coinText(tenthsOf(price))}</AdaptorText>
  </Option>
);

/**
 * As strings, because the choice is kept as text and compared with ===. Read from Config at each
 * call, not once at import.
 */
const usualAmounts = () => Config.reply.reward.rewardWindow.dataSource.map(String);

/**
 * The offered amounts and the free field share one value, owned by the sheet; `isWriting` decides
 * which of the two shows it. While a gift is chosen, the value is empty.
 */
function Amounts({chosen, onChoose}: {chosen: string; onChoose(coins: string): void}) {
  const other = usualAmounts().includes(chosen) ? '' : chosen;
  // Matters when the sheet opens: an earlier "7.5" starts in the field, an earlier "10" marks its
  // option instead.
  const [isWriting, write] = useState(other !== '');
  // Goes to the field in two ways: as `lacks` even when nothing is written, but as `error` only
  // once there is text.
  const fault = isWriting && !isAmount(chosen) ? `0.1 到 ${MOST} 易币` : '';
  return (
    <View role="radiogroup" aria-label={readable('易币', true)} style={styles.options}>
      {usualAmounts().map(each => (
        <Option
          key={each}
          aria-label={`${each} 易币`}
          isChosen={!isWriting && each === chosen}
          style={[styles.option, styles.amount]}
          onPress={() => {
            // Empties the field as well, which would otherwise repeat the amount just picked.
            write(false);
            onChoose(each);
          }}
        >
          <AdaptorText style={styles.figure}>{each}</AdaptorText>
        </Option>
      ))}
      <View style={styles.other}>
        <Field
          // Its first digit alone may be an amount that is offered.
          value={isWriting ? chosen : ''}
          onChangeText={text => {
            // On the way to "15" the text is "1"; without this the option 1 would be marked and
            // the field would go blank.
            write(true);
            onChoose(text);
          }}
          placeholder="其他金额"
          inputMode="decimal"
          maxLength={6}
          error={chosen ? fault : undefined}
          lacks={fault}
        />
      </View>
    </View>
  );
}

const PICTURE = {width: 40, height: 40};

/**
 * These values are read once, when the module loads, whereas the accent colours are passed inline
 * at render.
 */
const styles = StyleSheet.create({
  givers: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8},
  first: {
    position: 'absolute',
    top: 0,
    left: 0,
    paddingHorizontal: 6,
    borderTopLeftRadius: space.radius - 2,
    borderBottomRightRadius: 8,
    fontSize: type.caption,
    lineHeight: 18,
    fontWeight: '600',
    overflow: 'hidden',
  },
  options: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: 8},
  option: {alignItems: 'center', borderColor: colours.ground, backgroundColor: colours.ground},
  gift: {flexGrow: 1, flexBasis: '30%', gap: 2, paddingVertical: 10},
  amount: {flexGrow: 1, flexBasis: '22%', justifyContent: 'center', minHeight: space.row},
  other: {flexGrow: 2, flexBasis: '46%'},
  name: {fontSize: type.text, fontWeight: '500', color: colours.ink},
  price: {fontSize: type.side, color: colours.gold, fontVariant: ['tabular-nums']},
  figure: {fontSize: type.body, fontWeight: '500', color: colours.ink, fontVariant: ['tabular-nums']},
  line: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: space.touch},
  number: {flexDirection: 'row', alignItems: 'center', gap: 8, marginLeft: 'auto'},
  balance: {fontSize: type.side, color: colours.soft},
  recharge: {fontSize: type.side},
});
