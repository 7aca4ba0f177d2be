/*
 * Shows the gifts that the user holds and what they are worth, and turns them all into coins on
 * request. Gifts and their descriptions are loaded together and drawn once both are there. A
 * successful exchange raises a counter that is the key of the loader, so the whole card is mounted
 * anew and fetches its content again. A sheet opened from the heading explains the price of each
 * gift from the descriptions already loaded.
 */
import CircleHelp from 'lucide-react-native/icons/circle-question-mark';
import {useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {tenthsOf} from '../../ground/kit/money.ts';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';

/**
 * Taken from the network contract, so a change to the reply shows up here as a type error.
 */
type Described = Reply<'giftReward', 'getGiftsDesc'>;

/**
 * Stays outside the component because it depends on no props or state.
 */
const load = async () => {
  // Which request lists the gifts is a setting; its reply must carry myGifts.
  const {module, action} = Config.personal.myGift;
  // The two requests run side by side. If either fails, the whole load fails, so the card isn't
  // drawn with gifts but no worth.
  const [{myGifts}, described] = await Promise.all([ask(module, action), ask('giftReward', 'getGiftsDesc')]);
  return {myGifts, described};
};

/** The gifts that the user holds, and the way to turn them into coins. */
export function GiftListView() {
  // Counts the exchanges made since mounting. Going from 0 to 1 changes the key below, and React
  // then discards the old loader with its data and mounts a new one.
  const [exchanges, setExchanges] = useState(0);
  return (
    <Loaded key={exchanges} load={load} failure="礼物没有打开，请检查网络">
      {({myGifts, described}) => (
        <Card>
          <View style={styles.head}>
            <AdaptorText role="heading" style={styles.title}>
              我的礼物
            </AdaptorText>
            <Press aria-label="礼物价值说明" reach={10} onPress={() => showSheet(<Worth {...described} />)}>
              <Sign icon={CircleHelp} size={18} color={colours.faint} />
            </Press>
            <View style={styles.worth}>
              <Price coins={described.price} />
            </View>
          </View>
          {myGifts.length ? (
            <>
              <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.gifts}>
                {myGifts.map(({id, prop, amount}) => (
                  <View
                    key={id}
                    role="img"
                    aria-label={readable(`${prop.name} ${amount} 个`, true)}
                    style={styles.gift}
                  >
                    <PictureView source={{uri: DomainUtil.getImgUrl(prop.icon)}} style={PICTURE} />
                    <AdaptorText style={styles.count}>{`${prop.name} ×${amount}`}</AdaptorText>
                  </View>
                ))}
              </ScrollView>
              <Button kind="soft" onPress={() => exchange(() => setExchanges(exchanges + 1))}>
                全部换成易币
              </Button>
            </>
          ) : (
            <AdaptorText style={styles.none}>别人送您的礼物会放在这里</AdaptorText>
          )}
        </Card>
      )}
    </Loaded>
  );
}

/**
 * Asks first, because the exchange takes all gifts at once. onDone runs only after the service has
 * replied; a refusal or a failed request leaves the card as it is.
 */
async function exchange(onDone: () => void) {
  if (!(await confirm({title: '全部换成易币？', content: '换出的易币马上到账，礼物会从这里移走', action: '换成易币'})))
    return;
  // A failure becomes undefined here, so it ends at the check below and doesn't surface as an
  // unhandled rejection from the button.
  const done = await ask('giftReward', 'exchange', {}, {busy: true}).catch(() => undefined);
  if (!done) return;
  Toast.show('易币已到账');
  onDone();
}

/**
 * Joins two lists into one, with the name as key, so a name may not occur in both. Prices here are
 * in whole coins and go through tenthsOf, whereas the total in the card's heading is passed to
 * Price as it comes.
 */
const Worth = ({giftDescArray, giftDescArrayV2}: Described) => (
  <Sheet title="礼物价值" choices>
    <ScrollView>
      {[...giftDescArray, ...giftDescArrayV2].map(({name, icon, price}) => (
        <Row
          key={name}
          title={name}
          icon={<PictureView source={{uri: DomainUtil.getImgUrl(icon)}} style={PICTURE} />}
          value={<Price coins={tenthsOf(price)} />}
        />
      ))}
      <AdaptorText style={styles.note}>礼物收益 = 拥有礼物数量 X 礼物价值</AdaptorText>
    </ScrollView>
  </Sheet>
);

/**
 * Shared by the card and the sheet. It may stand below them because they read it when they render,
 * after the module has run.
 */
const PICTURE = {width: 40, height: 40};

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', gap: 6},
  title: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  worth: {flex: 1, alignItems: 'flex-end'},
  gifts: {gap: 24, paddingVertical: 16},
  gift: {alignItems: 'center', gap: 4},
  count: {fontSize: type.side, color: colours.soft, fontVariant: ['tabular-nums']},
  none: {marginTop: 12, fontSize: type.text, color: colours.soft},
  note: {padding: 16, fontSize: type.side, color: colours.faint, textAlign: 'center'},
});
