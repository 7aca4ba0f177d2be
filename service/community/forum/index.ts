/*
 * Joins the parts of the circle into the one feature that the site mounts, and re-exports what
 * other features use of it. Two functions of its own answer for single posts: one describes a
 * topic to guests, the other tells the rewards whom a gift goes to. Both look up the topic on
 * behalf of the reader before they hand anything out.
 */
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Feature} from '../../ground/feature.ts';
import type {Rewarded, RewardWish} from '../../money/rewards/index.ts';
import {forgetMember} from './circles.ts';
import {circleClip} from './clips.ts';
import {circleDesk} from './desk.ts';
import {memberDesk} from './members.ts';
import {seedForum} from './seed.ts';
import {hidesIn, isOpen, postRow, summaryOf} from './posts.ts';
import {titleOf} from './answering.ts';
import {shownPosts} from './shows.ts';
import {forumTables} from './tables.ts';
import {openingOf, topicRow} from './topics.ts';

export {topicsInCampaigns} from './inCampaigns.ts';
export {boardOf, boards, VIDEOS} from './boards.ts';
export {changeTopic, keepTopic, reserveTopic} from './keepTopic.ts';
export {asides, askWhatIsAudited, keepAsideWith} from './articles.ts';
export {summaryOf} from './posts.ts';
export {homeOf, keepRemovedWith, postRemoval, type Removed} from './removing.ts';
export {STANDS} from './topics.ts';
export {forgetRevision, revise, revisionOf} from './revisions.ts';
export {easyBbsAction, easyForumAction} from './boardActions.ts';
export {easyGoldAction, easyPostAction} from './postActions.ts';
export {favourites} from './favourites.ts';
export {forumTopics} from './topicActions.ts';
export {bzExprBbsAction, exprInformationFlow} from './circles.ts';
export {newApplyUser} from './members.ts';

export const forum: Feature = {
  tables: forumTables,
  shows: shownPosts,
  routes: site => site.clips('clip', circleClip),
  seed: seedForum,
  desk: {...circleDesk, ...memberDesk},
  leave: forgetMember,
};

/** What a link to a topic says of it to guests. Refused where they may not read it. */
export function topicPreview(db: Database, id: number) {
  // Comes first and with no viewer, so that a topic closed to guests is refused before its text is
  // touched.
  const {subject} = topicRow(db, id, undefined);
  const opening = openingOf(db, id);
  // A paid text gives no summary, only a fixed label, while its title is still shown.
  return {title: subject, text: isOpen({db, viewer: undefined}, opening) ? summaryOf(opening.text) : '付费主题'};
}

/**
 * Everybody may thank somebody who has written something here under their name, since givers are told whom their coins have
 * reached.
 */
export function rewardedPost(db: Database, {rewardReplyId: id}: RewardWish, userId: number): Rewarded {
  const post = postRow(db, id);
  // Called for its refusal alone: nobody can reward a post in a topic that they may not read.
  topicRow(db, post.topicId, userId);
  if (post.isAnonymous) refuse('匿名的内容不能打赏');
  const {topicId} = post;
  // The target names the post itself, such as "post 57", so a reward for an answer does not count
  // for its topic.
  return {
    target: `post ${id}`,
    toId: post.userId,
    post: {subject: titleOf(post), about: {topicId, postId: id}},
    isSecret: hidesIn(db, topicId, userId),
  };
}
