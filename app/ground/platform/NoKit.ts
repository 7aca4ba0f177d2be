/** An edition is built without this company's kit, so that installing their app wouldn't help. */
export class NoKit extends Error {
  constructor(name: string) {
    super(`This edition is built without ${name}`);
  }
}
