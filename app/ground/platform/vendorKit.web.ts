import {NoKit} from './NoKit.ts';

/** Other companies' kits are made for phones. */
export function vendorKit<Kit extends object>(name: string) {
  return async <T>(_call: (kit: Kit) => Promise<T>): Promise<T> => {
    throw new NoKit(name);
  };
}
