/*
 * Draws the pictures of the area that takes the names no other area claims: avatars, account and
 * application pages, rewards, similar charts and activities. Most are icons wrapped by sign, the
 * rest are drawn from paths on the grid of 24. A drawing used under several names is held in a
 * constant, so a change to it shows under each of them. The index loads this module on demand and
 * looks into it after the signs, so a name that is also among the signs is answered from there.
 */
import AppWindow from 'lucide-react-native/icons/layout-grid';
import ArrowDownWideNarrow from 'lucide-react-native/icons/arrow-down-wide-narrow';
import BadgeCheck from 'lucide-react-native/icons/badge-check';
import Calendar from 'lucide-react-native/icons/calendar-days';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import CircleHelp from 'lucide-react-native/icons/circle-question-mark';
import CircleX from 'lucide-react-native/icons/circle-x';
import Clock from 'lucide-react-native/icons/clock';
import Coins from 'lucide-react-native/icons/coins';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import FilePenLine from 'lucide-react-native/icons/file-pen-line';
import FileText from 'lucide-react-native/icons/file-text';
import Gift from 'lucide-react-native/icons/gift';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import HandHeart from 'lucide-react-native/icons/hand-heart';
import Heart from 'lucide-react-native/icons/heart';
import Hourglass from 'lucide-react-native/icons/hourglass';
import Info from 'lucide-react-native/icons/info';
import Library from 'lucide-react-native/icons/library';
import LoaderCircle from 'lucide-react-native/icons/loader-circle';
import Medal from 'lucide-react-native/icons/medal';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import Microscope from 'lucide-react-native/icons/microscope';
import PartyPopper from 'lucide-react-native/icons/party-popper';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import ScrollText from 'lucide-react-native/icons/scroll-text';
import Settings from 'lucide-react-native/icons/settings';
import Share from 'lucide-react-native/icons/share-2';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Star from 'lucide-react-native/icons/star';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import Ticket from 'lucide-react-native/icons/ticket';
import Timer from 'lucide-react-native/icons/timer';
import TrendingUp from 'lucide-react-native/icons/trending-up';
import UserPlus from 'lucide-react-native/icons/user-plus';
import UserStar from 'lucide-react-native/icons/user-star';
import Users from 'lucide-react-native/icons/users';
import Wallet from 'lucide-react-native/icons/wallet';
import {catalogue, drawn, sign} from './art.ts';
import {fill, line} from './shapes.ts';

/**
 * A circle of radius 12 that fills the whole grid, the backdrop of the three avatars.
 */
const ground = 'M12 0a12 12 0 1 0 0 24a12 12 0 1 0 0-24z';
/**
 * Centred on 12, 9.3 with radius 4.3, so it ends at 13.6, clear of the shoulders, which begin at
 * 15.
 */
const face = 'M12 5a4.3 4.3 0 1 0 0 8.6a4.3 4.3 0 1 0 0-8.6z';
/**
 * The upper edge rises from 4.3, 21.2 to 12, 15 and falls to 19.7, 21.2. The way back follows the
 * radius of 12 of the ground, so the figure ends flush with the round edge; change one radius and
 * the other has to follow.
 */
const shoulders = 'M4.3 21.2c.4-3.9 3.5-6.2 7.7-6.2s7.3 2.3 7.7 6.2A12 12 0 0 1 12 24a12 12 0 0 1-7.7-2.8z';

/**
 * Has no colours of its own, only opacities, so it takes the colour of its surroundings. Face and
 * shoulders must stay apart: where two surfaces of 0.55 overlap, the cover would rise to about 0.8
 * and show as a darker patch.
 */
const nobody = drawn([fill(ground, undefined, 0.14), fill(face, undefined, 0.55), fill(shoulders, undefined, 0.55)]);
/**
 * Here the colours are fixed. The hair comes last because it has to cover the top of the face: it
 * starts at 3.8, the face at 5.
 */
const boy = drawn([
  fill(ground, '#D6E7FF'),
  fill(shoulders, '#4C8DF0'),
  fill(face, '#FFDCC2'),
  fill(
    'M7.5 9.6C7 5.9 9.2 3.8 12.3 3.8c3 0 4.9 2.1 4.2 5.8-.6-1.5-1.3-2.2-2.2-2.5-1.9 1-4.3 1.2-5.7.7-.6.5-.9 1-1.1 1.8z',
    '#2B3A55',
  ),
]);
/**
 * The hair is in two parts of one colour. The long part comes before shoulders and face and so
 * falls behind them, and the fringe comes last, over the forehead. Give both the same new colour,
 * or the head falls into two pieces.
 */
const girl = drawn([
  fill(ground, '#FFE1E8'),
  fill('M6.3 16.8C5.5 7.8 7.4 3.6 12 3.6s6.5 4.2 5.7 13.2c-1.8.8-9.6.8-11.4 0z', '#5A3A3A'),
  fill(shoulders, '#F0708E'),
  fill(face, '#FFDCC2'),
  fill('M7.6 9.5c.2-3.3 2-4.8 4.5-4.8 2.6 0 4.2 1.5 4.3 4.8-2.4-.2-4.3-1-5.4-2.4-.7 1.2-1.8 2-3.4 2.4z', '#5A3A3A'),
]);

