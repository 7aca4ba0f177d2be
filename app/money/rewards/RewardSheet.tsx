import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Faces} from '../../ground/kit/Faces.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {Option} from '../../ground/kit/Option.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {LoginContext, loginManager} from '../../people/account/index.ts';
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
const AMOUNT = /^\d{1,4}(\.\d)?$/;

/** Thanks with a price: a gift, or coins. */
export const showReward = (props: Props) => showSheet(<RewardSheet {...props} />);

const RewardSheet = (props: Props) => {
  const {person, wanted} = props;
  const [kind, choose] = useState(wanted ? 1 : 0);
  return (
    <Sheet title={`打赏 ${person.nickName}`} choices flush={false}>
      <Givers userId={person.id} />
      <View style={styles.kinds}>
        <Segments names={['礼物', '易币']} chosen={kind} onChoose={choose} />
      </View>
      {kind === 0 ? (
        <Loaded load={async () => (await ask('giftReward', 'loadListV2')).giftArray}>
          {gifts => <Gifts gifts={recommendedFirst(gifts)} {...props} />}
        </Loaded>
      ) : (
        <Coins {...props} />
      )}
    </Sheet>
  );
};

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

const Foot = observer(function Foot({text, price, onGive}: {text: string; price: number; onGive(): unknown}) {
  return (
    <View style={styles.foot}>
      <AdaptorText style={styles.balance}>余额 {coinText(balance())}</AdaptorText>
      <Button disabled={!price} onPress={onGive}>
        {text}
      </Button>
    </View>
  );
});

const isFirst = ({price}: Gift) => price === Config.reply.reward.giftRewardV2DefaultIndexPrice;

const recommendedFirst = (gifts: readonly Gift[]) => [
  ...gifts.filter(isFirst),
  ...gifts.filter(gift => !isFirst(gift)),
];

function Gifts({gifts, rewarded, onGiven}: Props & {gifts: readonly Gift[]}) {
  const [chosen, choose] = useState(gifts[0]);
  const {giftNums} = Config.reply.reward.giftReward;
  const [giftNum, setGiftNum] = useState(giftNums[0]);
  const overlay = useOverlay();
  const wish = {...rewarded, giftID: chosen.prop.id, giftNum};
  const yuan = chosen.price * giftNum;
  const price = tenthsOf(yuan);

  async function give() {
    if (balance() >= price) return save(wish, onGiven, overlay.close);
    // Whoever lacks coins pays for these gifts alone, or buys some there.
    overlay.close(async () => {
      const words = {orderName: `赞赏服务：${chosen.prop.name} ×${giftNum}`, subject: '赞赏服务', body: '赞赏服务'};
      const end = await payFor({
        busType: 'RewardPayBus',
        payData: {...wish, ...words, orderPrice: yuan, money: yuan},
      });
      if (end.end === 'paid') onGiven((end.answer.rewardData as unknown as {data: Saved}).data);
    });
  }

  return (
    <>
      <View role="radiogroup" aria-label="礼物" style={styles.gifts}>
        {gifts.map(gift => (
          <Option key={gift.id} isChosen={gift === chosen} style={styles.gift} onPress={() => choose(gift)}>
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
      <Chips
        names={giftNums.map(count => `${count} 个`)}
        chosen={giftNums.indexOf(giftNum)}
        onChoose={index => setGiftNum(giftNums[index])}
      />
      <Foot text={`送出${chosen.prop.name} · ${coinText(price)}`} price={price} onGive={give} />
    </>
  );
}

function Coins(props: Props) {
  const {rewarded, onGiven, wanted} = props;
  const {dataSource: amounts, defaultIndex} = Config.reply.reward.rewardWindow;
  const [amount, setAmount] = useState(wanted || String(amounts[defaultIndex]));
  const overlay = useOverlay();
  const isRight = AMOUNT.test(amount) && Number(amount) > 0 && Number(amount) <= MOST;
  const price = isRight ? tenthsOf(Number(amount)) : 0;

  function give() {
    if (balance() >= price) return save({...rewarded, money: price}, onGiven, overlay.close);
    overlay.close(async () => {
      if (await enoughCoins(price)) showReward({...props, wanted: amount});
    });
  }

  return (
    <>
      <Chips
        names={amounts.map(each => `${each} 易币`)}
        chosen={amounts.findIndex(each => String(each) === amount)}
        onChoose={index => setAmount(String(amounts[index]))}
      />
      <Field
        value={amount}
        onChangeText={setAmount}
        label="其他金额"
        inputMode="decimal"
        maxLength={6}
        error={amount && !isRight ? `请输入 0.1 到 ${MOST} 之间的金额` : undefined}
      />
      <Foot text={price ? `打赏 ${coinText(price)}` : '打赏'} price={price} onGive={give} />
    </>
  );
}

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

const PICTURE = {width: 52, height: 52};

const styles = StyleSheet.create({
  kinds: {alignItems: 'center'},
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
  gifts: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  gift: {
    flexGrow: 1,
    flexBasis: '30%',
    alignItems: 'center',
    gap: 2,
    paddingVertical: 10,
  },
  name: {fontSize: type.text, color: colours.ink},
  price: {fontSize: type.side, color: colours.gold, fontVariant: ['tabular-nums']},
  foot: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginTop: 4},
  balance: {fontSize: type.side, color: colours.soft},
});
