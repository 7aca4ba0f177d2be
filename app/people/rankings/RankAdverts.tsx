/*
 * Shows the adverts for the top of the rankings as a row of slides. They are asked for once, after
 * the first render, and a press leads to where the advert points.
 */
import {useEffect, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {type Advert, ADVERTISING_LOCATION, AdvertiseController} from '../../entrance/adverts/index.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Slides} from '../../ground/kit/Slides.tsx';
import {logEvent} from '../../ground/shell/statistics.ts';
import {space} from '../../ground/skins/look.ts';

/** Above the lists; nothing where there are none. */
export function RankAdverts() {
  const [adverts, setAdverts] = useState<readonly Advert[]>([]);
  useEffect(() => {
    // A failed request leaves the list empty, which looks the same as having no adverts.
    AdvertiseController.getAdvertisesByLocationId(ADVERTISING_LOCATION.RANK_TOP).then(setAdverts, () => {});
  }, []);
  // Drawing nothing at all also avoids an empty strip with margins while the adverts are on their
  // way.
  if (!adverts.length) return null;
  const open = (advert: Advert) => {
    // Only adverts with a pageName are counted, and before the jump.
    if (advert.pageName) logEvent('AdvertiseSwiper', '排行榜banner', {广告名: advert.name ?? ''});
    AdvertiseController.jumpAdvertise(advert);
  };
  return (
    <View style={styles.strip}>
      <Slides>
        {adverts.map(advert => (
          <Press key={advert.id} role="link" aria-label={advert.name} onPress={() => open(advert)}>
            <Image source={advert.source} resizeMode="cover" style={styles.picture} />
          </Press>
        ))}
      </Slides>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {margin: space.margin, borderRadius: space.radius, overflow: 'hidden'},
  picture: {width: '100%', height: 88},
});
