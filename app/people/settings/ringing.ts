import {get} from '../../ground/shell/storage.ts';

/** How the user wants to be told of new messages. */
export type Ringing = {isSound: boolean; isShock: boolean};

export const RINGING = 'UserSet';
export const readRinging = (): Promise<Ringing> =>
  get<Partial<Ringing>>(RINGING, 1).then(
    ({isSound = true, isShock = true}) => ({isSound, isShock}),
    () => ({isSound: true, isShock: true}),
  );
