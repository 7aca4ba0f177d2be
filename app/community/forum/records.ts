import type {Reply} from '../../ground/network/contract.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    circleBoardChanged: void;
    circleTopicsChanged: number | undefined;
    /** The number of the board that is to be shown. */
    zyCircleChangePage: number;
    /** To the gallery of courses. */
    toCourseHome: void;
  }
}

export type Topic = Reply<'easyTopicAction', 'getTopicWithNext'>['topic'];
export type Post = Reply<'easyPostAction', 'getPosts'>['posts'][number];
/** What somebody has said below a topic, as their page shows it. */
export type Said = Reply<'easyPostAction', 'selectByUserByLimit'>['posts'][number];
export type Board = {gid: number; name: string; forums: readonly {id: number; name: string}[]};

/** The forum that holds the newest of all others. */
export const recommendForumId = -1;
/** The one that holds the best of all others. */
export const digestForumId = -2;
/** Told when the user has asked to be let into a board. */
export const BOARD_CHANGED = 'circleBoardChanged';
/** Told when topics have come or gone; with an id when only that one has changed, which its cards show by themselves. */
export const TOPICS_CHANGED = 'circleTopicsChanged';

export const countText = (count: number) => (count > 999 ? '999+' : String(count));
