/*
 * Shows the user's own page in one of three states: the account when someone is logged in, a
 * waiting sign while a login runs, and otherwise an invitation to log in. LoginContext decides
 * between them and the observers follow it, so neither login nor logout has to navigate here. Most
 * of the account part is drawn from two tables, doors and places, whose entries name the pages
 * that gotoNamed opens. The banner, the dots and the sheet for binding come in through neighbours.
 */
import Coins from 'lucide-react-native/icons/coins';
import Crown from 'lucide-react-native/icons/crown';
import Landmark from 'lucide-react-native/icons/landmark';
import Package from 'lucide-react-native/icons/package';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import Store from 'lucide-react-native/icons/store';
import TicketPercent from 'lucide-react-native/icons/ticket-percent';
import Wallet from 'lucide-react-native/icons/wallet';
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../../ground/kit/Avatar.tsx';
import {Button} from '../../../ground/kit/Button.tsx';
import {Card, Rows} from '../../../ground/kit/Card.tsx';
import {confirm} from '../../../ground/kit/Confirm.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {Row} from '../../../ground/kit/Row.tsx';
import {EmptyState, LoadingState} from '../../../ground/kit/States.tsx';
import {Tile} from '../../../ground/kit/Tile.tsx';
import {Tiles} from '../../../ground/kit/Tiles.tsx';
import {getAvatar} from '../../../ground/network/getAvatar.ts';
import {loggedIn} from '../../../ground/shell/loggedIn.ts';
import {maskEmail, maskPhoneNumber} from '../../../ground/shell/masks.ts';
import {gotoNamed} from '../../../ground/shell/powers.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {LoginContext} from '../LoginContext.ts';
import {LoginManager} from '../LoginManager.ts';
import {AccountType} from '../LoginType.ts';
import {neighbours} from '../neighbours.ts';

/** What belongs to the user, by page. */
const doors = [
  {page: 'walletPage', icon: Wallet, label: '钱包'},
  {page: 'recharge', icon: Coins, label: '充值'},
  {page: 'userOrder', icon: ReceiptText, label: '订单'},
  {page: 'couponCardPag', icon: TicketPercent, label: '优惠券'},
  {page: 'getAccountData', icon: Landmark, label: '提现'},
  {page: 'vipPage', icon: Crown, label: '会员'},
  {page: 'ShopHomePage', icon: Store, label: '商城'},
  {page: 'AllOrderPage', icon: Package, label: '包裹'},
];

/** Who is logged in here, and with what they can be reached. */
export const MinePage = observer(function MinePage() {
  return <Page title="我的">{LoginContext.isLogged() ? <Account /> : <Nobody />}</Page>;
});

/**
 * Drawn only while nobody is logged in. isLogging is read inside the observer, so the waiting sign
 * gives way to the invitation as soon as a login ends without success.
 */
const Nobody = observer(() =>
  LoginContext.isLogging() ? (
    <LoadingState text="正在登录" />
  ) : (
    <EmptyState text="登录后，排盘和占问会跟着您的账号走" action="登录 / 注册" onPress={() => loggedIn('')} />
  ),
);

const Account = observer(function Account() {
  const {userId, nickName, avatar = '', phoneNum, email} = LoginContext.getLoginUser();
  // Runs when the account part appears, and again when another user takes the place of the first.
  // The result of whenAtHome goes to React as the clean-up of the effect, so it has to be a
  // function or nothing.
  useEffect(() => neighbours.whenAtHome(), [userId]);
  // A list of one type narrows the sheet to it: the row for the phone number asks for a phone
  // number, the one for mail for an address.
  const bind = (accountType: AccountType) =>
    neighbours.showBindAccount({principalTypes: [accountType]}, {maskClosable: true});
  // Number and address are shown masked, and 未绑定 stands in where the mask gives back nothing. The
  // press opens the same sheet either way.
  return (
    <>
      <Card style={styles.head}>
        <Avatar source={{uri: getAvatar(avatar)}} name={nickName} size={60} />
        <View style={styles.names}>
          <AdaptorText asWritten style={styles.name} numberOfLines={2}>
            {nickName}
          </AdaptorText>
          <AdaptorText style={styles.id} selectable>
            ID {userId}
          </AdaptorText>
        </View>
      </Card>
      <Card>
        <Tiles>
          {doors.map(({page, ...tile}) => (
            <Tile key={page} disc {...tile} onPress={() => void gotoNamed(page)} />
          ))}
        </Tiles>
      </Card>
      {neighbours.Banner && <neighbours.Banner />}
      <Rows>
        {places.map(([title, page, data]) => (
          <Row
            key={title}
            title={title}
            dot={neighbours.isNewBehind(page)}
            onPress={() => void gotoNamed(page, data?.(userId)).catch(() => {})}
          />
        ))}
      </Rows>
      <Rows>
        <Row title="手机号" value={maskPhoneNumber(phoneNum) || '未绑定'} onPress={() => bind(AccountType.PHONE)} />
        <Row title="邮箱" value={maskEmail(email) || '未绑定'} onPress={() => bind(AccountType.EMAIL)} />
      </Rows>
      <Button kind="danger" style={styles.logout} onPress={() => void askToLogout()}>
        退出登录
      </Button>
    </>
  );
});

/**
 * The optional third entry makes the data for the page from the user's id: 我的主页 with id 7 opens
 * UserDataPage with {userId: 7}, while rows without it pass undefined. The title is also the React
 * key, so it must not occur twice. Account may read this table from above its declaration, because
 * it is drawn only after the whole module has been evaluated.
 */
const places: [title: string, page: string, data?: (userId: number) => object][] = [
  ['我的排盘', 'listPage'],
  ['我的论卦', 'participation'],
  ['我的收藏', 'myAttention'],
  ['专属报告', 'userExclusiveReport'],
  ['运势报告', 'vipReportPage'],
  ['我的主题', 'myTopic'],
  ['案例库', 'chooseFeatures'],
  ['我的主页', 'UserDataPage', userId => ({userId})],
  ['个人资料', 'userInfoCompletion'],
  ['我的粉丝', 'FansPage'],
  ['关注的人', 'AttentionPage'],
  ['每日签到', 'signPage'],
  ['任务中心', 'taskIndex'],
  ['各类准确率', 'typeAccRatePage'],
  ['诚信分', 'honestPointPage'],
  ['大师入驻', 'startExamPage'],
  ['大师等级', 'levelProloguePage'],
  ['实名认证', 'identityVerifyImagePage'],
  ['研究员申请', 'researcherPage'],
  ['大师榜', 'rankPage'],
  ['黑名单', 'blackListPage'],
];

/**
 * Ends the login only after the question has been answered with yes; otherwise nothing changes.
 * There is no navigation afterwards, since MinePage changes its content by itself once isLogged
 * turns false.
 */
async function askToLogout() {
  const question = {title: '退出登录？', content: '排盘都会保留，下次登录还能看到', action: '退出', danger: true};
  if (await confirm(question)) LoginManager.toLogout();
}

/**
 * names takes the width that the avatar leaves, so a long nickname wraps inside the card and is
 * cut after its second line.
 */
const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', gap: 14},
  names: {flex: 1, gap: 2},
  name: {fontSize: type.title, fontWeight: '600', color: colours.ink},
  id: {fontSize: type.side, color: colours.faint},
  logout: {margin: space.margin, marginTop: 24},
});
