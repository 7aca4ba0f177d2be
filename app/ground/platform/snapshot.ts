import type {HostInstance} from 'react-native';
import {captureRef} from 'react-native-view-shot';

/** Takes a picture of a view, as PNG data. */
export const capture: ((view: HostInstance) => Promise<string>) | undefined = view =>
  captureRef(view as never, {format: 'png', result: 'data-uri'});
