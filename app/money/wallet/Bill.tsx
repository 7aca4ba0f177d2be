/*
 * Lists what has moved the user's money, page by page, under a heading for each month. The gift
 * list is loaded first, because entries need it to put names and prices to gifts; the entries are
 * then fetched fifteen at a time. Small functions turn an entry into its picture, value, note and
 * tap action, choosing by the fields that the entry carries. An exchange of gifts opens a sheet
 * that breaks the sum down.
 */
import ArrowDownToLine from 'lucide-react-native/icons/arrow-down-to-line';
import Coins from 'lucide-react-native/icons/coins';
import Gift from 'lucide-react-native/icons/gift';
import Landmark from 'lucide-react-native/icons/landmark';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {coinsOf, tenthsOf} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {withTexts} from '../../ground/shell/languages/phrases.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {PaymentConfig} from '../payments/index.ts';
import {type BillEntry, getTypeDesc, type Gift as GiftEntry, giftsOf, TYPE} from './billTexts.ts';

/**
 * The text is both the heading and the key by which neighbouring entries are compared. It holds
 * the year, so that January of two years doesn't run together, and it goes by the device's time
 * zone.
 */
function monthOf({time}: BillEntry) {
  const date = new Date(time);
  // getMonth counts from 0: an entry in March gives 2, shown as 3月.
  return `${date.getFullYear()}年${date.getMonth() + 1}月`;
}

/** Entries name what was bought in the shop. */
const load = () => withTexts('goods', ask('giftReward', 'loadList'));

/** Everything that has moved the user's money here, by month. */
export function Bill() {
  const {backPage} = usePageData<'bill'>();
  // Handed to the page only when backPage is set, which is what makes the `!` below hold. The bill
  // is left first, so that the named page doesn't open on top of it.
  const leave = () => {
    router.goBack();
    void gotoNamed(backPage!);
    return true;
  };
  return (
    <Page title="账单" scrolls={false} onBack={backPage ? leave : undefined}>
      <Loaded load={load} failure="账单没有打开，请检查网络">
        {({giftArray}) => <Entries gifts={giftArray} />}
      </Loaded>
    </Page>
  );
}

function Entries({gifts}: {gifts: readonly GiftEntry[]}) {
  // Built inside useState so that it is made once; a new list at every render would lose the pages
  // already fetched.
  const [list] = useState(
    () =>
      new PagedList<BillEntry>(
        async ({page: pageNum, limit}) => (await ask('bill', 'getMyBill', {pageNum, limit})).bills,
        {limit: 15, id: ({id}) => id},
      ),
  );
  // Kept in state so that the rows get the same function at every render. It holds on to the gifts
  // of the first render, which is enough because Entries is mounted after they have loaded.
  const [row] = useState(() => (entry: BillEntry, index: number) => {
    // The first row has nothing before it and so gets a heading. Any other row gets one where the
    // month differs from the row above, so entries of one month must arrive side by side or their
    // heading would appear twice.
    const before = list.rows[index - 1];
    const isFirstOfMonth = !before || monthOf(before) !== monthOf(entry);
    return (
      <>
        {isFirstOfMonth && (
          <AdaptorText role="heading" style={styles.month}>
            {monthOf(entry)}
          </AdaptorText>
        )}
        <Entry entry={entry} gifts={gifts} />
      </>
    );
  });
  return <PagedRows card list={list} row={row} empty="还没有账单" wayOn={['看看任务', 'taskIndex']} />;
}

/**
 * Sums in yuan are shown as money going out, hence the minus. Income that giftsOf can describe
 * shows the gifts in place of a price; other entries show coins, with the sign taken from
 * isIncome.
 */
function valueOf(entry: BillEntry, gifts: readonly GiftEntry[]) {
  if (entry.isYuan) return <Price yuan={-coinsOf(entry.money)} signed />;
  const given = entry.isIncome && giftsOf(entry, gifts);
  return given ? `+${given}` : <Price coins={entry.isIncome ? entry.money : -entry.money} signed />;
}

/** How a recharge was paid. */
const wayOf = ({type: kind, payType}: BillEntry) =>
  kind === TYPE.RECHARGE
    ? Object.values(PaymentConfig.page.payPage.payMethods).find(({key}) => key === payType)?.name
    : undefined;

/**
 * A chart takes precedence over an exchange. With neither, undefined is returned and the row gets
 * no action. exchangeDesc must be an array before it is treated as a list of gifts.
 */
function actOf({paipanId, exchangeDesc, money}: BillEntry, gifts: readonly GiftEntry[]) {
  if (paipanId) return () => void PaiPanService.goPaiPanPage(paipanId);
  if (!Array.isArray(exchangeDesc)) return undefined;
  return () => showSheet(<Exchanged exchanged={exchangeDesc as Exchange} gifts={gifts} money={money} />);
}

const Entry = ({entry, gifts}: {entry: BillEntry; gifts: readonly GiftEntry[]}) => (
  <Row
    icon={<EntryPicture {...entry} />}
    title={getTypeDesc(entry, gifts)}
    note={[timestampFormatForSystem(entry.time), wayOf(entry)].filter(Boolean).join(' · ')}
    value={valueOf(entry, gifts)}
    onPress={actOf(entry, gifts)}
  />
);

/**
 * Types that aren't listed here fall back to the coins sign on a gold disc.
 */
const signs: Record<number, typeof Coins> = {
  [TYPE.RECHARGE]: ArrowDownToLine,
  [TYPE.WITHDRAW]: Landmark,
  [TYPE.EXCHANGE]: Gift,
  [TYPE.SHOP]: ShoppingBag,
};

/**
 * An entry with a user name shows that person, whatever its type; the signs are for the rest.
 */
function EntryPicture({type: kind, userName, avatar}: BillEntry) {
  if (userName) return <Avatar source={{uri: avatar}} name={userName} size={44} />;
  return <Disc icon={signs[kind] ?? Coins} kind={signs[kind] ? 'accent' : 'gold'} />;
}

type Exchange = {propId: number; number: number}[];

/** What was turned into coins. */
const Exchanged = ({exchanged, gifts, money}: {exchanged: Exchange; gifts: readonly GiftEntry[]; money: number}) => (
  <Sheet title="兑换明细" choices>
    <View>
      {exchanged.map(({propId, number}) => {
        const gift = gifts.find(({prop}) => prop.id === propId);
        // Price times number, then converted to tenths for Price: 3 gifts at 5 coins give
        // tenthsOf(15). A gift that is no longer in the list counts as 0 and goes by a general
        // name, so the rows can add up to less than the total, which comes from the entry itself.
        const worth = tenthsOf((gift?.price ?? 0) * number);
        return <Row key={propId} title={`${gift?.prop.name ?? '礼物'} ×${number}`} value={<Price coins={worth} />} />;
      })}
      <Row title="合计" value={<Price coins={money} />} />
    </View>
  </Sheet>
);

const styles = StyleSheet.create({
  month: {
    paddingTop: 14,
    paddingBottom: 4,
    paddingHorizontal: space.padding,
    fontSize: type.text,
    fontWeight: '600',
    color: colours.ink,
  },
});
