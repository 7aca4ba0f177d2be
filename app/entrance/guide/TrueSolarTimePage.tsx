import {ScrollView, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {PictureView} from '../../ground/kit/PictureView.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {openLink} from '../../ground/platform/links';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {router} from '../../ground/shell/router.ts';

/** Longitudes and time differences of all places. */
const PLACES = '/help/solarTime.html';

const zones = [
  ['中原时区', '120°', '与北京时间相同'],
  ['陇蜀时区', '105°', '北京时间减1小时'],
  ['新藏时区', '90°', '北京时间减2小时'],
  ['昆仑时区', '82.5°', '北京时间减2.5小时'],
  ['长白时区', '127.5°', '北京时间加0.5小时'],
];

const openPlaces = () => openLink(DomainUtil.getUrl(PLACES)).catch(error => console.error('An error occurred', error));

/** What true solar time is, and how to find it for a birth. */
export function TrueSolarTimePage() {
  const {top, bottom} = useSafeAreaInsets();
  return (
    <View style={styles.page}>
      <View style={[styles.header, {height: 48 + top, paddingTop: top}]}>
        <Press aria-label="返回" style={styles.back} onPress={() => router.goBack()}>
          <PictureView source="public/img/goBack.png" style={styles.arrow} />
        </Press>
        <View style={styles.before} />
        <AdaptorText role="heading" style={styles.title}>
          真太阳时
        </AdaptorText>
        <View style={styles.after} />
      </View>
      <ScrollView contentContainerStyle={[styles.body, {paddingBottom: bottom}]}>
        <AdaptorText style={styles.text}>
          一个真太阳日分为24个真太阳时。推算出生时辰，要先按出生地求得当地的平太阳时，再求得真太阳时，而不能直接使用北京时间。下面是各主要时区的简便算法：
        </AdaptorText>
        <AdaptorText style={styles.text}>真太阳时就是当地时间</AdaptorText>
        {zones.map(([name, meridian, rule], index) => (
          <View key={name}>
            <AdaptorText style={styles.text}>{`${index + 1}、${name}：以东经${meridian}为中线`}</AdaptorText>
            <AdaptorText style={[styles.text, styles.rule]}>{rule}</AdaptorText>
          </View>
        ))}
        <AdaptorText style={styles.text}> </AdaptorText>
        <AdaptorText style={styles.text}>准确的城市时差可查询</AdaptorText>
        <Press role="link" onPress={openPlaces}>
          <AdaptorText style={styles.link}>全国各地经纬度(及相对于北京时间的时差)表</AdaptorText>
        </Press>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#FFFFFF'},
  header: {flexDirection: 'row', alignItems: 'center', backgroundColor: '#FFB90F'},
  back: {width: 48, height: 48, paddingLeft: 12},
  arrow: {width: 16, height: 22, tintColor: '#FFFFFF'},
  before: {flex: 4},
  after: {flex: 5.5},
  title: {fontSize: 18, color: '#FFFFFF'},
  body: {margin: 12},
  text: {fontSize: 14, lineHeight: 22, color: '#101010', marginBottom: 10},
  rule: {color: '#bbbbbb', marginLeft: 24},
  link: {fontSize: 15, color: '#00AAEE'},
});
