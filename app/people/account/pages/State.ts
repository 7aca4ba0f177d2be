/** What the lists of the forum's pages are doing. */
export const State = {
  bbsDataState: {WAIT: 0, FAIL: 1, SUCCESS: 2},
  topicDataState: {WAIT: 0, FAIL: 1, SUCCESS: 2, NODATA: 3},
  /** The foot of a paged list. */
  bottomDisplay: {FAIL: -1, LOAD_MORE: 0, ONLOAD: 1, LOAD_ALL: 2},
} as const;
