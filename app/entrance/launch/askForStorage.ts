import {PermissionUtil} from '../../ground/shell/PermissionUtil.ts';
import {get, put} from '../../ground/shell/storage.ts';

const KEY = 'StoragePermissionWindow';
const HOUR = 3_600_000;

/** Asks for the storage where it is refused: never at the first start, and once an hour at most. */
export async function askForStorage() {
  const last = await get<number | undefined>(KEY, KEY).catch(() => undefined);
  if (last && Date.now() - last < HOUR) return true;
  put(KEY, KEY, Date.now());
  if (!last) return true;
  return new Promise<boolean>(resolve => {
    const goOn = () => resolve(true);
    void PermissionUtil.checkStoragePermission(goOn).then(isAsked => !isAsked && goOn());
  });
}
