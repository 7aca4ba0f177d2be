/*
 * Draws the user's own tab: an account view for those logged in, an invitation to log in for the
 * others. `Account` starts the loading when the tab comes into focus. Its parts, `Head`, `Totals`
 * and `Purse`, take no props: as observers they read the shared stores directly, so a late answer
 * redraws the parts that read it. Presses lead on to other pages, mostly through `open`, while the
 * entries of the lists become words with a count and a press through `wordOf`.
 */
import {useIsFocused} from '@react-navigation/native';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Settings from 'lucide-react-native/icons/settings';
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {ADVERTISING_LOCATION, AdvertiseSwiper} from '../../entrance/adverts/index.ts';
import {WeChatNoticeCommon} from '../weChat/index.ts';
import {countBehind} from '../../entrance/home/index.ts';
import {UpdateManager} from '../../entrance/updates/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Badge} from '../../ground/kit/Badge.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {CoachMark} from '../../ground/kit/CoachMark.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {Line} from '../../ground/kit/Line.tsx';
import {coinFigure, coinText} from '../../ground/kit/money.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Figure, Tiles} from '../../ground/kit/Tiles.tsx';
import {type Word, Words} from '../../ground/kit/Words.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {useStartOver} from '../../ground/kit/useStartOver.ts';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {LevelIcon, VIP_TYPE} from '../../ground/kit/person/Avatar.tsx';
import type {EmblemKind} from '../../ground/kit/person/Emblem.tsx';
import {VipVm} from '../vip/index.ts';
import {
  LoginContext,
  LoginInvitation,
  purse,
  touristStore,
  type UserZyData,
  userZyDataStore,
  askForMissing,
} from '../../ground/account/index.ts';
import {centreStore} from './CentreStore.ts';
import {City} from './City.tsx';
import {Config} from './Config.ts';
import {type Entry, groups, purseEntries} from './entries.ts';

/**
 * Returns a handler rather than leading anywhere itself, so it can be called while drawing:
 * `onPress={open('vipPage')}` moves only once pressed.
 */
const open = (page: string, data?: object) => () => leadTo(page, data);

/** The tab of the logged user: who they are, how they stand, and the way to all that is theirs. */
export const MinePage = observer(function MinePage() {
  const settings = (
    <TitleButton
      icon={Settings}
      dot={WeChatNoticeCommon.isShowDot() || UpdateManager.newVersion !== ''}
      onPress={open('homeSet')}
    >
      设置
    </TitleButton>
  );
  return (
    <Page title="我的" right={settings}>
      {LoginContext.isLogged() ? <Account /> : <Nobody />}
    </Page>
  );
});

/**
 * The purse of somebody without an account shows only where `touristStore` is open, and not while
 * a login is under way.
 */
const Nobody = observer(() => (
  <>
    <LoginInvitation text="登录后，排盘和占问会跟着您的账号走" />
    {touristStore.isOpen && !LoginContext.isLogging() && (
      <Rows>
        <Row
          title="易币"
          note="不登录也可以充值"
          value={coinText(touristStore.getUserBalance())}
          onPress={open('recharge')}
        />
      </Rows>
    )}
  </>
));

/**
 * Stands outside the component because both the focus effect and `useStartOver` call it. Calling
 * it again soon is harmless for the totals, as `centreStore` passes over a second request for the
 * same user while one runs. The visit is logged each time.
 */
function refresh() {
  void centreStore.refresh();
  const {id, name} = Config.baiduMJT.myPage;
  logEvent(id, name);
}

const Account = observer(function Account() {
  const {userId} = LoginContext.getLoginUser();
  const isFocused = useIsFocused();
  // Runs on each return to the tab and also when the user changes while it is in view, so a new
  // account doesn't keep the figures of the one before. Losing focus runs it too, hence the check.
  useEffect(() => {
    if (!isFocused) return;
    refresh();
    askForMissing();
  }, [isFocused, userId]);
  // Starting over loads the figures anew but doesn't call `askForMissing`, which is left to the
  // effect above.
  useStartOver(refresh);
  return (
    <>
      <Card>
        <Head />
        <Totals />
      </Card>
      <Purse />
      {groups().map(({title, entries}, index) => (
        <Words key={title ?? index} title={title} words={entries.map(wordOf)} />
      ))}
      <AdvertiseSwiper location={ADVERTISING_LOCATION.PERSONAL_CENTER} name="个人中心" />
    </>
  );
});

