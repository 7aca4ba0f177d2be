import type {Context, UserContext} from '../../ground/action.ts';

const roomOf = (chartId: number) => `seats ${chartId}`;

/** From now on the viewer hears when a seat of the question is taken or given back. */
export const watchSeats = ({push, session}: Pick<UserContext, 'push' | 'session'>, chartId: number) =>
  push.enter(roomOf(chartId), session.id);

export const tellOfSeats = ({push}: Pick<Context, 'push'>, paipanId: number) =>
  push.toRoom(roomOf(paipanId), {pageName: 'seats', paipanId});
