/*
 * Shows the adverts of one place as a strip of slides. For each location the effect loads the
 * adverts, reports them as shown and measures the first picture; only then is anything drawn, so
 * the strip has its final height from the start. A press is logged here and passed to
 * AdvertiseController, which counts it and opens the target.
 */
import {useEffect, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {Press} from '../../ground/kit/Press.tsx';
import {Slides} from '../../ground/kit/Slides.tsx';
import {logEvent} from '../../ground/shell/statistics.ts';
import {space} from '../../ground/skins/look.ts';
import {AdvertiseController, type Location} from './AdvertiseController.ts';
import {type Advert} from './Advert.ts';
import {AdvertStatisticManager} from './AdvertStatisticManager.ts';
import {Config} from './Config.ts';

type Props = {
  location: Location;
  /** The name under which presses are told. */
  name: string;
};

/** The adverts of one place, as high as the first of them asks for; nothing where there are none. */
export function AdvertiseSwiper({location, name}: Props) {
  const [shown, show] = useState<Awaited<ReturnType<typeof load>>>();
  useEffect(() => {
    // Set by the cleanup, so a slow load for an earlier location, or for a strip that has gone,
    // can't overwrite what is shown now.
    let isGone = false;
    load(location).then(
      found => isGone || show(found),
      () => {},
    );
    return () => void (isGone = true);
  }, [location]);
  if (!shown) return null;
  const open = (advert: Advert) => {
    // An advert without a page leads nowhere and is not logged here, though `jumpAdvertise` still
    // counts its press.
    if (advert.pageName) logEvent('AdvertiseSwiper', name, {广告名: advert.name ?? ''});
    AdvertiseController.jumpAdvertise(advert);
  };
  return (
    <View style={styles.strip}>
      <Slides every={Config.advertise.showTime.offerHallPage}>
        {shown.adverts.map(advert => (
          <Press key={advert.id} role="link" aria-label={advert.name} onPress={() => open(advert)}>
            <Image
              source={advert.source}
              resizeMode="cover"
              style={[styles.picture, {aspectRatio: shown.aspectRatio}]}
            />
          </Press>
        ))}
      </Slides>
    </View>
  );
}

async function load(location: Location) {
  const adverts = await AdvertiseController.getAdvertisesByLocationId(location);
  if (!adverts.length) return undefined;
  // Counted once per load, for all adverts together, not as each slide comes into view.
  AdvertStatisticManager.addShowOrdinaryAdvEvent(adverts);
  return {adverts, aspectRatio: await ratioOf(adverts[0])};
}

const USUAL = 3;

/**
 * Never rejects, so a picture that can't be measured still leaves the strip visible at the usual
 * ratio. A picture of 1200 by 400 gives 3, as does one reported as 0 by 0, whose NaN falls through
 * to USUAL.
 */
const ratioOf = ({source}: Advert) =>
  new Promise<number>(resolve => {
    const uri = (source as {uri?: string} | undefined)?.uri;
    if (!uri) return resolve(USUAL);
    Image.getSize(
      uri,
      (width, height) => resolve(width / height || USUAL),
      () => resolve(USUAL),
    );
  });

const styles = StyleSheet.create({
  strip: {margin: space.margin, marginBottom: 0, borderRadius: space.radius, overflow: 'hidden'},
  picture: {width: '100%'},
});
