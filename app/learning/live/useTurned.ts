import {useEffect} from 'react';
import {Dimensions} from 'react-native';
import {fillScreen, leaveScreen} from '../../ground/platform/fullScreen';

/** Turns a phone for a broadcast that lies across. A window that is wide already stays as it is. */
export function useTurned(isAcross: boolean) {
  useEffect(() => {
    const {width, height} = Dimensions.get('window');
    if (!isAcross || width > height) return;
    void fillScreen(true);
    return () => void leaveScreen();
  }, [isAcross]);
}