const recharge = sign(Coins);
const feedback = sign(MessageSquareText);
/**
 * Stands for dianZan and activity/up as well as for the two praise names.
 */
const praise = sign(ThumbsUp);
const settings = sign(Settings);
const share = sign(Share);
/**
 * The local name differs from the icon, which is layout-grid.
 */
const apps = sign(AppWindow);
const calendar = sign(Calendar);
const honor = sign(Medal);
/**
 * One badge for all three fankui names.
 */
const done = sign(BadgeCheck);
/**
 * The empty activity page has a sign of its own from the same icon, as it needs the disc option.
 */
const party = sign(PartyPopper);
/**
 * Stands in for two names that end in .gif; the movement is asked for by the option, not held in a
 * picture file.
 */
const turning = sign(LoaderCircle, {turning: true});
/**
 * Serves both caseBase search names and the suspension name of similarPaipan. The search names of
 * similarPaipan are among the signs instead.
 */
const cases = sign(Library);
const apply = sign(FilePenLine);

/**
 * Shared by the wreath and the home badge, whose jagged outer shape has it at an opacity of 0.28
 * behind the full circle.
 */
const gold = '#E8C470';
/** Half a wreath; the other half is its mirror. */
const wreath = (flip: boolean) => {
  // Mirrors about the middle of the grid: 19 becomes 5, and 15.5 becomes 8.5. This holds for
  // absolute positions alone, which is why the paths below use capital M and Q; a relative step
  // put through it would land elsewhere.
  const x = (value: number) => (flip ? 24 - value : value);
  // A leaf runs from its foot to a tip 5 to the side and 4.5 higher, then back along a second
  // curve. For 15.5, 19.5 the tip is at 10.5, 15, or at 13.5, 15 when mirrored. Each path opens
  // with M and closes with z, so several can be joined by plain addition into one shape.
  const leaf = (cx: number, cy: number) =>
    `M${x(cx)} ${cy}Q${x(cx - 4.5)} ${cy - 0.5} ${x(cx - 5)} ${cy - 4.5}Q${x(cx - 0.5)} ${cy - 3.5} ${x(cx)} ${cy}z`;
  // The stem bends from the bottom at 19, 21 past the side to 12, 4. Neither shape names a colour,
  // which leaves room for the gold given to the whole drawing.
  return drawn(
    [
      line(`M${x(19)} 21Q${x(8)} 17 ${x(12)} 4`, undefined, 1.2),
      fill(leaf(15.5, 19.5) + leaf(12.3, 16.3) + leaf(11, 12.3) + leaf(11.3, 8.3)),
    ],
    {color: gold},
  );
};

/** An old coin, by which charts tell of their reward. */
const reward = (color: string) =>
  drawn(
    [
      fill('M12 2a10 10 0 1 0 0 20a10 10 0 1 0 0-20zM8.6 8.6h6.8v6.8H8.6z'),
      line('M12 3.9a8.1 8.1 0 1 0 0 16.2a8.1 8.1 0 1 0 0-16.2z', '#FFFFFF', 0.6),
    ],
    {color},
  );

/**
 * The keys are looked up exactly as written. A new one must not begin like the names of the
 * replies or casting areas, since their patterns are tried first and the search would end there.
 */