/**
 * `page` and `event` are taken out, so that only the remaining fields of the entry pass into the
 * word. The count is looked up by the page the entry leads to.
 */
const wordOf = ({page, event, ...entry}: Entry): Word => ({
  ...entry,
  count: countBehind(page),
  onPress() {
    // Logged before leading away, and only for entries that name an event.
    if (event) logEvent(...event);
    leadTo(page);
  },
});

/** 0 as long as nobody has judged an answer of theirs. */
const accuracyOf = ({identityLabelInfo, bzAccuracyRate}: UserZyData) =>
  Math.round(Number.parseFloat(Config.personal.myPaipan.paipanType === 0 ? identityLabelInfo : bzAccuracyRate));

/** By the type of a membership. */
const MEMBER: readonly (EmblemKind | undefined)[] = ['vip', 'svip'];

/**
 * `standing` is undefined until the user's data have come. Until then the level and honesty marks
 * are left out, rather than showing somebody as without a level.
 */
const Head = observer(() => {
  const {userId, nickName, avatar = ''} = LoginContext.getLoginUser();
  const standing = userZyDataStore.userZyData;
  const masterLevel = standing?.levels.masterLevel;
  // Only somebody with a master level has an accuracy. A rate of '83.6%' parses to 83.6 and shows
  // as 84. Below, a ternary tests it instead of `&&`, because React Native would try to draw a
  // bare 0 outside a text.
  const accuracy = masterLevel && accuracyOf(standing);
  // Made once and placed either inside the coach mark or alone. A master level above 0 gives the
  // master emblem, which goes before that of a membership. Otherwise type 0 gives 'vip' and 1
  // gives 'svip', while no membership looks up index -1 and finds no emblem.
  const picture = (
    <Press aria-label="个人资料" onPress={open('personalDataPage')}>
      <Avatar
        source={{uri: getAvatar(avatar)}}
        name={nickName}
        emblem={masterLevel?.level ? 'master' : MEMBER[VipVm.userVip?.type ?? -1]}
        size={56}
      />
    </Press>
  );
  return (
    <View style={styles.head}>
      {masterLevel ? (
        <CoachMark kind="newMaster" text="您是大师了。点头像写上简介，大家选大师时会先看它。">
          {picture}
        </CoachMark>
      ) : (
        picture
      )}
      <View style={styles.names}>
        <Line named style={styles.line}>
          <Press style={styles.who} onPress={open('personalDataPage')}>
            <AdaptorText asWritten numberOfLines={1} style={styles.name}>
              {nickName}
            </AdaptorText>
          </Press>
          {Config.personal.location && <City />}
          <Press aria-label="我的主页" style={styles.page} onPress={open('UserDataPage', {userId})}>
            <AdaptorText style={styles.side}>主页</AdaptorText>
            <Sign icon={ChevronRight} size={16} color={colours.outline} />
          </Press>
        </Line>
        <Line style={[styles.line, styles.marks]}>
          {standing && (
            <Press reach={BELOW} onPress={open('levelProloguePage')}>
              {masterLevel ? (
                <LevelIcon userLevel={masterLevel} />
              ) : (
                <AdaptorText style={[styles.side, {color: colours.accentStrong}]}>申请认证</AdaptorText>
              )}
            </Press>
          )}
          {accuracy ? <AdaptorText style={styles.side}>准确率 {accuracy}%</AdaptorText> : null}
          {standing && Config.personal.honestScore && (
            <Press reach={BELOW} onPress={open('honestPointPage')}>
              <AdaptorText style={styles.side}>诚信 {standing.honestPoint}</AdaptorText>
            </Press>
          )}
        </Line>
      </View>
    </View>
  );
});

/** The name above is as high as a finger needs. */
const BELOW = {top: 2, right: 4, bottom: 24, left: 4};

