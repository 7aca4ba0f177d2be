/** The one way to say no. `code` and `data` are for callers that tell refusals apart. */
export class Refusal extends Error {
  readonly reply: {isSucc: number; succText: string; code?: number; data?: object};

  constructor(text: string, more: {isSucc?: number; code?: number; data?: object} = {}) {
    super(text);
    this.reply = {isSucc: -1, succText: text, ...more};
  }
}

export function refuse(text: string, more?: ConstructorParameters<typeof Refusal>[1]): never {
  throw new Refusal(text, more);
}

/** Says what is wrong with one field of a form: the app writes it under that. */
export function refuseField(field: string, words: string): never {
  refuse(words, {data: {field}});
}
