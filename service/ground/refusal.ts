/** The one way to say no. `code` and `data` are for callers that tell refusals apart. */
export class Refusal extends Error {
  readonly reply: {isSucc: number; succText: string; code?: number; data?: object};

  constructor(text: string, more: {isSucc?: number; code?: number; data?: object} = {}) {
    super(text);
    this.reply = {isSucc: -1, succText: text, ...more};
  }
}

/** Says no, in words for the user. Everything that the transaction has changed is taken back. There is no other way to refuse. */
export function refuse(text: string, more?: ConstructorParameters<typeof Refusal>[1]): never {
  throw new Refusal(text, more);
}

/**
 * Says what is wrong with one field of a form: `refuseField('certNo', '身份证号格式不正确')`. The app shows the words below the
 * `CheckedField` of that name.
 */
export function refuseField(field: string, words: string): never {
  refuse(words, {data: {field}});
}
