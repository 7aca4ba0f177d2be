/** What the question form gives for a cast. */
export type CastingInput = {
  description: string;
  userName: string;
  /** A `SexEnum` value */
  sex: number;
  type1: number;
  type2: number;
  /** "YYYY-MM-DD HH:mm", in the calendar that `dateType` names */
  inputTime: string;
  /** 0 solar, 1 lunar */
  dateType: 0 | 1;
  isLeapMonth: boolean;
  /** Method code, see `qiguaType` */
  qigua: number;
};

/** What a method form hands over: a text, or the time form's record. */
export type MethodData = string | Pick<CastingInput, 'inputTime' | 'dateType' | 'isLeapMonth'>;

export const methodText = (data: MethodData) => (typeof data === 'string' ? data : JSON.stringify(data));