export const people = catalogue({
  'paipan/rewardOrange.png': reward('#F7931E'),
  'paipan/rewardGray.png': reward('#C4C4C4'),
  'personalCenter/unLogin.png': nobody,
  'personalCenter/unLogin1.png': nobody,
  'personalCenter/unLoginGreen.png': nobody,
  'personalCenter/unLoginRed.png': nobody,
  'personalCenter/boy.png': boy,
  'personalCenter/boy2.png': boy,
  'personalCenter/boy4.png': boy,
  'personalCenter/boy16.png': boy,
  'personalCenter/girl.png': girl,
  'personalCenter/girl4.png': girl,
  'personalCenter/girl5.png': girl,
  'personalCenter/girl17.png': girl,
  'personalCenter/money.png': recharge,
  'personalCenter/recharge.png': recharge,
  'personalCenter/rechargex.png': recharge,
  'personalCenter/myPaiPan.png': sign(ScrollText),
  'personalCenter/balance.png': sign(Wallet),
  'personalCenter/shouyi.png': sign(TrendingUp),
  'personalCenter/researcher.png': sign(Microscope),
  'personalCenter/feedback.png': feedback,
  'personalCenter/feedbackx.png': feedback,
  'personalCenter/praise.png': praise,
  'personalCenter/praisex.png': praise,
  'personalCenter/setting.png': settings,
  'personalCenter/settingx.png': settings,
  'personalCenter/appShare.png': share,
  'personalCenter/appSharex.png': share,
  'personalCenter/appRecommend.png': apps,
  'personalCenter/appRecommendx.png': apps,
  'personalCenter/participation.png': sign(MessagesSquare),
  'personalCenter/question.png': sign(CircleHelp),
  'personalCenter/shopImg.png': sign(ShoppingBag),
  'personalCenter/userAttention.png': sign(Heart),
  'personalCenter/card.png': sign(Ticket),
  'personalCenter/calendar.png': calendar,
  'personalCenter/calendarx.png': calendar,
  'personalCenter/honor.png': honor,
  'master/help.png': sign(CircleHelp),
  'master/userAttention.png': sign(UserPlus),
  'master/alt.png': sign(UserStar),
  'masterEnter/pageHome/homeShow.png': drawn([
    fill(
      'M12 1l2.7 2.5 3.7-.3.9 3.6 3.1 2-1.3 3.4 1.3 3.4-3.1 2-.9 3.6-3.7-.3L12 23.4l-2.7-2.5-3.7.3-.9-3.6-3.1-2 1.3-3.4-1.3-3.4 3.1-2 .9-3.6 3.7.3z',
      gold,
      0.28,
    ),
    fill('M12 4.6a7.6 7.6 0 1 0 0 15.2a7.6 7.6 0 1 0 0-15.2z', gold),
    line('M8.5 9.2h7M8.5 12.2h2.6M12.9 12.2h2.6M8.5 15.2h7', '#FFFFFF', 1.4),
  ]),
  'masterEnter/pageHome/privilegeLeftImg.png': wreath(false),
  'masterEnter/pageHome/privilegeRightImg.png': wreath(true),
  'masterEnter/pageHome/goApplyImg.png': apply,
  'masterEnter/beginApply/point.png': drawn([
    fill(
      'M3.5 10.5a1.5 1.5 0 1 0 0 3a1.5 1.5 0 1 0 0-3zM12 10.5a1.5 1.5 0 1 0 0 3a1.5 1.5 0 1 0 0-3zM20.5 10.5a1.5 1.5 0 1 0 0 3a1.5 1.5 0 1 0 0-3z',
    ),
  ]),
  'masterEnter/beginApply/stepOne.png': apply,
  'masterEnter/beginApply/stepTwo.png': sign(GraduationCap),
  'masterEnter/beginApply/stepThree.png': sign(ShieldCheck),
  'masterEnter/beginApply/stepDone.png': sign(CircleCheck),
  'masterEnter/beginApply/applyAda.png': sign(Hourglass, {color: '#2F86FF', disc: true}),
  'masterEnter/beginApply/applyReject.png': sign(CircleX, {color: '#E12F26', disc: true}),
  'masterEnter/beginApply/applyPass.png': sign(CircleCheck, {color: '#2BA471', disc: true}),
  'examination/countDown.png': sign(Timer),
  'caseBase/search.png': cases,
  'caseBase/search2.png': cases,
  'caseBase/reset.png': sign(RotateCcw),
  'bzResultPage/triangle.png': drawn([
    fill('M5.6 8h12.8c.9 0 1.4 1 .8 1.7l-6.4 7.2c-.4.5-1.2.5-1.6 0L4.8 9.7C4.2 9 4.7 8 5.6 8z'),
  ]),
  'similarPaipan/loading.gif': turning,
  'similarPaipan/searching2.gif': turning,
  'similarPaipan/sort.png': sign(ArrowDownWideNarrow),
  'similarPaipan/noData.png': drawn(
    [
      fill(
        'M4 6.5A2.5 2.5 0 0 1 6.5 4h8A2.5 2.5 0 0 1 17 6.5v11a2.5 2.5 0 0 1-2.5 2.5h-8A2.5 2.5 0 0 1 4 17.5z',
        undefined,
        0.18,
      ),
      line('M7 8h7M7 11h4M7 14h3', undefined, 1.1),
      fill('M15.5 11a4 4 0 1 0 0 8a4 4 0 1 0 0-8z', '#FFFFFF'),
      line('M15.5 11a4 4 0 1 0 0 8a4 4 0 1 0 0-8zM18.5 18l2.5 2.5', undefined, 1.3),
    ],
    {color: '#8F959E'},
  ),
  'similarPaipan/suspension.png': cases,
  'similarPaipan/dianZan.png': praise,
  'similarPaipan/feedback.png': feedback,
  'fankui1.png': done,
  'fankui2.png': done,
  'fankui3.png': done,
  'bbqq1.png': party,
  'bbqq3.png': party,
  'activity/view.png': sign(Eye),
  'activity/up.png': praise,
  'activity/share.png': share,
  'activity/collect.png': sign(Star),
  'activity/empty.png': sign(PartyPopper, {disc: true}),
  'default_avatar.jpg': nobody,
  'fileType/pdf.png': sign(FileText, {color: '#E5484D'}),
  'oto/otoNotSee.png': sign(EyeOff),
  'oto/otoExpertLibrary.png': sign(UserStar, {disc: true}),
  'oto/otoTitle.png': sign(Sparkles),
  'oto/otoExpert.png': sign(Star),
  'otoTime.png': sign(Clock),
  'otoTime2.png': sign(Hourglass),
  'otoGift.png': sign(Gift),
  'otoGive.png': sign(HandHeart),
  'otoGroup.png': sign(Users),
  'bus/cms/zycircle/image/deliver/tuoGaInfo.png': sign(Info),
});
