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

/** Charts whose stored replies are revealed over time. */
export const PAIPAN_CACHE = define({
  name: 'PAIPAN_CACHE',
  keys: {paipanId: INDEX_DESC, userId: INDEX_ASC},
  collection: {
    paipanId: 'INT',
    nickName: 'VARCHAR(100)',
    userId: 'INT',
    avatar: 'VARCHAR(100)',
    type1: 'INT',
    type2: 'INT',
    type1Name: 'VARCHAR(100)',
    type2Name: 'VARCHAR(100)',
    sex: 'VARCHAR(10)',
    qigua: 'INT',
    input: 'VARCHAR(20)',
    time: 'VARCHAR(20)',
    offerState: 'INT',
    paipantype: 'INT',
    paiPanTypeId: 'INT',
    describe: 'VARCHAR(100)',
    theTime: 'VARCHAR(20)',
    type: 'INT',
    desc: 'VARCHAR(20)',
    readExprs: 'VARCHAR(200)',
    allExprs: 'VARCHAR(200)',
    unlockExprsState: 'INT',
  },
});

/** The stored replies of those charts. */
export const LY_SUBEXPR = define({
  name: 'LY_SUBEXPR',
  keys: {paipanId: INDEX_ASC, id: INDEX_ASC},
  collection: {
    id: 'INT',
    exprId: 'INT',
    srcTrueResult: 'TEXT',
    userId: 'INT',
    creationDate: 'INT',
    resolve: 'TEXT',
    level: 'INT',
    yingQi: 'TEXT',
    adopterId: 'INT',
    paipanId: 'INT',
    paipanReplyId: 'INT',
    reviewerId: 'INT',
    validateType: 'INT',
    dataType: 'VARCHAR(200)',
    browseNumber: 'INT',
    status: 'INT',
    user: 'VARCHAR(200)',
    zyData: 'VARCHAR(200)',
  },
});

/** Message centre: a row for each conversation. */
export const NEWS_CACHE = define({
  name: 'news_cache',
  keys: {receiveUserId: INDEX_ASC, lastNewsTimeLong: INDEX_DESC},
  collection: {
    receiveUserId: 'INTEGER',
    pageName: 'VARCHAR(100)',
    paipanId: 'INTEGER',
    unReadSum: 'INT',
    lastNewsTimeLong: 'INTEGER',
    tunnelType: 'INT',
    lastNews: 'TEXT',
    topicId: 'INTEGER',
    postId: 'INTEGER',
    userType: 'INT',
    fromUserId: 'INTEGER',
  },
});

/** Message centre: single messages. */
export const PRIVATE_MESSAGE_CACHE = define({
  name: 'message_cache',
  keys: {receiveUserId: INDEX_ASC, newsTimeLong: INDEX_DESC},
  collection: {
    msgId: 'INTEGER',
    receiveUserId: 'INTEGER',
    type: 'INT',
    fromUserObject: 'TEXT',
    toUserObject: 'TEXT',
    awakeningType: 'INT',
    newsGrade: 'INT',
    gid: 'INT',
    privmsgsText: 'TEXT',
    tunnelType: 'INT',
    paipanId: 'INTEGER',
    releaseMode: 'INT',
    exprId: 'INTEGER',
    lySubExprId: 'INTEGER',
    paipanReplyId: 'INTEGER',
    subReplyId: 'INTEGER',
    exprReplyId: 'INTEGER',
    rewardId: 'INTEGER',
    chatRoomId: 'INT',
    appId: 'INT',
    newsTimeLong: 'INTEGER',
    pageName: 'VARCHAR(100)',
    privmsgsSubject: 'TEXT',
    topicId: 'INTEGER',
    postId: 'INTEGER',
    target: 'VARCHAR(100)',
  },
});

/** Same-fate conversations of the forum. */
export const SAME_FATE_NEWS_CACHE = define({
  name: 'same_fate_news_cache',
  keys: {receiveUserId: INDEX_ASC},
  collection: {receiveUserId: 'INTEGER', exprId: 'INTEGER', unReadSum: 'INT', lastNews: 'TEXT'},
});

/** Same-fate messages of the forum. */
export const SAME_FATE_MESSAGE_CACHE = define({
  name: 'expr_info_cache',
  keys: {id: INDEX_ASC},
  collection: {
    id: 'DOUBLE',
    receiveUserId: 'INTEGER',
    exprId: 'INTEGER',
    type: 'INT',
    sourceId: 'INT',
    sourceParentId: 'INT',
    sourceType: 'INT',
    sourceContent: 'TEXT',
    addTime: 'INTEGER',
    pushTime: 'INTEGER',
    lySubExpr: 'TEXT',
    exprReply: 'TEXT',
    subReply: 'TEXT',
    toSubReply: 'TEXT',
    myExprReply: 'TEXT',
    mySubReply: 'TEXT',
  },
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

/** Hot products of the legacy shop. */
export const SHOP_HOT_PRODUCT_CACHE = define({
  name: 'shop_hot_product_cache',
  keys: {productId: INDEX_ASC, productSetHotTime: INDEX_DESC},
  collection: {
    productId: 'INTEGER',
    productName: 'VARCHAR(255)',
    productLogo: 'VARCHAR(255)',
    productIsReal: 'BOOLEAN',
    totalSaleNum: 'INT',
    goodsNowPrice: 'DOUBLE',
    goodsPrice: 'DOUBLE',
    goodsIsDiscount: 'BOOLEAN',
    productSetHotTime: 'INTEGER',
    tags: 'VARCHAR(255)',
  },
});

/** Its products by category. */
export const SHOP_TYPE_PRODUCT_CACHE = define({
  name: 'shop_type_product_cache',
  keys: {productId: INDEX_ASC},
  collection: {typeId: 'INTEGER', ...SHOP_HOT_PRODUCT_CACHE.collection},
});

/** Its categories. */
export const SHOP_TYPE_CACHE = define({
  name: 'shop_type_cache',
  keys: {typeId: INDEX_ASC},
  collection: {typeId: 'INTEGER', typeName: 'VARCHAR(255)'},
});
