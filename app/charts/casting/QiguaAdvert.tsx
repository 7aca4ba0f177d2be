/*
 * Fetches the adverts for the casting tab once on mounting and shows them as slides that lead on
 * when pressed. The list in state decides what is seen: it starts empty, is filled by the answer
 * and emptied again by the close button. `Slides` does the turning, at the pace set in `Config`.
 */
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Slides} from '../../ground/kit/Slides.tsx';
import {type Advert, adverts} from '../../entrance/launch/index.ts';
import {Config} from './Config.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {colours} from '../../ground/skins/look.ts';

/** Adverts over the lower end of the tab, for those who aren't logged in. Once closed they stay away. */
export const QiguaAdvert = observer(function QiguaAdvert() {
  const [list, setList] = useState<readonly Advert[]>([]);
  useEffect(() => {
    // Switched off, it doesn't even ask for the list.
    if (!Config.advertise.isShow.lyHomeBottom) return;
    const take = (found: readonly Advert[]) => {
      // Counted once for each list that arrives, not for each turn of the slides; an empty one
      // isn't counted.
      if (found.length) adverts.countShown(found);
      setList(found);
    };
    // A failed request leaves the list empty, which looks the same as having no adverts.
    adverts.listForCasting().then(take, () => {});
  }, []);
  // Stands below the hooks, which React needs in the same order on each render. A login under way
  // hides the adverts too.
  if (!list.length || currentLogin.isLogged() || currentLogin.isLogging()) return null;
  return (
    <View style={styles.place}>
      <Press aria-label="关闭广告" reach={8} style={styles.close} onPress={() => setList([])}>
        <Sign icon={X} size={16} color={colours.onStrong} />
      </Press>
      <View style={styles.carousel}>
        <Slides every={Config.advertise.showTime.lyHomeBottom}>
          {list.map((advert, index) => (
            <Press key={index} role="link" aria-label={advert.name} onPress={() => adverts.jumpAdvertise(advert)}>
              <Image source={advert.source} resizeMode="cover" style={styles.picture} />
            </Press>
          ))}
        </Slides>
      </View>
    </View>
  );
});

const EDGE = 20;
/**
 * Shared by frame and picture, so that the picture fills the frame.
 */
const HEIGHT = 88;

const styles = StyleSheet.create({
  place: {position: 'absolute', left: EDGE, right: EDGE, bottom: 10, pointerEvents: 'box-none'},
  close: {
    alignSelf: 'flex-end',
    alignItems: 'center',
    width: 28,
    height: 28,
    marginBottom: 8,
    borderRadius: 14,
    backgroundColor: colours.dim,
  },
  carousel: {height: HEIGHT, borderRadius: 10, overflow: 'hidden'},
  picture: {width: '100%', height: HEIGHT},
});
