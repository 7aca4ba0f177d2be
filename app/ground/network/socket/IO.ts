import {AppState, Platform} from 'react-native';
import {onConnected} from '../../platform/connection';
import {emitter, ListenerManager} from '../../shell/ListenerManager.ts';
import {Log} from '../../shell/Log.ts';
import {DataEvent, Socket} from './Socket.ts';

let cachedSocket: Socket | undefined;

/**
 * Holds the app's one message socket, and keeps it open while a user is logged in and the phone lets it. To hear of pushed items,
 * listen to `socketNews`.
 */
export const IO = {
  socket() {
    if (cachedSocket) return cachedSocket;
    const socket = new Socket();
    cachedSocket = socket;
    socket.on(DataEvent.SOCKET_MSG, item => emitter.emit(ListenerManager.NAME.socketNews, item));
    onConnected(() => open());
    AppState.addEventListener('change', IO.onAppStateChange);
    emitter.addListener(ListenerManager.NAME.login, isLogged => (isLogged ? open() : socket.close()));
    open();
    return socket;
  },

  close: () => cachedSocket?.close(),

  onAppStateChange(state: string) {
    // There the system would cut it, without telling either side.
    if (state === 'background' && Platform.OS === 'ios') IO.close();
    if (state === 'active') open('socket 启动失败 IO 65');
  },
};

function open(failure = 'socket 启动失败 io 25 ') {
  cachedSocket?.open().catch(error => Log.debug(failure + JSON.stringify(error)));
}
