import {Linking} from 'react-native';

const open = (address: string) => void Linking.openURL(address.replaceAll(' ', '')).catch(() => {});

/** Opens the phone's dialler with this number. */
export const callNumber = (number: string) => open(`tel:${number}`);

/** Opens an empty message to it. */
export const textNumber = (number: string) => open(`sms:${number}`);
