import {Platform} from 'react-native';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {Config} from './Config.ts';
import {t} from '../../ground/shell/I18n.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {ReleaseMode} from './enumerations.ts';

export const paiPanType = {ly: 0, bz: 1, xs: 2, zw: 3} as const;
export const releaseType = {default: 0, oneToOne: 1, releaseToFriend: 2} as const;
export const priceMode = {composite: 0, single: 1} as const;
export const priceLevel = {noLevel: 0, level1: 1, level2: 2, level3: 3, level4: 4, level5: 5, level6: 6} as const;

/** What is bought, as payment describes it. */
export type GoodsData = {body: string; subject: string; goodsType: '0'};

/** Called with the page of the release that the caller is to close. */
type ReleaseCallback = (page?: unknown) => void;

/** Page data of "releasePage". */
export type ReleasePageData = {
  /** A saved chart */
  paipanId: number;
  paiPanTypeId: number;
  /** The question has been published. */
  callbackFunction: ReleaseCallback;
  /** Frees the caller's button. */
  setReleaseButton(): void;
  /** The user left without publishing. */
  cancelFun?: ReleaseCallback;
  goodsData: GoodsData;
  releaseType: number;
  priceMode?: number;
};

const isIOS = () => Platform.OS === 'ios';
const open = (data: ReleasePageData) => gotoCheck('releasePage', undefined, data);
const goods = (name: string): GoodsData => ({body: name, subject: name, goodsType: '0'});

export function gotoReleasePage(
  paipanId: number,
  paiPanTypeId: number,
  callbackFunction: ReleaseCallback,
  setReleaseButton: () => void,
  goodsData: GoodsData,
  releaseType: number,
  mode: number = priceMode.composite,
) {
  return open({
    paipanId,
    paiPanTypeId,
    callbackFunction,
    setReleaseButton,
    goodsData,
    releaseType,
    priceMode: mode,
  });
}

export function easyGoToReleasePage(
  paipanId: number,
  paiPanTypeId: number,
  callbackFunction: ReleaseCallback,
  setReleaseButton: () => void,
) {
  return open({
    paipanId,
    paiPanTypeId,
    callbackFunction,
    setReleaseButton,
    goodsData: goods(isIOS() ? '咨询服务' : '专家分析服务'),
    releaseType: isIOS() ? releaseType.oneToOne : releaseType.default,
  });
}

/** For callers that reopen the chart themselves, whether it was published or not. */
export function release(
  paipanId: number,
  paiPanTypeId: number,
  callbackFunction: ReleaseCallback,
  cancelFun: ReleaseCallback,
  mode?: number,
) {
  open({
    paipanId,
    paiPanTypeId,
    callbackFunction,
    setReleaseButton() {},
    cancelFun,
    goodsData: goods('咨询服务'),
    releaseType: isIOS() ? releaseType.oneToOne : releaseType.default,
    priceMode: mode || priceMode.composite,
  }).catch(() => {});
}

type Prices = Reply<'appConfig', 'getReleaseConfig'>['releaseConfig'];
const prices = {release: [] as Prices, composite: [] as Prices, single: [] as Prices};

export const getReleaseConfig = () => prices.release;
export const getCompositeModeReleaseConfig = () => prices.composite;
export const getSingleModeReleaseConfig = () => prices.single;

/** Runs once at the start. Without an answer the lists stay empty. */
export async function loadReleaseConfig() {
  try {
    if (Config.appName === 'Fp' || Config.appName === 'ovCalendar') {
      const answer = await ask('appConfig', 'getBzReleaseConfig');
      prices.composite = answer.compositeModeReleaseConfig ?? [];
      prices.single = answer.singleModeReleaseConfig ?? [];
    } else {
      prices.release = (await ask('appConfig', 'getReleaseConfig')).releaseConfig ?? [];
    }
  } catch {
    // The release page says so when it has no prices.
  }
}

export const PaiPanComponentUtil = {
  /** How a chart row tells that its question is open. */
  getReleaseText(releaseMode: number, _unread?: unknown, isPrivacy = false) {
    if (releaseMode === ReleaseMode.personal) return t('bus.panApt.paiPanComponent.releaseMode2');
    const [open, hidden] = isIOS() ? ['onQA', 'onPrivacyQA'] : ['ongoing', 'onPrivacyGoing'];
    return t(`bus.personal.paipanComponent.${isPrivacy ? hidden : open}`);
  },
};
