import * as Notifications from 'expo-notifications';
import {Platform} from 'react-native';

type Notice = {title: string; message: string; userInfo: object};

/** The name under which Android keeps what its user wants to hear of us. */
const CHANNEL = 'news';

/** Shows a notice of the phone's own. It stays away where the user wants none. */
export async function showNotice({title, message, userInfo}: Notice) {
  const {granted} = await Notifications.getPermissionsAsync();
  if (granted)
    await Notifications.scheduleNotificationAsync({
      content: {title, body: message, data: {...userInfo}},
      trigger: {channelId: CHANNEL},
    });
}

/** The number on the app's icon. */
export const setBadge = (count: number) => void Notifications.setBadgeCountAsync(count).catch(() => {});

/** Told what a notice was about when it is pressed. */
export const onNoticePress = (handler: (userInfo: any) => void) =>
  Notifications.addNotificationResponseReceivedListener(({notification}) => handler(notification.request.content.data));

/**
 * The subject of the notice whose press has started the app, if one has: phones tell of it before anybody listens. Asked again,
 * it is nothing.
 */
export function launchNotice(): any {
  const response = Notifications.getLastNotificationResponse();
  if (response) Notifications.clearLastNotificationResponse();
  return response?.notification.request.content.data;
}

/**
 * Whether notices of the phone's own are seen. The user is asked now if that is possible, so the app must be open. Android's
 * settings list them by this name.
 */
export async function mayShowNotices(name: string) {
  // Android asks for nobody without a channel.
  if (Platform.OS === 'android') {
    await Notifications.setNotificationChannelAsync(CHANNEL, {
      name,
      importance: Notifications.AndroidImportance.DEFAULT,
    });
  }
  // Android also calls permissions denied that were never asked for.
  const {granted, canAskAgain} = await Notifications.getPermissionsAsync();
  return granted || (canAskAgain && (await Notifications.requestPermissionsAsync()).granted);
}
