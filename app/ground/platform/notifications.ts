import * as Notifications from 'expo-notifications';

export type Notice = {title: string; message: string; userInfo: object};

/** Shows a notice of the phone's own. It stays away where the user wants none. */
export async function showNotice({title, message, userInfo}: Notice) {
  const {granted} = await Notifications.requestPermissionsAsync();
  if (granted)
    await Notifications.scheduleNotificationAsync({
      content: {title, body: message, data: {...userInfo}},
      trigger: null,
    });
}

/** The number on the app's icon. */
export const setBadge = (count: number) => void Notifications.setBadgeCountAsync(count).catch(() => {});

/** Told what a notice was about when it is pressed. */
export const onNoticePress = (handler: (userInfo: any) => void) =>
  Notifications.addNotificationResponseReceivedListener(({notification}) => handler(notification.request.content.data));

/** Whether notices of the phone's own are seen. Who was never asked is asked now. */
export async function mayShowNotices() {
  const {status, granted} = await Notifications.getPermissionsAsync();
  return granted || (status === 'undetermined' && (await Notifications.requestPermissionsAsync()).granted);
}
