/*
 * Shows the city the phone is in, or a press that asks for it. Coming into focus checks the
 * permission: if granted, a watch starts and its addresses reach `centreStore` through `show`; if
 * denied, the press appears and asks for one position. The city is drawn from the store, so it
 * outlasts the watch, which ends when focus is lost.
 */
import {useIsFocused} from '@react-navigation/native';
import MapPin from 'lucide-react-native/icons/map-pin';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Spare} from '../../ground/kit/Line.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {position} from '../../ground/platform/position';
import {t} from '../../ground/shell/I18n.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {centreStore} from './CentreStore.ts';
import {type Address, Location} from './Location.ts';

const show = ({city}: Address) => centreStore.setCity(city);

/** The phone's city. Its system asks only those who have pressed for it. */
export const City = observer(function City() {
  const isFocused = useIsFocused();
  const [mayAsk, setMayAsk] = useState(false);
  useEffect(() => {
    if (!isFocused) return;
    // The permission may be answered after the page has lost focus. Without this flag a watch
    // would then start after the cleanup that should have ended it.
    let isOver = false;
    void position.permission().then(status => {
      if (isOver) return;
      setMayAsk(status === 'denied');
      if (status === 'granted') Location.getLocationInfo(show);
    });
    return () => {
      isOver = true;
      Location.clearWatchPosition();
    };
  }, [isFocused]);

  const {city} = centreStore;
  const content = (text: string) => (
    <View style={[styles.room, styles.city]}>
      <Sign icon={MapPin} size={14} color={colours.faint} />
      <Spare>
        <AdaptorText style={styles.text}>{text}</AdaptorText>
      </Spare>
    </View>
  );
  // A known city wins over the offer to ask, and with neither the line stays empty.
  if (city) return content(city);
  if (!mayAsk) return null;
  // Failure is told here because somebody pressed; the watch above is given no such callback and
  // fails silently.
  const ask = () => Location.getCurrentLocationInfo(show, () => Toast.show(t('public.location.locationError')));
  return (
    <Press reach={12} style={styles.room} onPress={ask}>
      {content('显示城市')}
    </Press>
  );
});

const styles = StyleSheet.create({
  room: {flexGrow: 1, flexBasis: 14, maxWidth: 110},
  city: {flexDirection: 'row', alignItems: 'center', gap: 2},
  text: {fontSize: type.side, lineHeight: 20, color: colours.faint},
});
