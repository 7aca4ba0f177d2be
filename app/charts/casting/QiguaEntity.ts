/** Page data of the pages that cast for a certain kind of question. */
export type QiguaEntity = {
  type1Id: number | '';
  type1Name: string;
  type2Id: number | '';
  type2Name: string;
  /** The question */
  desc: string;
  /** The hint of the number input. */
  text: string;
  /** The person whom the question is about, if that is known. */
  sex?: number;
};

export const qiguaEntity = (known: Partial<QiguaEntity> = {}): QiguaEntity => ({
  type1Id: '',
  type1Name: '',
  type2Id: '',
  type2Name: '',
  desc: '',
  text: '',
  ...known,
});
