import {ask, type AskOptions, Refused, wordsOf} from '../../ground/network/ask.ts';
import type {Params, Reply} from '../../ground/network/contract.ts';
import {Config} from './Config.ts';
import {t} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {Log} from '../../ground/shell/Log.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {put} from '../../ground/shell/storage.ts';
import {isAutoSavePaiPan} from './autoSave.ts';
import {checkPhoneBind} from './checkPhoneBind.ts';
import * as tests from './chart.ts';
import {forgetNeed} from './unsavedNeed.ts';
import type {PaiPan, PaiPanPage} from './chart.ts';
import {PaiPanTypeId} from './enumerations.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    /** The owner's words about a chart. */
    checkPaiPanDataSuccess: {paiPanId?: number; id?: number; description?: string};
  }
}

const NEEDS_LOGIN = 403;

type SaveAnswer = Reply<'lyPaipan', 'savePaipan'>;

/** A guest who may not read a chart is asked to log in first: it may well be their own. */
async function fetchChart(pid: number, shareKey?: string, options?: AskOptions): Promise<PaiPanPage> {
  try {
    return await ask('publicPaiPan', 'toPan', {pid, shareKey, limit: 10, isOnlyGetPaiPan: true}, options);
  } catch (failure) {
    const {code} = failure as Refused;
    if (code === NEEDS_LOGIN && (await loggedIn('登录后看这个排盘'))) return fetchChart(pid, shareKey, options);
    throw failure;
  }
}

/** For pages that speak to its owner. Others may be able to read it. */
async function fetchOwnChart(pid: number) {
  const chart = await fetchChart(pid);
  if (!chart.paipan.isOwner) throw new Refused({succText: '这不是您的排盘'}, false);
  return chart;
}

/**
 * Opens the chart's result page; the key stands in links to charts that were shared and not published. On failure nothing
 * opens, and the user is told why.
 */
async function goPaiPanPage(pid: number, shareKey?: string) {
  try {
    await gotoCheck('publicResultPage', undefined, await fetchChart(pid, shareKey, {busy: true, tells: false}));
  } catch (failure) {
    Log.warn(wordsOf(failure));
  }
}

/** Nothing when the chart can't be fetched. */
const getPaiPanData = (pid: number, isShowState = false, shareKey?: string): Promise<PaiPanPage | undefined> =>
  ask(
    'publicPaiPan',
    'toPan',
    {pid, shareKey, isOnlyGetPaiPan: true, limit: 0},
    {busy: isShowState, tells: false},
  ).catch(() => undefined);

const saving = new Map<string, Promise<SaveAnswer>>();

/**
 * Saves an unsaved chart, and does so only once: a second call while the saving is under way gets the same answer, and so does,
 * from the service, a later one. Fails if it could not be saved; the user has been told.
 */
function savePaipan(paipan: PaiPan): Promise<SaveAnswer> {
  const cast = `${currentLogin.userId()} ${paipan.castId}`;
  const known = saving.get(cast);
  if (known) return known;
  const answer = save(paipan).finally(() => saving.delete(cast));
  saving.set(cast, answer);
  return answer;
}

async function save(paipan: PaiPan) {
  const options = {busy: true, reason: '登录后保存此盘'};
  const answer = await ask('lyPaipan', 'savePaipan', paipan, options);
  forgetNeed(paipan);
  put('paiPan', answer.pid, {isShow: true});
  return answer;
}

type Changed = {result: number};

/** Tells all pages what has been changed, once the service has taken it. */
async function change<Sent extends object>(sent: Sent, request: Promise<Changed>) {
  const {result} = await request;
  if (Number(result) !== 1) return Promise.reject();
  ListenerManager.sendListener('checkPaiPanDataSuccess', sent);
  return sent;
}

type Completed = Params<'publicPaiPan', 'completePaiPanData'>;

function completePaiPanData(data: Completed) {
  const {id, desc, name, sex, age, profession, myDescribe, type1, type2} = data;
  const sent = {id, desc, name, sex, age, profession, myDescribe, type1, type2};
  return change(sent, ask('publicPaiPan', 'completePaiPanData', sent, {busy: true}));
}

