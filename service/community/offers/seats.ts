import type {Context} from '../../ground/action.ts';
import {tellWatchers} from '../../charts/paipan/index.ts';

/** A seat of the question has been taken or given back. */
export const tellOfSeats = (context: Pick<Context, 'push'>, paipanId: number) =>
  tellWatchers(context, paipanId, 'seats');
