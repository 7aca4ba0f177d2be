import {slot} from '../shell/slot.ts';
import type {UserInfo} from './loginStore.ts';
import type {AccountType} from './LoginType.ts';
import type {SendVerdict} from './SmsModel.ts';

export type SliderCheckProps = {
  account: string;
  accountType: AccountType;
  /** Asks for the code with the place where the piece lies: `LoginImageCheckVm.verify` takes it. */
  send(locationX: number): Promise<SendVerdict>;
  onSuccess(): void;
};

/** The window that asks for a phone number; `options` are its opener's. */
export type PhoneBindOptions = {showNikeName?: boolean; guideText?: string; buttonText?: string};

/** What accounts ask of features above them. */
const given = slot({
  /** A payment is running, and a login must not change the user under it. */
  isPaying: () => false,
  /** Offers to bind an address; a tap beside the popup closes it only where `maskClosable` says so. */
  showBindAccount: (_props: {principal?: string; principalTypes: AccountType[]}, _modal: {maskClosable: boolean}) => {},
  /** Sets a new password for the account at this address, with a code sent there. */
  showResetPassword: (_principal: string, _title?: string) => {},
  /** Lets the user show that the account is theirs, and tells whether they have. */
  showOwnerProof: (onEnd: (isProved: boolean) => void) => onEnd(false),
  /** Whether the account that nobody has used for long, and that has their phone number, is somebody else's. */
  confirmNewHolder: async () => false,
  /** The slider puzzle. `onSuccess` runs once a code has been sent, `onClose` at the end in any case. */
  showSliderCheck: (_props: SliderCheckProps, {onClose}: {onClose(): void}) => onClose(),
  /** Answers how to close the window. */
  showPhoneBind: (_userInfo: UserInfo, _options?: PhoneBindOptions): (() => void) | undefined => undefined,
  /** The user looks at the tab that is about them, or at a chart: the moment to ask for what is missing. */
  askForMissing: () => {},
  /** Opens a web page that a text links to, above everything that is open. */
  openLink: (_link: string, _title: string) => {},
  /** Sells the coins that the user lacks, in tenths, and tells how many they have bought; undefined when they leave. */
  sellCoins: async (_missing: number): Promise<number | undefined> => undefined,
  /** A notice with one button. */
  showNotice: (_notice: {title: string; content: string; button: string; onPress(): void}) => {},
});

export const neighbours = given.use;
export const provideToLogin = given.fill;
