import type {Context, UserContext} from '../../ground/action.ts';

const roomOf = (chartId: number) => `chart ${chartId}`;

/** From now on the viewer's phone hears what changes about a chart that they may read. */
export const watchChart = ({push, session}: Pick<UserContext, 'push' | 'session'>, chartId: number) =>
  push.enter(roomOf(chartId), session.id);

/** Says what to ask for again: who answers for a reward, or all that the chart's owner has told. */
export const tellWatchers = ({push}: Pick<Context, 'push'>, paipanId: number, pageName: 'seats' | 'question') =>
  push.toRoom(roomOf(paipanId), {pageName, paipanId});
