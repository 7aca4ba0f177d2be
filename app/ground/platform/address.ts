import {Platform} from 'react-native';

/**
 * The address of the service. In the browser it is the page's own host; a phone is told when its edition is built
 * (EXPO_PUBLIC_SERVICE=http://192.168.1.5:8080). If there are several, with commas between them, the app uses the first that
 * answers.
 */
export const serviceAddress = read();

function read() {
  const given: string | undefined = process.env.EXPO_PUBLIC_SERVICE;
  const own = Platform.OS === 'web' && typeof location === 'object' ? location.origin : 'http://localhost:8080';
  const addresses = (given || own).split(',').map(address => new URL(address.trim()));
  const [{protocol, hostname}] = addresses;
  const isNear = /^(localhost$|127\.|10\.|192\.168\.|172\.(1[6-9]|2\d|3[01])\.)|\.local$/.test(hostname);
  const hosts = addresses.map(({host}) => host);
  // Every request carries the login. A page in a browser can only ask the way that it has come itself.
  return {host: hosts[0], hosts, secure: protocol === 'https:' || (Platform.OS !== 'web' && !isNear)};
}
