import type {Teller} from '../action.ts';
import type {Database} from '../database.ts';
import {userOf} from '../account/index.ts';
import {type About, type Message, MessageKind, notify, SystemKind} from './notify.ts';
import {quote} from './quoting.ts';

/** Somebody says something about a chart: to its owner, or to the person in `to`. */
type Said = {paipanId: number; from: number; to?: number; about?: About};
/** Coins as the ledger counts them, in tenths. */
type Paid = Said & {amount: number};
/** The service itself tells a user. */
type News = {to: number; target?: Message['target']; paipanId?: number};

type Words = Omit<Partial<Message>, 'to' | 'from' | 'about'> & Pick<Message, 'subject' | 'text'>;

/** What the rows may speak of: the question of the chart, and who has done it. */
type Scene = {question: string; name: string};

/** In a conversation of two people about a chart, which bears the chart's question as its title. */
const said =
  <Details extends Said>(subKind: number, text: (details: Details, scene: Scene) => string) =>
  (details: Details, scene: Scene): Words => ({
    // Also where the sender is not named, since nobody is to know whose the chart is.
    kind: MessageKind.CHART,
    subKind,
    subject: scene.question,
    text: text(details, scene),
  });

/** In one of the system's lists: plain, invitations, or what has been earned. */
const listed =
  <Details extends Said | News>(
    subKind: number,
    subject: (details: Details, scene: Scene) => string,
    text: (details: Details, scene: Scene) => string = (_, {question}) => question,
  ) =>
  (details: Details, scene: Scene): Words => ({
    kind: MessageKind.SYSTEM,
    subKind,
    subject: subject(details, scene),
    text: text(details, scene),
  });

/** What happened to something that one has written in the circle. */
export const CircleKind = {TOPIC: 1, POST: 2, UP: 3, REWARD: 4, AUDIT: 5} as const;
const circled =
  (subKind: number, text: (details: {text: string}, scene: Scene) => string) =>
  (details: Omit<Said, 'paipanId'> & {to: number; text: string; subject: string}, scene: Scene): Words => ({
    kind: MessageKind.CIRCLE,
    subKind,
    subject: details.subject,
    text: text(details, scene),
    pageName: 'topic',
  });

const coins = (amount: number) => `${amount / 10} 易币`;

/** What conversations are about. The phone marks an unread offer in gold. */
const TalkKind = {ANSWER: 1, QUESTION: 2, OFFER: 3, FEEDBACK: 4, APPOINTMENT: 5} as const;

/**
 * Who is told what, and in which words, by what has happened. A feature adds its rows here. The chart's owner is told unless `to`
 * names somebody else.
 */
