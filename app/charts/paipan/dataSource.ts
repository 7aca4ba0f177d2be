import {Platform} from 'react-native';
import {shortcuts} from '../../../almanac/liuyao/shortcuts.ts';
import type {guideMeasure, shance} from '../../../service/charts/paipan/shance.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {HttpConnection} from '../../ground/network/HttpConnection.ts';
import type {Envelope} from '../../ground/network/contract.ts';
import {Config} from './Config.ts';
import {ergodic} from '../../ground/shell/pages.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {Position, ShanCeStatisticManager} from './ShanCeStatisticManager.ts';

type Shance = ReturnType<typeof shance>;
export type Guide = ReturnType<typeof guideMeasure>;
export type ShanCeItem = Shance['shanCeArray'][number][number];

async function fetchDocument<Content>(prefix: string, suffix: string, fileName: string) {
  const {agreement, domainKey, domains} = Config.network;
  const connection = new HttpConnection();
  connection.isShowState = connection.autoGotoError = false;
  const folder =
    agreement + DomainUtil.getDomain(domainKey, domains[0]) + prefix + Config.appName.toLowerCase() + suffix;
  const content = await connection.syncGetDataSource<Content & Envelope>(folder + fileName);
  // With errors off, the answer that there is no such file resolves too.
  if (content.isSucc === -1) throw new Error(content.succText);
  return content;
}

/** The guided questions of this edition. Fails without a word. */
export const getShanceDataSource = () =>
  fetchDocument<Shance>(
    Config.shance.shanceUrlPrefix,
    Config.shance.shanceUrlSuffix,
    Platform.OS === 'ios' ? 'shanceIos.json' : 'shance.json',
  );

/** What readers of a question may want to ask themselves. Fails without a word. */
export const getGuideDataSource = () =>
  fetchDocument<Partial<Guide>>(
    Config.guideMeasure.guideUrlPrefix,
    Config.guideMeasure.guideUrlSuffix,
    Platform.OS === 'ios' ? 'guideMeasureIos.json' : 'guideMeasure.json',
  );

/** The shortcuts to guided questions. */
export const ShanCeController = {
  /** Only those whose page this edition has. */
  async getShanCeDataSource() {
    const {title, shanCeArray} = await getShanceDataSource().catch(() => shortcuts);
    const known = ergodic();
    const rows = shanCeArray.map(row => row.filter(({pageName}) => Object.hasOwn(known, pageName)));
    return {title, shanCeArray: rows.filter(row => row.length)};
  },

  callback({title, pageName, pageData}: ShanCeItem) {
    ShanCeStatisticManager.clickEvent(title, Position.HOME);
    return gotoNamed(pageName, pageData);
  },
};
