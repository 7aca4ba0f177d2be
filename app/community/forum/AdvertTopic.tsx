/*
 * Draws the advert that a board's CircleAdverts holds at the moment as a card among the topics.
 * The choice of the advert, and the wish to see none, live in that shared object and not in the
 * component. As an observer the card changes when next() puts another advert there, and goes when
 * stop() clears it.
 */
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {Image, StyleSheet, View} from 'react-native';
import {AdvertiseController} from '../../entrance/adverts/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Menu} from '../../ground/kit/Menu.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {CircleAdverts} from './CircleAdverts.ts';
import {Mark} from './Mark.tsx';

/** An advert among the topics. It says that it is one, and goes for good when the reader doesn't want any. */
export const AdvertTopic = observer(function AdvertTopic({adverts}: {adverts: CircleAdverts}) {
  // Undefined until next() has brought an advert, and again after stop(). Reading it here is what
  // makes the observer draw anew, though the prop stays the same object.
  const advert = adverts.shown;
  if (!advert) return null;
  const {name, source, advertStatistic} = advert;
  const open = () => {
    logEvent('AdvertiseSwiper', '易圈主页', {广告名: name});
    AdvertiseController.jumpAdvertise(advert);
  };
  // stop() also sets a flag that next() looks at before and after its request, so an advert still
  // on its way can't bring the card back. A report leaves the card standing and takes the advert's
  // name along as its content.
  const rows = [
    {text: '不感兴趣', onPress: () => adverts.stop()},
    {text: '举报', onPress: () => void gotoNamed('accusation', {content: name})},
  ];
  // The count is compared with 0 instead of being the condition itself: a bare 0 would be rendered
  // as text outside a Text, which React Native doesn't allow.
  return (
    <Card>
      <Press role="link" aria-label={name} style={styles.content} onPress={open}>
        <AdaptorText numberOfLines={2} style={styles.name}>
          {name}
        </AdaptorText>
        <Image source={source} resizeMode="cover" style={styles.picture} />
      </Press>
      <View style={styles.foot}>
        <Mark>广告</Mark>
        {advertStatistic.showNum > 0 && <AdaptorText style={styles.note}>{advertStatistic.showNum} 阅读</AdaptorText>}
        <View style={styles.close}>
          <Menu label="关闭广告" rows={rows}>
            <Sign icon={X} size={18} color={colours.faint} />
          </Menu>
        </View>
      </View>
    </Card>
  );
});

const styles = StyleSheet.create({
  content: {alignItems: 'stretch', gap: 10},
  name: {fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  picture: {width: '100%', height: 90, borderRadius: 8},
  foot: {flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 10},
  note: {fontSize: type.side, color: colours.faint},
  // The button is as large as a finger. Negative margins keep its line as low as the others.
  close: {marginLeft: 'auto', marginVertical: -12, marginRight: -12},
});
