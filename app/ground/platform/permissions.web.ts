export type PermissionStatus = 'unavailable' | 'denied' | 'blocked' | 'granted';

export const permissions: Record<string, string> = {
  camera: 'camera',
  album: 'files',
  microphone: 'microphone',
  phoneState: 'files',
  writeStorage: 'files',
  readStorage: 'files',
  readImages: 'files',
  readVideo: 'files',
  selectedMedia: 'files',
};

const devices: Record<string, MediaStreamConstraints> = {camera: {video: true}, microphone: {audio: true}};

/** A page needs no leave for files: the user picks each one. */
export async function check(permission: string): Promise<PermissionStatus> {
  if (!devices[permission]) return 'granted';
  if (!navigator.mediaDevices) return 'unavailable';
  const {state} = await navigator.permissions.query({name: permission as PermissionName});
  return ({granted: 'granted', denied: 'blocked', prompt: 'denied'} as const)[state];
}

/** A browser asks only when the device is used, so it is opened for a moment. */
export async function request(permission: string): Promise<PermissionStatus> {
  if (!devices[permission]) return 'granted';
  if (!navigator.mediaDevices) return 'unavailable';
  try {
    const stream = await navigator.mediaDevices.getUserMedia(devices[permission]);
    stream.getTracks().forEach(track => track.stop());
    return 'granted';
  } catch (error) {
    return (error as Error).name === 'NotFoundError' ? 'unavailable' : 'blocked';
  }
}

export async function requestMultiple(asked: readonly string[]) {
  const results: Record<string, PermissionStatus> = {};
  // One question at a time: a browser drops the second of two.
  for (const permission of asked) results[permission] = await request(permission);
  return results;
}

/** A page can't open the browser's settings. */
export const openAppSettings = async () => {};
