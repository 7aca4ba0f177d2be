import {Linking} from 'react-native';

/** Opens the phone's dialler with this number. */
export const callNumber = (number: string) => void Linking.openURL(`tel:${number}`).catch(() => {});
