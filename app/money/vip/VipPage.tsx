/*
 * Shows what VIP and SVIP bring, how the user stands with each, and a button that opens or renews
 * the chosen one. `LoadedPage` loads `VipVm` before `Memberships` is drawn; from then on the
 * components read the store as observers, so a purchase through `buyMembership` shows without
 * loading the page again. The chosen type and renewal live in `Memberships`, and the texts and
 * prices come from the settings.
 */
import Crown from 'lucide-react-native/icons/crown';
import PenLine from 'lucide-react-native/icons/pen-line';
import Sparkles from 'lucide-react-native/icons/sparkles';
import TicketPercent from 'lucide-react-native/icons/ticket-percent';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {Price} from '../../ground/kit/Price.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {now} from '../../ground/shell/clock.ts';
import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';
import {timestampFormatDateStr} from '../../ground/shell/timeTexts.ts';
import {colours, type as sizes} from '../../ground/skins/look.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {Config} from './Config.ts';
import {VIP_TYPE} from '../../ground/kit/person/Avatar.tsx';
import {buyMembership, isRunning, nameOf, VIP_BUY_TYPE} from './buyMembership.ts';
import {type Membership, VipVm} from '../../people/vip/index.ts';

/** The icons of what the memberships bring, by the names in the settings. */
const icons: Record<string, typeof Crown> = {coupon: TicketPercent, report: Sparkles, name: PenLine, mark: Crown};

const DAY = 86_400_000;
/**
 * Built once when the module loads, so a topic id set later doesn't reach it.
 */
const help = {qId: Config.page.usualPage.openVipTopicId, title: '会员说明'};

/** The two memberships: what they bring, how long one's own still run, and how to go on with them. */
export const VipPage = () => (
  <LoadedPage fresh title="会员中心" load={() => VipVm.load()}>
    {() => <Memberships />}
  </LoadedPage>
);

const Memberships = observer(function Memberships() {
  // Starts with the membership in use, or VIP if there is none. This is only the first value: a
  // later change of `userVip` doesn't switch what the user is looking at.
  const [vipType, choose] = useState<number>(() => VipVm.userVip?.type ?? VIP_TYPE.vip);
  // An index into `kind.renew`, which stays when the user switches between the types. That works
  // because both lists have two entries; if one were longer, the index could point past the end of
  // the other.
  const [renewal, renew] = useState(0);
  const kind = vipType === VIP_TYPE.vip ? Config.vip.vipData : Config.vip.svipData;
  const renews = isRunning(vipType);
  // Only a running membership can be renewed; one that has ended is opened anew at `openPrice`.
  // With the settings as they stand, a running SVIP with its second row chosen costs 68 with
  // buyType 2, and one that isn't running costs 68 as well, but with `VIP_BUY_TYPE.open`.
  const {price, buyType} = renews ? kind.renew[renewal] : {price: kind.openPrice, buyType: VIP_BUY_TYPE.open};
  return (
    <Page
      title="会员中心"
      right={<TitleButton onPress={() => void gotoCheck('vipBuyLogPage')}>购买记录</TitleButton>}
      footer={
        <Button onPress={() => buyMembership(vipType, buyType, price)}>
          {`${renews ? '续费' : '开通'} ${nameOf(vipType)} · ${coinText(tenthsOf(price))}/月`}
        </Button>
      }
    >
      <View style={styles.kinds}>
        <Segments
          onGround
          names={types.map(nameOf)}
          chosen={types.indexOf(vipType)}
          onChoose={index => choose(types[index])}
        />
      </View>
      <Standing vipType={vipType} />
      {renews && (
        <Rows role="radiogroup" label="会员">
          {kind.renew.map(({price, text}, index) => (
            <Row
              key={text}
              title={text}
              value={<Price coins={tenthsOf(price)} />}
              chosen={index === renewal}
              onPress={() => renew(index)}
            />
          ))}
        </Rows>
      )}
      <Rows>
        {kind.use.map(benefit => (
          <Benefit key={benefit.text} vipType={vipType} {...benefit} />
        ))}
      </Rows>
      <Rows>
        <Row title={help.title} onPress={() => void gotoNamed('usualQuestionDetail', help)} />
      </Rows>
    </Page>
  );
});

/**
 * The order of the segments. `Segments` knows only positions, so its names, the chosen index and
 * the way back from an index to a type must all go through this list.
 */
const types: readonly number[] = [VIP_TYPE.svip, VIP_TYPE.vip];

const Standing = observer(function Standing({vipType}: {vipType: number}) {
  const {avatar = '', nickName} = LoginContext.getLoginUser();
  // The record of the type being looked at, which need not be the one in use.
  const record = VipVm.getVip(vipType);
  return (
    <Card style={styles.card}>
      <Avatar source={{uri: getAvatar(avatar)}} name={nickName} size={52} />
      <View style={styles.texts}>
        <AdaptorText asWritten style={styles.name}>
          {nickName}
        </AdaptorText>
        <AdaptorText style={styles.note}>{standingOf(record, nameOf(vipType), VipVm.isUsingVip(vipType))}</AdaptorText>
        {!!record?.savedTotalPrice && (
          <AdaptorText style={styles.note}>已为您节省 {record.savedTotalPrice} 易币</AdaptorText>
        )}
      </View>
    </Card>
  );
});

/**
 * Taken from the settings, since their entries are spread into `Benefit` as props; the entries for
 * SVIP have to fit the same shape.
 */
type BenefitProps = (typeof Config.vip.vipData.use)[number] & {vipType: number};

const Benefit = observer(function Benefit({vipType, iconName, text, textDetail, toPageName}: BenefitProps) {
  const record = VipVm.getVip(vipType);
  // The page name is what marks the coupons, so it must stay the same here and in the settings.
  const isCoupon = toPageName === 'couponCardPag';
  // Coupons that came with a membership outlast it; everything else belongs to the one that runs.
  const canUse = isCoupon ? record !== undefined : VipVm.isUsingVip(vipType);
  // The row can be pressed only if it has a page to go to and the benefit may be used; the 会员标识
  // entry has an empty page name and just informs. Icon names that aren't in `icons` get the
  // crown, and with no coupons left no number is shown.
  return (
    <Row
      icon={<Disc icon={icons[iconName] ?? Crown} kind="gold" size={40} />}
      title={text}
      note={textDetail}
      value={isCoupon && record?.vrCouponSurplus ? `剩 ${record.vrCouponSurplus} 张` : undefined}
      onPress={toPageName && canUse ? () => void gotoNamed(toPageName) : undefined}
    />
  );
});

/**
 * Goes from no record to an ended one to one with time left; the later texts rely on the earlier
 * cases having returned.
 */
function standingOf(record: Membership | undefined, name: string, isInUse: boolean) {
  if (!record) return `还没有开通 ${name}`;
  const {time} = record.endTime;
  // Whole days, rounded down: 36 hours after the end it says 1 天, and within the first 24 hours 0
  // 天.
  if (time <= now()) return `${name} 已到期 ${Math.floor((now() - time) / DAY)} 天`;
  // Time left without being in use means that the other membership runs first, so the text adds
  // that this one is still waiting.
  return `${name} 有效期至 ${timestampFormatDateStr(time)}${isInUse ? '' : '，等待生效'}`;
}

const styles = StyleSheet.create({
  kinds: {alignItems: 'center', paddingTop: 12},
  card: {flexDirection: 'row', alignItems: 'center', gap: 14},
  texts: {flex: 1, gap: 2},
  name: {fontSize: sizes.title, fontWeight: '600', color: colours.ink},
  note: {fontSize: sizes.side, lineHeight: 20, color: colours.gold},
});
