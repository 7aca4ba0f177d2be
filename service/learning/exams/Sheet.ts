export type Sheet = {
  id: number;
  userId: number;
  examId: number;
  questions: string;
  answers: string;
  /** Moments on the service's clock, by place; nothing for what has no answer. */
  answeredAt: string;
  startedAt: number;
  deadline: number;
  score: number | null;
  state: number;
  handedInAt: number | null;
};
