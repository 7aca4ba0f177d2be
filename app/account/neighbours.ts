import {slot} from '../shell/slot.ts';
import type {AccountType} from './LoginType.ts';

export type SliderCheckProps = {account: string; accountType: AccountType; onSuccess(): void};

/** What the login asks of features above it or beside it. */
const given = slot({
  /** A payment is running, and a login must not change the user under it. */
  isPaying: () => false,
  /** Offers to bind an address; a tap beside the popup closes it only where `maskClosable` says so. */
  showBindAccount: (_props: {principal?: string; principalTypes: AccountType[]}, _modal: {maskClosable: boolean}) => {},
  /** The slider puzzle. `onSuccess` runs once a code has been sent, `onClose` at the end in any case. */
  showSliderCheck: (_props: SliderCheckProps, {onClose}: {onClose(): void}) => onClose(),
  /** A notice with one button. */
  showNotice: (_notice: {title: string; content: string; button: string; onPress(): void}) => {},
});

export const neighbours = given.use;
export const provideToLogin = given.fill;
