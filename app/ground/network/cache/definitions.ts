import {define, INDEX_ASC, INDEX_DESC} from './define.ts';

/** Failures that the service has not been told of yet. */
export const ERROR_LOG = define({
  name: 'error_log',
  collection: {
    userId: 'INTEGER',
    vision: 'TEXT',
    title: 'TEXT',
    desc: 'TEXT',
    parameterJson: 'TEXT',
    error: 'TEXT',
    type: 'INT',
    date: 'TEXT',
  },
});

/** What the service has told last, to be read again without a network. */
export const LAST_ANSWERS = define({
  name: 'last_answers',
  maxSize: 3000,
  uniqueIndex: ['userId', 'question'],
  collection: {userId: 'INTEGER', question: 'TEXT', answer: 'TEXT', at: 'INTEGER'},
});

/** Message manager: the list. */
export const NEWS = define({
  name: 'news_list',
  keys: {toUserId: INDEX_ASC, pmId: INDEX_DESC},
  uniqueIndex: ['toUserId', 'pmId'],
  collection: {
    pmId: 'INTEGER',
    toUserId: 'INTEGER',
    fromUserId: 'INTEGER',
    appId: 'INT',
    awakeningType: 'INT',
    awakeningType2: 'INT',
    subject: 'TEXT',
    content: 'TEXT',
    avatar: 'TEXT',
    lastNewsTimeLong: 'INTEGER',
    busId: 'INTEGER',
    unReadSum: 'INTEGER',
    extendJson: 'TEXT',
  },
});

/** Message manager: messages of the system. */
export const SYSTEM_NEWS = define({
  name: 'system_news_list',
  keys: {toUserId: INDEX_ASC, pmId: INDEX_DESC},
  uniqueIndex: ['toUserId', 'pmId'],
  collection: {
    pmId: 'INTEGER',
    type: 'INT',
    fromUserObject: 'TEXT',
    toUserId: 'INTEGER',
    toUserObject: 'TEXT',
    awakeningType: 'INT',
    awakeningType2: 'INT',
    newsGrade: 'INT',
    gid: 'INT',
    privmsgsSubject: 'TEXT',
    privmsgsText: 'TEXT',
    tunnelType: 'INT',
    paipanId: 'INTEGER',
    exprId: 'INTEGER',
    lySubExprId: 'INTEGER',
    paipanReplyId: 'INTEGER',
    subReplyId: 'INTEGER',
    exprReplyId: 'INTEGER',
    rewardId: 'INTEGER',
    chatRoomId: 'INT',
    appId: 'INT',
    newsTimeLong: 'INTEGER',
    topicId: 'INTEGER',
    postId: 'INTEGER',
    target: 'TEXT',
  },
});
