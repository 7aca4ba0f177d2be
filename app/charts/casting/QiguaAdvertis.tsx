/*
 * Fetches the adverts for the casting tab once on mounting and shows them in a paged strip that
 * turns by itself. The outer component owns the list and decides whether anything is seen; closing
 * empties the list, which unmounts the strip and with it the timer. The strip takes its position
 * from scroll events alone, so a swipe and a timed turn run through the same path: the offset sets
 * `shown`, and `shown` starts the next wait.
 */
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect, useRef, useState} from 'react';
import {Image, ScrollView, type ScrollViewInstance, StyleSheet, View} from 'react-native';
import {isStill} from '../../ground/kit/move.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {type Advert, adverts} from '../../entrance/launch/index.ts';
import {Config} from './Config.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {useScreen} from '../../ground/shell/screen.ts';
import {colours} from '../../ground/skins/look.ts';

/** Adverts over the lower end of the tab, for those who aren't logged in. Once closed they stay away. */
export const QiguaAdvertis = observer(function QiguaAdvertis() {
  const [list, setList] = useState<readonly Advert[]>([]);
  useEffect(() => {
    // Read on mounting only, before anything is requested.
    if (!Config.advertise.isShow.lyHomeBottom) return;
    const take = (found: readonly Advert[]) => {
      if (found.length) adverts.countShown(found);
      setList(found);
    };
    // On failure the list stays empty and nothing is drawn.
    adverts.listForCasting().then(take, () => {});
  }, []);
  // Must come after the hooks, since React needs them on each render in the same order.
  if (!list.length || currentLogin.isLogged() || currentLogin.isLogging()) return null;
  return (
    <View style={styles.place}>
      <Press aria-label="关闭广告" reach={8} style={styles.close} onPress={() => setList([])}>
        <Sign icon={X} size={16} color={colours.onStrong} />
      </Press>
      <Carousel list={list} />
    </View>
  );
});

/** Goes on by itself, from wherever a finger has left it. */
function Carousel({list}: {list: readonly Advert[]}) {
  // The width of one page, which has to match the frame between both edges: a screen of 390 leaves
  // 390 - 2 * 20 = 350.
  const width = useScreen().width - 2 * EDGE;
  const [shown, show] = useState(0);
  const view = useRef<ScrollViewInstance>(null);
  useEffect(() => {
    // A single advert has nowhere to turn to.
    if (list.length < 2) return;
    // The remainder leads from the last back to the first: with three adverts, `shown` 2 gives (2
    // + 1) % 3 = 0.
    const next = () => view.current?.scrollTo({x: ((shown + 1) % list.length) * width, animated: !isStill()});
    // One wait for each page instead of an interval: when `shown` changes, the old timer is
    // cleared and the full time starts again, 4 * 1000 ms as configured.
    const timer = setTimeout(next, Config.advertise.showTime.lyHomeBottom * 1000);
    return () => clearTimeout(timer);
  }, [list, shown, width]);
  // Rounding moves the dot halfway through a swipe: with pages of 350, an offset of 170 still
  // gives 0, and 180 gives 1.
  return (
    <View style={styles.carousel}>
      <ScrollView
        ref={view}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={50}
        onScroll={({nativeEvent}) => show(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {list.map((advert, index) => (
          <Press key={index} role="link" aria-label={advert.name} onPress={() => adverts.jumpAdvertise(advert)}>
            <Image source={advert.source} resizeMode="cover" style={[styles.picture, {width}]} />
          </Press>
        ))}
      </ScrollView>
      {list.length > 1 && (
        <View style={styles.dots}>
          {list.map((_, index) => (
            <View key={index} style={[styles.dot, index === shown && styles.on]} />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * Used for the position and for the page width alike; if the two differed, pages would no longer
 * line up with the frame.
 */
const EDGE = 20;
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
  picture: {height: HEIGHT},
  dots: {position: 'absolute', bottom: 6, left: 0, right: 0, flexDirection: 'row', justifyContent: 'center', gap: 5},
  dot: {width: 5, height: 5, borderRadius: 3, backgroundColor: colours.dim},
  on: {backgroundColor: colours.onStrong},
});
