import {requireOptionalNativeModule} from 'expo';
import {NoKit} from './NoKit.ts';

/** How long somebody may take in another company's app before we stop waiting. */
const PATIENCE = 90_000;

/**
 * A native kit of another company, by the name of its module. Editions are built without these kits until the operator has
 * a contract; each call then fails at once. A kit that never answers fails too, so that no login waits for ever.
 */
export function vendorKit<Kit extends object>(name: string) {
  return async <T>(call: (kit: Kit) => Promise<T>): Promise<T> => {
    const kit = requireOptionalNativeModule<Kit>(name);
    if (!kit) throw new NoKit(name);
    let timer: ReturnType<typeof setTimeout> | undefined;
    const late = new Promise<never>((_, reject) => {
      timer = setTimeout(() => reject(new Error(`${name} does not answer`)), PATIENCE);
    });
    return Promise.race([Promise.resolve(kit).then(call), late]).finally(() => clearTimeout(timer));
  };
}
