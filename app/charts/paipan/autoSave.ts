import {Config} from './Config.ts';
import {get} from '../../ground/shell/storage.ts';

/** Whether the service is to keep every chart that the user casts. A choice that can't be read counts as no. */
export async function isAutoSavePaiPan(): Promise<boolean> {
  try {
    const [chosen] = await get<{autoSaveIsOpen: boolean}>('autoSavePan');
    return chosen?.autoSaveIsOpen ?? Config.commonFunctionSwitches.autoSavePan.autoSaveIsOpen;
  } catch {
    return false;
  }
}
