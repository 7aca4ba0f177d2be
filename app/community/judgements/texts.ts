/**
 * Holds the wording found under bus.judgement. The editor builds keys from a part's name, so
 * assertion, inference and suggestion each need a partner ending in Hint.
 */
const judgement = {
  title: '分方面断卦',
  correct: '修改断语',
  hint: '选一个方面写下断语，写好几个再一起发布',
  least: '选一个方面写下断语，写好几个再一起发布。这个悬赏至少要写 %{count} 字',
  unfinished: '没写完',
  publish: '发布 %{count} 个方面的断语',
  save: '保存修改',
  nothing: '先写一个方面',
  published: '断语已发布',
  saved: '已修改',

  assertion: '断语',
  assertionHint: '这方面的结论，写得越具体越好',
  inference: '依据',
  inferenceHint: '从卦里的哪一点看出来的',
  suggestion: '建议（选填）',
  suggestionHint: '求测人可以怎么做',
  addSuggestion: '添加建议',
  inferenceWarn: '写出依据，求测人才信得过',
  saveWarn: '还没有写断语',
  done: '完成',

  because: '依据',
  advice: '建议',
};

export const judgementTexts = {zh_CN: {bus: {judgement}}};
