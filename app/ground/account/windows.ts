import {neighbours} from './neighbours.ts';
import type {AccountType} from './LoginType.ts';

/** Offers to bind an address of this kind, or another one in its place. */
export const showBindAccount = (type: AccountType) =>
  neighbours.showBindAccount({principalTypes: [type]}, {maskClosable: true});

/** Sets a new password by a code sent to one of the account's addresses. Users who haven't forgotten theirs read another title. */
export const resetPassword = (principal: string, title?: string) => neighbours.showResetPassword(principal, title);

/** The user looks at the tab that is about them, or at a chart: the moment to ask for what is missing. */
export const askForMissing = () => neighbours.askForMissing();
