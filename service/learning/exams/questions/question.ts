/** How a question is answered, by the numbers of the wire. */
export const QuestionType = {ONE: 1, SEVERAL: 2, WRITTEN: 3} as const;

export type Question = {
  type: (typeof QuestionType)[keyof typeof QuestionType];
  content: string;
  right: readonly string[];
  wrong: readonly string[];
  /** Tells the person who marks a written answer what to look for. */
  guide?: string;
};

export const one = ([content, right, ...wrong]: readonly [string, string, ...string[]]): Question => ({
  type: QuestionType.ONE,
  content,
  right: [right],
  wrong,
});

export const several = (content: string, right: readonly string[], wrong: readonly string[]): Question => ({
  type: QuestionType.SEVERAL,
  content,
  right,
  wrong,
});

export const written = (content: string, guide: string): Question => ({
  type: QuestionType.WRITTEN,
  content,
  right: [],
  wrong: [],
  guide,
});
