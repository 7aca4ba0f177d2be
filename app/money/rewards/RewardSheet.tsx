import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Faces} from '../../ground/kit/Faces.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {Option} from '../../ground/kit/Option.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {LoginContext, loginManager} from '../../ground/account/index.ts';
import {payFor} from '../payments/index.ts';
import {enoughCoins} from '../wallet/index.ts';
import {Config} from './Config.ts';

export type Saved = Reply<'reward', 'saveReward'>['data'];
type Gift = Reply<'giftReward', 'loadListV2'>['giftArray'][number];

/** What is rewarded, as the service finds it. */
export type Rewarded = {rewardType: number; rewardReplyId: number; paiPanId: number};

type Props = {
  rewarded: Rewarded;
  /** Whom it is for. */
  person: {id: number; nickName: string};
  onGiven(saved: Saved): void;
  /** Coins that were to be given when there were too few, or that the user gave last. */
  wanted?: string;
};

/** From so many on it says how many have given something. */
const MANY = 5;
const MOST = 5000;
const isAmount = (text: string) => /^\d{1,4}(\.\d)?$/.test(text) && Number(text) > 0 && Number(text) <= MOST;

/** Thanks with a price: a gift, or coins. One of each is ready, so that either takes a single press. */
export const showReward = (props: Props) => showSheet(<RewardSheet {...props} />);

const RewardSheet = observer(function RewardSheet(props: Props) {
  const {rewarded, person, onGiven, wanted} = props;
  const {giftNums} = Config.reply.reward.giftReward;
  const [gift, choose] = useState<Gift>();
  const [giftNum, setGiftNum] = useState(giftNums[0]);
  const [amount, setAmount] = useState(() => amountOf(wanted));
  const overlay = useOverlay();
  const coins = amount.other || amount.usual;
  const money = isAmount(coins) ? tenthsOf(Number(coins)) : 0;
  const giftPrice = gift ? tenthsOf(gift.price * giftNum) : 0;

  const loadGifts = async () => {
    const gifts = recommendedFirst((await ask('giftReward', 'loadListV2')).giftArray);
    choose(gifts[0]);
    return gifts;
  };

  function giveGift({prop, price}: Gift) {
    const wish = {...rewarded, giftID: prop.id, giftNum};
    if (balance() >= giftPrice) return save(wish, onGiven, overlay.close);
    // Whoever lacks coins pays for these gifts alone, or buys some there.
    overlay.close(async () => {
      const yuan = price * giftNum;
      const words = {orderName: `赞赏服务：${prop.name} ×${giftNum}`, subject: '赞赏服务', body: '赞赏服务'};
      const end = await payFor({
        busType: 'RewardPayBus',
        payData: {...wish, ...words, orderPrice: yuan, money: yuan},
      });
      if (end.end === 'paid') onGiven((end.answer.rewardData as unknown as {data: Saved}).data);
    });
  }

  function giveCoins() {
    if (balance() >= money) return save({...rewarded, money}, onGiven, overlay.close);
    overlay.close(async () => {
      if (await enoughCoins(money)) showReward({...props, wanted: coins});
    });
  }

  const footer = (
    <>
      <AdaptorText style={styles.balance}>余额 {coinText(balance())}</AdaptorText>
      <Buttons>
        <Button kind="soft" disabled={!gift} note={gift && coinText(giftPrice)} onPress={() => gift && giveGift(gift)}>
          {gift ? `送出${gift.prop.name}` : '送出礼物'}
        </Button>
        <Button disabled={!money} note={money ? coinText(money) : undefined} onPress={giveCoins}>
          打赏
        </Button>
      </Buttons>
    </>
  );
  return (
    <Sheet title={`打赏 ${person.nickName}`} choices flush={false} footer={footer}>
      <Givers userId={person.id} />
      <AdaptorText style={styles.hint}>每份真诚的赞赏，都是暖暖的心意～</AdaptorText>
      <Loaded load={loadGifts}>
        {gifts => (
          <>
            <Gifts gifts={gifts} chosen={gift} onChoose={choose} />
            <Chips
              names={giftNums.map(count => `${count} 个`)}
              chosen={giftNums.indexOf(giftNum)}
              onChoose={index => setGiftNum(giftNums[index])}
            />
          </>
        )}
      </Loaded>
      <Amounts value={amount} onChange={setAmount} />
    </Sheet>
  );
});

