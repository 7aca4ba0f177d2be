/** The state of a paper that was handed in, by the numbers of the wire. */
const ExamState = {FAILED: 1, PASSED: 2} as const;

export const isPassed = (state: number) => state === ExamState.PASSED;

export const stateWord = (state: number) =>
  isPassed(state) ? '已通过' : state === ExamState.FAILED ? '未通过' : '评阅中';
