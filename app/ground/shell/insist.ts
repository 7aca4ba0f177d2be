const PAUSE = 1000;

/**
 * Code comes in dozens of files. On a weak line one of them is easily lost, and the page with it, so it is asked for once more
 * before anybody has to press anything.
 */
export async function insist<Code>(load: () => Promise<Code>): Promise<Code> {
  try {
    return await load();
  } catch {
    await new Promise(resolve => setTimeout(resolve, PAUSE));
    return load();
  }
}
