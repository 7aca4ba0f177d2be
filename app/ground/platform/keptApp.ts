/** A phone has the whole app. */
export function keepApp(_language: string) {}

export const appKept = async () => {};
