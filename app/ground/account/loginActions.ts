import {isCovered} from '../kit/overlay.tsx';
import {get, put} from '../shell/storage.ts';
import {Toast} from '../shell/Toast.ts';
import {InputValidator} from './InputValidator.ts';
import {LoginConfigStore} from './LoginConfigStore.ts';
import {LoginContext} from './LoginContext.ts';
import {loginManager} from './loginManager.ts';
import type {ThirdRegistration} from './logins.ts';
import {AccountType, ThirdPlatform} from './LoginType.ts';
import {neighbours} from './neighbours.ts';

export type CredentialType = 'Password' | 'Code';
type Principal = {principal: string; principalTypes?: readonly AccountType[]};

/** `Return`: somebody has shown that an account which nobody has used for long is theirs. */
export type LoginFlow = 'Login' | 'Register' | 'Return';

/** Which flow started the latest login. The outcome comes as a login state, and only the screen of this flow acts on it. */
export let loginExecuteType: LoginFlow | undefined;

/** The outcome is told by the login state; a refused attempt while a login runs needs no word. */
const start = (login: Promise<unknown>) => void login.catch(() => {});

function loginWithPassword({principal, principalTypes, password}: Principal & {password: string}) {
  const checked = InputValidator.validatePasswordLogin({account: principal, accountTypes: principalTypes, password});
  if (checked.state === 'OK') start(loginManager.accountLogin(principal, password, checked.accountType!));
}

function loginWithCode({principal, principalTypes, code}: Principal & {code: string}) {
  const {state, accountType} = InputValidator.validateCodeLogin({
    account: principal,
    accountTypes: principalTypes,
    code,
  });
  if (state === 'OK') start(loginManager.codeLogin(principal, code, accountType!));
}

export function loginWithThird(platform: number) {
  loginExecuteType = 'Login';
  if (platform === ThirdPlatform.WECHAT) start(loginManager.wxLogin());
  else if (platform === ThirdPlatform.QQ) start(loginManager.qqLogin());
  else Toast.show('Unsupported login method');
}

export function login(given: Principal & {credential: string; credentialType: CredentialType; flow?: LoginFlow}) {
  const {credential, credentialType, flow = 'Login', ...principal} = given;
  loginExecuteType = flow;
  if (credentialType === 'Password') loginWithPassword({...principal, password: credential});
  if (credentialType === 'Code') loginWithCode({...principal, code: credential});
}

export type Registration = Principal & {
  credential: string;
  firstPassword: string;
  secondPassword: string;
  /** The `data` of the outside login that found no account here. */
  thirdBindInfo?: Partial<ThirdRegistration>;
  /** The account that has had their number until now isn't theirs. */
  isNewHolder?: boolean;
};

export function register(given: Registration) {
  const {principal, principalTypes, credential: code, firstPassword: password, secondPassword} = given;
  const {thirdBindInfo, isNewHolder} = given;
  loginExecuteType = 'Register';
  const {state, accountType} = InputValidator.validateCodeLogin({
    account: principal,
    accountTypes: principalTypes,
    code,
  });
  if (state !== 'OK' || !InputValidator.validatePassword({firstPassword: password, secondPassword})) return;
  if (!thirdBindInfo) return start(loginManager.codeLogin(principal, code, accountType!, {password, isNewHolder}));
  const mail = accountType === AccountType.EMAIL ? principal : undefined;
  const phoneNumber = accountType === AccountType.PHONE ? principal : undefined;
  start(loginManager.thirdRegister({...thirdBindInfo, mail, phoneNumber, code, password, isNewHolder}));
}

type Binding = {principal?: string; principalTypes?: AccountType[]; bindAccountLevel?: string};

/** Offers to bind an address of one of these types, unless the user has one or the settings forbid it. */
export function bindAccount({principal, principalTypes = [AccountType.EMAIL], ...given}: Binding = {}) {
  const {bindAccountLevel: level = LoginConfigStore.getConfig().bindAccountLevel} = given;
  if (!level || level === 'no' || !isMissing(principalTypes)) return;
  neighbours.showBindAccount({principal, principalTypes}, {maskClosable: level === 'default'});
}

function isMissing(types: readonly AccountType[]) {
  const isFree = (type: AccountType) =>
    (type === AccountType.EMAIL && !LoginContext.isBoundEmail()) ||
    (type === AccountType.PHONE && !LoginContext.isBoundPhone());
  const [only] = types;
  if (types.length === 1 && (only === AccountType.ACCOUNT || only === AccountType.ID)) return true;
  return types.some(isFree);
}

let emailOffered = false;
const OFFERED = 'emailOffered';
const MONTH = 30 * 86_400_000;

/** Once in the app's run, and once a month: browsers begin a new run with each page that they load. */
export async function bindEmail() {
  if (emailOffered) return;
  emailOffered = true;
  const userId = LoginContext.getLoginUid();
  if (await get<boolean>(OFFERED, userId).catch(() => false)) return;
  // A user who is busy with something else isn't asked.
  if (isCovered() || !LoginContext.isLoginUser(userId)) return;
  put(OFFERED, userId, true, MONTH);
  bindAccount({principalTypes: [AccountType.EMAIL]});
}
