import {Platform} from 'react-native';
import {Config} from '../shell/Config.ts';
import {currentLogin} from '../shell/login.ts';
import {mergeJSON} from '../shell/mergeJSON.ts';
import {get, put} from '../shell/storage.ts';
import {DomainUtil} from './DomainUtil.ts';
import {HttpConnection} from './HttpConnection.ts';

/** Settings that the service changes without a new edition. */
type Document = {
  /** Holds only for members of `groups`, ids with commas between them. */
  isGroupObtain: boolean;
  groups: string;
  /** Laid out like `Config`. */
  data: object;
};

const KEY = 'serverConfig';
const ID = 'storageId';
/** At a first start the pages wait for the document. */
const START_TIMEOUT = 5000;

/** Whether a document of an earlier run has been applied. */
let isInitConfig = false;

/**
 * Applies the settings of an earlier run, and the service's present ones as soon as they come. `configured` settles when the app
 * can go by them: only a first start waits for the service.
 */
export async function initServerConfig(onPresent: () => void) {
  await storageConfig();
  const fetched = getServerConfig().then(onPresent);
  return {configured: isInitConfig ? Promise.resolve() : fetched};
}

/** Applies what an earlier run was told. */
export async function storageConfig() {
  try {
    mergeJSON((await get<Document>(KEY, ID)).data, Config);
    isInitConfig = true;
  } catch (error) {
    console.info('No stored configuration:', error);
  }
}

/** Applies what the service says now, where it holds for this user. Never fails: the start goes on with what there is. */
export async function getServerConfig() {
  try {
    const client = quiet(false);
    // One attempt: a second one would keep the user waiting as long again.
    Object.assign(client.config, {timeout: START_TIMEOUT, retryNum: 1});
    const document = await fetchDocument(client);
    if (!document.isGroupObtain || isGroupPower(await currentLogin.groups(), document.groups.split(',')))
      apply(document);
  } catch (error) {
    console.warn('The configuration could not be fetched:', error);
  }
}

/** Fetches and applies the settings at once, whatever the user's groups. */
export async function requestServerConfig(isShowState: boolean) {
  const document = await fetchDocument(quiet(isShowState));
  apply(document);
  return document.data;
}

/** Ids compare as numbers or texts. */
export const isGroupPower = (userGroups: readonly (number | string)[], fileGroups: readonly (number | string)[]) =>
  userGroups.some(group => fileGroups.some(other => String(other).trim() === String(group).trim()));

function apply(document: Document) {
  mergeJSON(document.data, Config);
  put(KEY, ID, document);
}

async function fetchDocument(client: HttpConnection) {
  const {agreement, domainKey, domain} = Config.network;
  const {configUrlPrefix, configUrlSuffix, iosConfigName, androidConfigName} = Config.serverConfig;
  const name = Platform.OS === 'ios' ? iosConfigName : androidConfigName;
  const host = DomainUtil.getDomain(domainKey, domain);
  const document = await client.syncGetDataSource<Document>(
    agreement + host + configUrlPrefix + Config.appNameId + configUrlSuffix + name,
  );
  // A refusal arrives here too, and has nothing to apply.
  if (typeof document.data !== 'object') throw document;
  return document;
}

function quiet(isShowState: boolean) {
  const client = new HttpConnection();
  client.isShowState = isShowState;
  client.autoGotoError = false;
  return client;
}