export const events = {
  // Between the asker and those who answer
  answered: said<Said & {text: string}>(TalkKind.ANSWER, ({text}) => text),
  replied: said<Said & {to: number; text: string}>(TalkKind.ANSWER, ({text}) => text),
  askedBack: said<Said & {to: number; text: string}>(TalkKind.QUESTION, ({text}) => `追问：${text}`),
  thanked: said<Said & {to: number}>(TalkKind.FEEDBACK, () => '感谢您的解读'),
  rated: said<Said & {to: number; rating: string}>(TalkKind.FEEDBACK, ({rating}) => `评价了您的解读：${rating}`),
  feedbackGiven: said<Said & {to: number; text: string}>(TalkKind.FEEDBACK, ({text}) => `反馈：${text}`),
  fateAdviceSought: said<Said & {to: number}>(TalkKind.QUESTION, () => '想请您给些改运建议'),
  fateAdviceGiven: said<Said>(TalkKind.ANSWER, () => '给了您改运建议'),
  offerRaised: said<Paid & {to: number}>(TalkKind.OFFER, ({amount}) => `追加了悬赏，回答可得 ${coins(amount)}`),
  appointed: said<Paid & {to: number}>(TalkKind.APPOINTMENT, ({amount}) => `向您预约一对一咨询，${coins(amount)}`),
  appointmentDeclined: said<Said>(TalkKind.APPOINTMENT, () => '抱歉，这个占问我现在不方便解读，请您另请一位大师'),
  appointedToAnswer: said<Paid & {to: number}>(
    TalkKind.APPOINTMENT,
    ({amount}) => `指定您解读，回答可得 ${coins(amount)}`,
  ),
  appointmentMoved: said<Said & {to: number}>(TalkKind.APPOINTMENT, () => '已改请别的大师解读，这个占问不用您回答了'),
  /** To an asker who had wished for it. */
  opensForQuestion: said<Said & {to: number}>(TalkKind.APPOINTMENT, () => '我开始接单了，现在可以指定我解读'),

  // Invitations to masters, and their earnings
  invited: listed<Said & {to: number}>(SystemKind.INVITE, (_, {name}) => `${name}邀请您解读`),
  /** It leads to where orders are opened: the question takes no answer of this master's before. A private one stays with its owner. */
  askedToOpen: ({isPublic}: Said & {to: number; isPublic: boolean}, {name, question}: Scene): Words => ({
    kind: MessageKind.SYSTEM,
    subKind: SystemKind.INVITE,
    subject: `${name}想请您解读`,
    text: `${isPublic ? `“${question}”\n` : ''}您现在没有接单，开启后 TA 就能请您`,
    paipanId: 0,
    target: {page: 'panAptSwitchPage'},
  }),
  newOffer: listed<News & {paipanId: number; amount: number}>(
    SystemKind.INVITE,
    ({amount}) => `新悬赏，回答可得 ${coins(amount)}`,
  ),
  rewarded: listed<Paid & {to: number}>(SystemKind.REWARD, ({amount}, {name}) => `${name}打赏了您 ${coins(amount)}`),
  giftGiven: listed<Said & {to: number; gift: string}>(SystemKind.REWARD, ({gift}, {name}) => `${name}送了您${gift}`),
  /** For themselves, on their page. */
  thankedWith: listed<News & {from: number; thanks: string; words: string}>(
    SystemKind.REWARD,
    ({thanks}, {name}) => `${name}送了您 ${thanks}`,
    ({words}) => words || '谢谢您的分享',
  ),
  reasoningBought: listed<Paid & {to: number}>(
    SystemKind.REWARD,
    ({amount}, {name}) => `${name}购买了您的推理过程，${coins(amount)}`,
  ),
  /** The buyer can still return it. */
  courseSold: listed<News & {course: string; amount: number}>(
    SystemKind.REWARD,
    ({amount}) => `卖出课程，${coins(amount)}`,
    ({course}) => `待到账 · ${course}`,
  ),
  offerShared: listed<News & {paipanId: number; amount: number}>(
    SystemKind.REWARD,
    ({amount}) => `您分得悬赏 ${coins(amount)}`,
  ),

  // In the circle
  topicAnswered: circled(CircleKind.TOPIC, ({text}) => text),
  postAnswered: circled(CircleKind.POST, ({text}) => text),
  postLiked: circled(CircleKind.UP, () => '赞了您'),
  postRewarded: circled(CircleKind.REWARD, ({text}) => text),
  /** The operator has decided on a contribution. */
  articleSettled: circled(CircleKind.AUDIT, ({text}) => text),

  // From the service
  opensForAll: listed<News & {from: number}>(
    SystemKind.PLAIN,
    (_, {name}) => `${name}开始接单了`,
    () => '现在可以请 TA 一对一解读',
  ),
  offerOpened: listed<News & {paipanId: number}>(SystemKind.PLAIN, () => '您的占问已转为公开悬赏'),
  offerEnded: listed<News & {paipanId: number; amount: number}>(SystemKind.PLAIN, ({amount}) =>
    amount ? `悬赏已结束，没有回答的名额退回 ${coins(amount)}` : '悬赏已结束',
  ),
  reportWritten: listed<News & {paipanId: number}>(SystemKind.PLAIN, () => '您的专属报告写好了'),
  feedbackDue: listed<News & {paipanId: number}>(SystemKind.PLAIN, () => '事情后来怎样了？告诉大师结果吧'),
  placeLapsed: listed<News & {paipanId: number}>(SystemKind.PLAIN, () => '您没有按时回答，名额已让给别的大师'),
  answerDue: listed<News & {paipanId: number; minutes: number}>(
    SystemKind.PLAIN,
    ({minutes}) => `还剩 ${minutes} 分钟回答您抢到的占问`,
  ),
  appointmentEnded: listed<News & {paipanId: number; outcome: string}>(
    SystemKind.PLAIN,
    ({outcome}) => `一对一咨询${outcome}`,
  ),
  consultationLapsed: listed<News & {amount: number; isMasterAway: boolean}>(
    SystemKind.PLAIN,
    () => '一对一咨询已取消',
    ({amount, isMasterAway}) =>
      isMasterAway ? `大师暂时不能解读，${coins(amount)} 已退回` : `没有及时选择排盘，${coins(amount)} 已退回`,
  ),
  withdrawn: listed<News & {amount: number; outcome: string}>(
    SystemKind.PLAIN,
    ({amount}) => `提现 ${coins(amount)}`,
    ({outcome}) => outcome,
  ),
  couponEnding: listed<News & {coupon: string}>(
    SystemKind.PLAIN,
    () => '优惠券即将到期',
    ({coupon}) => coupon,
  ),
  examMarked: listed<News & {exam: string; outcome: string}>(
    SystemKind.PLAIN,
    ({exam}) => exam,
    ({outcome}) => outcome,
  ),
  orderMoved: listed<News & {order: string; state: string}>(
    SystemKind.PLAIN,
    ({state}) => state,
    ({order}) => order,
  ),
};

type Events = typeof events;
type Event = keyof Events;

/** What messages about a chart say of it. */
type Told = Pick<About, 'releaseMode' | 'paipantype'> & {
  ownerId: number;
  question: string;
  /** Whether this user may not know whose it is. */
  hidesOwner(userId: number): boolean;
};
type Charts = (db: Database, chartId: number) => Told | undefined;
let chartOf: Charts = () => undefined;
export const tellOfCharts = (charts: Charts) => void (chartOf = charts);

/**
 * Tells somebody that something has happened: `tell(context, 'answered', {paipanId, from: userId, text: quote('answer 5')})`. It keeps the message,
 * and pushes it once the transaction has succeeded. Messages that aren't about the circle also go to the receiver's WeChat, if they
 * want that (`weChat.ts`).
 */
export function tell<Name extends Event>(context: Teller, event: Name, details: Parameters<Events[Name]>[0]) {
  const {to, from, paipanId, about, target} = details as Partial<Said & News>;
  const chart = paipanId ? chartOf(context.db, paipanId) : undefined;
  const receiver = to ?? chart?.ownerId;
  if (!receiver) return;
  // A receiver who may not know whose the chart is doesn't learn it from the sender of a message either.
  const isHidden = chart && from === chart.ownerId && chart.hidesOwner(receiver);
  const sender = isHidden ? undefined : from;
  const scene = {
    question: paipanId && chart?.question ? quote(`chart ${paipanId}`) : '未写占问',
    name: (sender && userOf(context.db, sender)?.nickName) || '有人',
  };
  const words = (events[event] as (details: unknown, scene: Scene) => Words)(details, scene);
  notify(context, {
    paipanId,
    target,
    ...words,
    to: receiver,
    from: sender,
    about: {...about, ...(chart && {releaseMode: chart.releaseMode, paipantype: chart.paipantype})},
  });
}