const Totals = observer(() => {
  const {totals} = centreStore;
  // A dash stands for a count not loaded yet. `??` lets a true 0 through, which `||` would turn
  // into a dash. The page is where the press leads, the key of the tile, and what tells the fans'
  // tile, the one that can carry a dot for new fans.
  const figures: [label: string, value: string | number, page: string][] = [
    ['排盘', totals?.paipanTotal ?? '–', 'listPage'],
    ['回答', totals?.participationPaipansTotal ?? '–', 'participation'],
    ['收藏', totals?.attentionTotal ?? '–', 'myAttention'],
    ['粉丝', totals?.fansTotal ?? '–', 'FansPage'],
  ];
  return (
    <View style={styles.totals}>
      <Tiles>
        {figures.map(([label, value, page]) => (
          <Press key={page} onPress={open(page)}>
            <View style={styles.figure}>
              <Figure value={value} label={label} />
              {page === 'FansPage' && userZyDataStore.newFansNum > 0 && <Badge />}
            </View>
          </Press>
        ))}
      </Tiles>
    </View>
  );
});

/**
 * The coins and the offers stand as a line of their own inside the same block as the purse
 * entries. The balance leads to the wallet, while recharging goes through `gotoCheck` instead of
 * `open`.
 */
const Purse = observer(() => {
  const recharge = () => void gotoCheck('recharge');
  return (
    <Words words={purseEntries.map(wordOf)}>
      <Line style={styles.purse}>
        <Press reach={12} aria-label={coinText(purse.coins)} onPress={open('walletPage')}>
          <AdaptorText style={styles.money}>
            {coinFigure(purse.coins)}
            <AdaptorText style={styles.unit}>{' 易币'}</AdaptorText>
          </AdaptorText>
        </Press>
        <View style={styles.offers}>
          {Config.vip.enable && <Membership />}
          <Button small kind="soft" onPress={recharge}>
            充值
          </Button>
        </View>
      </Line>
    </Words>
  );
});

const Membership = observer(() => {
  // No membership offers joining. Of the others only `svip` is singled out, so any further type
  // would read as VIP.
  const kind = VipVm.userVip?.type;
  const words = kind === undefined ? '开通会员' : kind === VIP_TYPE.svip ? 'SVIP 会员' : 'VIP 会员';
  return (
    <Press reach={5} style={styles.vip} onPress={open('vipPage')}>
      <AdaptorText numberOfLines={1} style={styles.vipText}>
        {words}
      </AdaptorText>
    </Press>
  );
});

/**
 * Some sizes here belong to the reach of the presses. `marks.rowGap` is 26, the 24 below and 2
 * above from `BELOW`, so wrapped marks don't overlap in what they catch. `vip` is 34 high and gets
 * 5 more on either side, 44 in all; its radius of 17 is half its height and rounds the ends fully.
 */
const styles = StyleSheet.create({
  head: {...inFront, flexDirection: 'row', alignItems: 'center', gap: 14},
  names: {flex: 1, gap: 4},
  page: {flexDirection: 'row', alignItems: 'center', marginLeft: 'auto', marginRight: -6},
  line: {columnGap: 10},
  who: {flexShrink: 1},
  marks: {rowGap: 26},
  name: {fontSize: type.title, lineHeight: 28, fontWeight: '600', color: colours.ink},
  side: {fontSize: type.side, lineHeight: 18, color: colours.faint, fontVariant: ['tabular-nums']},
  totals: {marginTop: 24},
  // No wider than its words, so that the dot stands beside them.
  figure: {alignSelf: 'center'},
  purse: {columnGap: 8, minHeight: 56, paddingHorizontal: space.padding},
  money: {fontSize: type.title, fontWeight: '600', color: colours.ink, fontVariant: ['tabular-nums']},
  unit: {fontSize: type.side, fontWeight: '400'},
  offers: {flexDirection: 'row', alignItems: 'center', gap: 8, marginLeft: 'auto'},
  vip: {
    minHeight: 34,
    paddingHorizontal: space.padding,
    borderRadius: 17,
    backgroundColor: colours.goldSoft,
  },
  vipText: {fontSize: type.text, fontWeight: '600', color: colours.gold},
});
