import {ask} from '../../ground/network/ask.ts';
import {Config} from './Config.ts';
import {type Board, recommendForumId} from './records.ts';

let known: Board[] | undefined;

type Forums = Board['forums'];

/** A board that isn't divided has nothing to recommend from. */
const partsOf = (forums: Forums): Forums =>
  forums.length === 1 ? forums : [{id: recommendForumId, name: '推荐'}, ...forums];

/** One that a link or another page names, also such as don't stand in the circle. */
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

/** The boards with their parts, asked for until they have come once. */
export async function loadBoards() {
  if (known) return known;
  const tabs = Object.values(Config.simpleBbsTab);
  const gids = tabs.map(({gid}) => gid).join(',');
  const {allForumData} = await ask('easyBbsAction', 'getForumNameByGids', {gids});
  known = tabs.map(({gid, name}) => ({
    gid,
    name,
    forums: partsOf(allForumData[gid] ?? []),
  }));
  return known;
}
