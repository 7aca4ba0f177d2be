import {ask} from '../../ground/network/ask.ts';
import {getChannel} from '../../ground/shell/device.ts';
import {get, put} from '../../ground/shell/storage.ts';

const [KEY, ID] = ['channel_install_statistic_key', 1];

/** Tells the service once that the app has been installed here. If that fails, the next start tries again. */
export async function addInstallNum() {
  const isCounted = await get(KEY, ID).then(
    () => true,
    () => false,
  );
  if (isCounted) return;
  const counted = await ask('channelStatistic', 'installNum', {channel: await getChannel()}).catch(() => undefined);
  if (counted) put(KEY, ID, true);
}
