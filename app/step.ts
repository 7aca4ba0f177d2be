/** A step that fails is logged and leaves the others alone. */
export async function step(name: string, run: () => void | Promise<void>) {
  try {
    await run();
  } catch (error) {
    console.error(`start of ${name}`, error);
  }
}