/** What somebody presses on the card below their chart. */
export type CardAnswer = Partial<Pick<PaiPan, 'need' | 'type1' | 'type2'>>;

const answerCard = (paiPanId: number, answer: CardAnswer) =>
  change({paiPanId}, ask('publicPaiPan', 'answerCard', {paiPanId, ...answer}, {busy: true}));

/** Makes a fresh copy of a question whose reward is over, and opens it. */
async function republishPaiPan(paiPanId: number, isShowState = false) {
  const options = {busy: isShowState, tells: false};
  const reply = await ask('publicPaiPan', 'republishPaiPan', {paiPanId}, options).catch((refusal: Refused) => {
    Log.warn(refusal.message || t('bus.reply.newReplyWindow.republishPaiPanError'));
    return Promise.reject();
  });
  const page = await getPaiPanData(reply.paiPanId, true);
  if (page) await gotoCheck('publicResultPage', undefined, page);
  return reply;
}

/** Hides a question from the master's own offer hall. */
const offerExcludePaiPan = (paiPanId: number) =>
  ask('offerExcludePaiPan', 'insertOfferExcludePaiPan', {paiPanId}, {tells: true, reason: '登录后隐藏不想看的占问'});

const updateExcludeNotAvailable = (paiPanId: number) =>
  ask('offerExcludePaiPan', 'updateExcludeNotAvailable', {paiPanId}, {tells: true});

const getOfferData = (paipanId: number) => ask('publicPaiPan', 'getOfferData', {paipanId}, {busy: true});

/** For the links that the owner of an unpublished chart shares. */
const getShareKey = async (paiPanId: number) =>
  (await ask('publicPaiPan', 'getShareKey', {paiPanId}, {busy: true})).shareKey;

/** Saves the owner's notes on a chart. */
const saveEdit = (paiPanId: number, myDescribe: string) =>
  ask('publicPaiPan', 'saveEdit', {paiPanId, myDescribe}, {busy: true});

/** The plum-blossom set of a chart. */
function getMhGuaxiang({zhugua, biangua}: Partial<PaiPanPage['guaxiang']>, paiPanId: number) {
  // A record without lines is the service's to refuse.
  const code = (gua: typeof zhugua) => gua?.yaos?.map(({yingyang}) => yingyang).join() ?? '';
  const sent = {paiPanId, zhuguaCode: code(zhugua), bianguaCode: code(biangua)};
  return ask('lyPaipan', 'getMhGuaxiang', sent, {busy: true});
}

/** Notes that a saved chart came from a guided question. */
const writeQuiCeLog = (paiPanId: number) => ask('quiCe', 'writeQuiCeLog', {paiPanId});

async function follow(action: 'attention' | 'cancleAttention', paipanId: number, paiPanTypeId: number) {
  const {module, ...actions} = Config.personal.attention;
  const userId = currentLogin.userId();
  await ask(module, actions[action].action, {userId, paipanId, paiPanTypeId}, {busy: true});
  ListenerManager.sendListener(ListenerManager.NAME.attention, action === 'attention');
}

/** Everything that the app asks about charts. */
export const PaiPanService = {
  goPaiPanPage,
  fetchChart,
  fetchOwnChart,
  getPaiPanData,
  savePaipan,
  completePaiPanData,
  answerCard,
  republishPaiPan,
  offerExcludePaiPan,
  updateExcludeNotAvailable,
  getOfferData,
  getShareKey,
  saveEdit,
  getMhGuaxiang,
  writeQuiCeLog,
  attention: (paipanId: number, paiPanTypeId: number = PaiPanTypeId.ly) => follow('attention', paipanId, paiPanTypeId),
  cancleAttention: (paipanId: number, paiPanTypeId: number = PaiPanTypeId.ly) =>
    follow('cancleAttention', paipanId, paiPanTypeId),
  isAutoSavePaiPan,
  checkPhoneBind,
  ...tests,
};
