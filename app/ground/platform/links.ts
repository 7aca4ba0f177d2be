import {Linking, Platform} from 'react-native';

type Stop = () => void;

/** The address that opened the app; '' when it was opened by hand. */
export const launchLink = async () => (await Linking.getInitialURL()) ?? '';

/** A phone's app has no addresses of its own. */
export const ownAddresses = (): string[] => [];
export const beginBelow = async () => {};
export const openPages = {write(_pages: object) {}, read: (): object | undefined => undefined};

/** Told of each address that reaches the app while it runs. */
export function onLink(handler: (url: string) => void): Stop {
  const subscription = Linking.addEventListener('url', ({url}) => handler(url));
  return () => subscription.remove();
}

let next: Promise<string> | undefined;

/**
 * Android keeps the address of the app's latest opening and gives it at each question. Here each address is given once, or
 * its page would open again whenever the user comes back to the app.
 */
export const IntentHandleModule = {
  getInitialURL() {
    if (!next) {
      next = launchLink();
      if (Platform.OS === 'android') onLink(url => void (next = Promise.resolve(url)));
    }
    const given = next;
    next = Promise.resolve('');
    return given;
  },
};

/**
 * Hands the address to whichever app is there for it, and fails where none is. Asked beforehand, phones know only of apps that
 * our package names.
 */
export const openLink = async (url: string): Promise<unknown> => Linking.openURL(url);
