import {digest} from '../../../almanac/digest.ts';
import {castLiuyao} from '../../../almanac/liuyao/castLiuyao.ts';
import {CastingRefusal} from '../../../almanac/liuyao/CastingRefusal.ts';
import {typeNames} from '../../../almanac/liuyao/typeData.ts';
import {yongShenZhi} from '../../../almanac/liuyao/yongShenZhi.ts';
import {getSetting, LATE_ZI} from '../../ground/account/index.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {castsToKeep} from './castsToKeep.ts';
import type {LyCast} from './LyCast.ts';
import type {PaiPan, PaiPanPage} from './chart.ts';
import {PaiPanTypeId, SexEnum} from './enumerations.ts';

const PLAIN = 1;
const SEX_NAMES = ['', '男', '女', ''];

/**
 * What the service would answer for this cast, where nobody can ask it. As soon as there is a network, the service keeps the chart
 * for its user.
 */
export async function castHere(casting: LyCast): Promise<object> {
  const isLateZi = casting.castId ? Number(casting.isyeziShi) === 1 : await countsLateZi(casting);
  // The service may have yet to confirm the login that the phone keeps.
  const owner = await currentLogin.owner();
  let page: PaiPanPage;
  try {
    page = pageOf(casting, isLateZi, owner);
  } catch (refusal) {
    if (!(refusal instanceof CastingRefusal)) throw refusal;
    return {isSucc: -1, data: {fault: refusal.fault}};
  }
  if (owner) {
    castsToKeep.add({...casting, ...nameOf(page)});
    Toast.show('没有网络，连上后会保存到“我的排盘”');
  }
  return {isSucc: 1, pid: 0, ...page};
}

/**
 * The setting matters only from 23:00 on. At other hours it isn't asked for, because without a network the answer takes long.
 */
const countsLateZi = async ({inputTime, theTime}: LyCast) =>
  / 23:/.test(String(inputTime || theTime)) && (await getSetting(LATE_ZI)) === 1;

const nameOf = ({paipan: {castId, isyeziShi}}: PaiPanPage) => ({castId, isyeziShi});

function pageOf(cast: LyCast, isLateZi: boolean, owner = 0): PaiPanPage {
  const text = (...names: (keyof LyCast)[]) => String(names.map(name => cast[name]).find(Boolean) ?? '').trim();
  const number = (name: keyof LyCast) => Number(cast[name] ?? 0);
  const asked = {
    desc: text('description', 'desc'),
    type1: number('type1'),
    type2: number('type2'),
    name: text('userName', 'name'),
  };
  const {guaxiang, ...drawn} = castLiuyao({
    ...asked,
    qigua: number('qigua'),
    qiguaData: text('qiguaData', 'input'),
    inputTime: text('inputTime', 'theTime').slice(0, 16),
    dateType: number('dateType'),
    isLeapMonth: text('isLeapMonth') === 'true',
    isLateZi,
  });
  const sex = number('sex') || SexEnum.secret;
  const paipan: PaiPan = {
    ...drawn,
    ...asked,
    ...typeNames(asked.type1, asked.type2),
    ...UNSAVED,
    userId: owner,
    chatRoomId: number('chatRoomId'),
    // The service may have kept it already, and only its answer was lost: there it has the same name.
    castId: text('castId') || digest([drawn.qigua, drawn.input, drawn.theTime, ...Object.values(asked)]),
    isyeziShi: Number(isLateZi),
    myDescribe: text('myDescribe'),
    sex,
    sexName: SEX_NAMES[sex] ?? '',
    age: Math.max(number('age'), 0),
    profession: text('profession'),
  };
  return {paipan, guaxiang, isHideGZInfo: false, gaiLiangZhis: [yongShenZhi(guaxiang)]};
}

/** As the service says it of a chart that it hasn't kept. */
const UNSAVED = {
  need: '' as const,
  isRemoved: false,
  id: 0,
  paiPanTypeId: PaiPanTypeId.ly,
  saveTime: 0,
  paipanState: 0,
  paipantype: PLAIN,
  releaseMode: 0,
  priceMode: 0,
  priceLevel: 0,
  offerAmount: 0,
  offerStartTime: 0,
  offerStopTime: 0,
  offerState: 0,
  earnings: 0,
  topExpiryTime: 0,
  shareKey: '',
  isOpen: false,
  isOwner: true,
  count: 0,
  user: {id: 0, name: '', headPhotoSource: '', gender: null, emblem: undefined},
  zyData: undefined,
};
