/*
 * Lets users sort each of their three lists into named groups. A chart's place is a row in
 * chartInGroup, and the default group is simply the lack of one, so nothing is stored for it.
 * Reading goes through groupsOf for names and counts and through chartsOf for the charts; whatever
 * changes a named group first passes ownGroup.
 */
import {z} from 'zod';
import {action, list, refuse, text, whole, reading} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {HOUR} from '../../ground/limits.ts';
import {READABLE} from '../paipan/index.ts';
import {chartsOf, countsOf, GroupType, type OwnRow, type Wanted} from './lists.ts';

type Group = {id: number; groupName: string; count: number};
/**
 * Every group carries the list, but only the open one has charts in it.
 */
type FilledGroup = Group & {myPaiPan: OwnRow[]};

/**
 * Id 0 matches the coalesce(groupId, 0) in lists.ts, which gives that id to charts without a
 * group. The count is only a start: groupsOf replaces it.
 */
const DEFAULT: Group = {id: 0, groupName: '默认分组', count: 0};
const LONGEST = 12;
const MOST_GROUPS = 100;
const OFTEN = {most: 200, span: HOUR};

/**
 * The literals are the values of GroupType, so a number outside its three lists is turned away
 * before any query.
 */
const groupType = () => whole().pipe(z.union([z.literal(1), z.literal(2), z.literal(3)]));
const groupName = () => text(100);
const chartIds = () => list(whole());

/** The session says whose lists are asked for. `userId` and the filters come from older apps. */
const setShape = {
  groupId: whole(-1),
  type: whole(0),
  paiPanTypeId: whole(0),
  userId: whole(0),
  limit: whole(0),
  offerType: text(20),
  displayType: text(20),
};
/** `limit` is how many of the group's charts the app holds. */
const moreShape = {...setShape, groupId: whole(), start: whole(0), groupPanTotal: whole(0)};

/**
 * Someone else's group and one that doesn't exist get the same refusal. Id 0 has no row either, so
 * the default group can't be renamed or deleted.
 */
function ownGroup(db: Database, id: number, userId: number) {
  const group = db.get<{id: number; groupType: GroupType}>(
    'SELECT id, groupType FROM chartGroup WHERE id = ? AND userId = ?',
    id,
    userId,
  );
  return group ?? refuse('没有找到这个分组');
}

function nameOf(given: string) {
  const length = given.trim().length;
  if (length < 1 || length > LONGEST) refuse(`分组名为 1 至 ${LONGEST} 个字`);
  // Emoji_Presentation covers signs that are shown as emoji by themselves, and FE0F is the
  // selector that turns a plain sign into one. The wider Emoji property would also refuse the
  // digits 0 to 9.
  if (/\p{Emoji_Presentation}|\uFE0F/u.test(given)) refuse('分组名请不要用表情符号');
  return given;
}

function groupsOf(db: Database, wanted: Wanted): Group[] {
  const named = db.all<Group>(
    'SELECT id, groupName FROM chartGroup WHERE userId = ? AND groupType = ? ORDER BY id',
    wanted.userId,
    wanted.list,
  );
  // One query counts for all groups. An empty group has no row in the result, hence the 0 below.
  const counts = countsOf(db, wanted);
  return [DEFAULT, ...named].map(group => ({...group, count: counts.get(group.id) ?? 0}));
}

/** All groups of a list, and the first charts of one of them: of the default group unless another is asked for. */
const setOf = (list: GroupType) =>
  action(setShape, ({groupId, type, paiPanTypeId}, {db, userId}) => {
    // The type may come in either field; if both are 0, charts of all types are listed.
    const wanted = {list, userId, type: type || paiPanTypeId};
    const groups = groupsOf(db, wanted);
    // The preset -1 matches no group, and neither does one deleted meanwhile, so both open the
    // default group.
    const open = groups.some(({id}) => id === groupId) ? groupId : DEFAULT.id;
    const filled = groups.map(
      (group): FilledGroup => ({
        ...group,
        myPaiPan: group.id === open ? chartsOf(db, {...wanted, groupId: open}, {start: 0}) : [],
      }),
    );
    return {data: [{data: filled}], total: groups.reduce((sum, {count}) => sum + count, 0)};
  });

