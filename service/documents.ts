/** JSON documents that the app fetches by their address. */
const files: Record<string, () => object> = {};

export function documents(path: string): object | undefined {
  return Object.hasOwn(files, path) ? files[path]() : undefined;
}
