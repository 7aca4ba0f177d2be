import type {HostInstance} from 'react-native';

/** Takes a picture of a view, as PNG data. Phones need a native part for that, which no edition has yet. */
export const capture = undefined as ((view: HostInstance) => Promise<string>) | undefined;