/** That others have thanked them, too. */
function Givers({userId}: {userId: number}) {
  const [givers, setGivers] = useState<Reply<'reward', 'getRewardMyUsers'>>();
  useEffect(() => void ask('reward', 'getRewardMyUsers', {userId}).then(setGivers, () => {}), [userId]);
  if (!givers || givers.num < MANY) return null;
  return (
    <View style={styles.givers}>
      <Faces people={givers.rewardMyUsers} />
      <AdaptorText style={styles.balance}>{NumberUtil.formatNumber(givers.num)} 人打赏过 TA</AdaptorText>
    </View>
  );
}

const balance = () => LoginContext.getLoginUser().point4 ?? 0;

const isFirst = ({price}: Gift) => price === Config.reply.reward.giftRewardV2DefaultIndexPrice;

const recommendedFirst = (gifts: readonly Gift[]) => [
  ...gifts.filter(isFirst),
  ...gifts.filter(gift => !isFirst(gift)),
];

type GiftsProps = {gifts: readonly Gift[]; chosen: Gift | undefined; onChoose(gift: Gift): void};

const Gifts = ({gifts, chosen, onChoose}: GiftsProps) => (
  <View role="radiogroup" aria-label="礼物" style={styles.options}>
    {gifts.map(gift => (
      <Option key={gift.id} isChosen={gift.id === chosen?.id} style={styles.gift} onPress={() => onChoose(gift)}>
        <PictureView source={{uri: DomainUtil.getImgUrl(gift.prop.icon)}} style={PICTURE} />
        {isFirst(gift) && (
          <AdaptorText style={[styles.first, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
            推荐
          </AdaptorText>
        )}
        <AdaptorText style={styles.name}>{gift.prop.name}</AdaptorText>
        <AdaptorText style={styles.price}>{coinText(tenthsOf(gift.price))}</AdaptorText>
      </Option>
    ))}
  </View>
);

/** In coins, as they are written. What the user writes counts before what they chose. */
type Amount = {usual: string; other: string};

const usualAmounts = () => Config.reply.reward.rewardWindow.dataSource.map(String);

function amountOf(wanted = ''): Amount {
  const usual = usualAmounts();
  const first = usual[Config.reply.reward.rewardWindow.defaultIndex];
  return usual.includes(wanted) ? {usual: wanted, other: ''} : {usual: first, other: wanted};
}

const Amounts = ({value: {usual, other}, onChange}: {value: Amount; onChange(amount: Amount): void}) => (
  <View role="radiogroup" aria-label="易币" style={styles.options}>
    {usualAmounts().map(each => (
      <Option
        key={each}
        isChosen={!other && each === usual}
        style={styles.amount}
        onPress={() => onChange({usual: each, other: ''})}
      >
        <AdaptorText style={styles.price}>{each} 易币</AdaptorText>
      </Option>
    ))}
    <View style={styles.other}>
      <Field
        value={other}
        onChangeText={text => onChange({usual, other: text})}
        placeholder="其他金额"
        inputMode="decimal"
        maxLength={6}
        error={other && !isAmount(other) ? `0.1 到 ${MOST} 易币` : undefined}
      />
    </View>
  </View>
);

async function save(
  wish: Parameters<typeof ask<'reward', 'saveReward'>>[2],
  onGiven: Props['onGiven'],
  close: () => void,
) {
  const reply = await ask('reward', 'saveReward', wish, {busy: true}).catch(() => undefined);
  if (!reply) return;
  close();
  onGiven(reply.data);
  await loginManager.manualUpdateUser().catch(() => {});
}

const PICTURE = {width: 46, height: 46};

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
  gift: {
    flexGrow: 1,
    flexBasis: '30%',
    alignItems: 'center',
    gap: 2,
    paddingVertical: 8,
  },
  amount: {flexGrow: 1, flexBasis: '22%', alignItems: 'center', minHeight: space.row},
  other: {flexGrow: 2, flexBasis: '46%'},
  name: {fontSize: type.text, color: colours.ink},
  price: {fontSize: type.side, color: colours.gold, fontVariant: ['tabular-nums']},
  hint: {fontSize: type.side, color: colours.soft, textAlign: 'center'},
  balance: {fontSize: type.side, color: colours.soft},
});
