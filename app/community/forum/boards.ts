import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {Config} from './Config.ts';
import {type Board, recommendForumId} from './records.ts';

type Parts = Reply<'easyBbsAction', 'getForumNameByGids'>['allForumData'];

const KEY = 'forumNames';
let known: Board[] | undefined;

/** A board that isn't divided has nothing to recommend from. */
const withNewest = (forums: Board['forums']): Board['forums'] =>
  forums.length === 1 ? forums : [{id: recommendForumId, name: '推荐'}, ...forums];

/** The board that a link or another page names, even if it doesn't stand in the circle. */
export async function loadBoard(gid?: number): Promise<Board> {
  const boards = await loadBoards();
  const board = boards.find(each => each.gid === gid);
  if (board || !gid) return board ?? boards[0];
  const {bbsData} = await ask('easyBbsAction', 'getBbsData', {bbsGid: gid});
  return {
    gid,
    name: bbsData.bbsName,
    forums: bbsData.forumList.map(({forumId, forumName}) => ({id: forumId, name: forumName})),
  };
}

/** The boards with their parts. Those of the last time do until the next start, also without a network. */
export async function loadBoards() {
  if (known) return known;
  const tabs = Object.values(Config.simpleBbsTab);
  const asked = ask('easyBbsAction', 'getForumNameByGids', {gids: tabs.map(({gid}) => gid).join()}).then(reply => {
    put(KEY, 1, reply.allForumData);
    return reply.allForumData;
  });
  // A phone that has the boards from the last time doesn't wait for the reply.
  asked.catch(() => {});
  const stored = await get<Parts>(KEY, 1).catch(() => undefined);
  const isWhole = stored && tabs.every(({gid}) => stored[gid]);
  const parts = isWhole ? stored : await asked;
  known = tabs.map(({gid, name}) => ({gid, name, forums: withNewest(parts[gid] ?? [])}));
  return known;
}
