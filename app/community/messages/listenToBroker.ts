import {configMqtt} from '../../ground/network/configNetwork.ts';
import {ClientUtil} from '../../ground/network/mqtt/ClientUtil.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';

const {login, socketNews} = ListenerManager.NAME;

/** Takes pushed items from the message broker, in editions that use it in place of the app's own socket. */
export async function listenToBroker(onOpen: () => void) {
  const {initMqttClient, MqttClient, MqttEvent} = await import('../../ground/network/mqtt/MqttClient.ts');
  initMqttClient({...configMqtt.client, username: ClientUtil.getUserName()}, configMqtt.token);
  const client = new MqttClient();
  client.onListener(MqttEvent.connect, () => {
    client.subscribe(`/zy/+/${currentLogin.userId()}`);
    onOpen();
  });
  client.onListener(MqttEvent.message, ({message}) => emitter.emit(socketNews, JSON.parse(message)));
  // Without a network there is none; the client tries again when the app comes to the front.
  const connect = () => void client.connectUseName(ClientUtil.getUserName()).catch(() => {});
  emitter.addListener(login, isLogged => isLogged && connect());
  if (currentLogin.isLogged()) connect();
}