/**
 * What the app already holds is where the next page starts: with 10 charts on the phone, limit is
 * 10 and the first ten are skipped.
 */
const moreOf = (list: GroupType) =>
  action(moreShape, ({groupId, type, limit}, {db, userId}) => ({
    data: chartsOf(db, {list, userId, type, groupId}, {start: limit}),
  }));

export const PaiPanGroupAction = {
  selectPaiPanGroup: setOf(GroupType.MY_PAI_PAN),
  selectParticipationPaiPan: setOf(GroupType.MY_LUN_GUA),
  selectMyCollect: setOf(GroupType.MY_COLLECT),

  selectPaiPanByGroup: moreOf(GroupType.MY_PAI_PAN),
  selectParticipationByGroup: moreOf(GroupType.MY_LUN_GUA),
  selectMyCollectByGroup: moreOf(GroupType.MY_COLLECT),

  selectMyGroup: action({groupType: groupType(), type: whole(0)}, ({groupType, type}, {db, userId}) => ({
    data: groupsOf(db, {list: groupType, userId, type}),
  })),

  /** Whether the user knows about groups. */
  haveGroup: reading(
    action({}, (_, {db, userId}) => ({
      haveGroup: db.get('SELECT 1 FROM chartGroup WHERE userId = ?', userId) !== undefined,
    })),
  ),

  saveGroup: action(
    {groupName: groupName(), groupType: groupType()},
    ({groupName, groupType}, {db, userId}) => {
      // The limit is for all three lists together, as groupType is not asked for here.
      const {n} = db.get<{n: number}>('SELECT count(*) AS n FROM chartGroup WHERE userId = ?', userId)!;
      if (n >= MOST_GROUPS) refuse(`最多建 ${MOST_GROUPS} 个分组`);
      const id = db.insert('chartGroup', {userId, groupType, groupName: nameOf(groupName)});
      return {id, succText: '分组已添加'};
    },
    OFTEN,
  ),

  updateGroupName: action({groupName: groupName(), groupId: whole()}, ({groupName, groupId}, {db, userId}) => {
    db.update('chartGroup', ownGroup(db, groupId, userId).id, {groupName: nameOf(groupName)});
    return {succText: '分组已改名'};
  }),

  /** Its charts go back to the default group. */
  deleteGroup: action({groupId: whole()}, ({groupId}, {db, userId}) => {
    db.run('DELETE FROM chartGroup WHERE id = ?', ownGroup(db, groupId, userId).id);
    return {succText: '分组已删除，排盘回到默认分组'};
  }),

  updatePaiPanGroup: action(
    {groupId: whole(), paiPanIds: chartIds(), groupType: groupType()},
    ({groupId, paiPanIds, groupType}, {db, userId}) => {
      // A group belongs to one list, and a chart from another may not go into it. The default
      // group has no row to check and fits every list.
      if (groupId !== DEFAULT.id && ownGroup(db, groupId, userId).groupType !== groupType) refuse('没有找到这个分组');
      const place = 'FROM chartInGroup WHERE userId = ? AND groupType = ? AND chartId = ?';
      // Read before anything moves, and from the first chart alone: the answer holds one old group
      // even if the charts came from several.
      const oldGroupId =
        db.get<{groupId: number}>(`SELECT groupId ${place}`, userId, groupType, paiPanIds[0])?.groupId ?? DEFAULT.id;
      for (const chartId of paiPanIds) {
        // Ids of charts that the user hasn't been shown tell nothing: not even whether there is such a chart.
        if (!db.get(`SELECT 1 FROM chart WHERE id = ? AND ${READABLE}`, chartId, userId)) refuse('没有找到这个排盘');
        // Taking the chart out first keeps it in one group per list. For the default group that is
        // already the whole move.
        db.run(`DELETE ${place}`, userId, groupType, chartId);
        if (groupId !== DEFAULT.id) db.insert('chartInGroup', {userId, groupType, chartId, groupId});
      }
      return {oldGroupId, succText: '已移动'};
    },
  ),
};
