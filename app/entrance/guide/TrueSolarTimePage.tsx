/*
 * Draws a static help page: a card of explanation, one row for each entry of `zones`, numbered
 * from 1, and a last row that opens the full table of places through `openPlaces`.
 */
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {openLink} from '../../ground/platform/links';
import {colours, type} from '../../ground/skins/look.ts';

/** Longitudes and time differences of all places. */
const PLACES = '/help/solarTime.html';

/**
 * The rules follow from 15° of longitude to the hour, counted from 120°: 105° lies 15° west, so
 * minus 1 hour; 82.5° lies 37.5° west, so minus 2.5; 127.5° lies 7.5° east, so plus 0.5.
 */
const zones = [
  ['中原时区', '120°', '与北京时间相同'],
  ['陇蜀时区', '105°', '北京时间减 1 小时'],
  ['新藏时区', '90°', '北京时间减 2 小时'],
  ['昆仑时区', '82.5°', '北京时间减 2.5 小时'],
  ['长白时区', '127.5°', '北京时间加 0.5 小时'],
];

/**
 * A link that can't be opened is only logged; the page stays as it is.
 */
const openPlaces = () => openLink(DomainUtil.getUrl(PLACES)).catch(error => console.error('An error occurred', error));

/** What true solar time is, and how to find it for a birth. */
export const TrueSolarTimePage = () => (
  <Page title="真太阳时">
    <Card title="真太阳时就是当地时间">
      <AdaptorText style={styles.text}>
        一个真太阳日分为 24
        个真太阳时。推算出生时辰，要先按出生地求得当地的平太阳时，再求得真太阳时，而不能直接使用北京时间。下面是各主要时区的简便算法：
      </AdaptorText>
    </Card>
    <Rows>
      {zones.map(([name, meridian, rule], index) => (
        <Row key={name} title={`${index + 1}、${name}：以东经 ${meridian} 为中线`} note={rule} />
      ))}
    </Rows>
    <Rows>
      <Row title="准确的城市时差可查询" note="全国各地经纬度（及相对于北京时间的时差）表" onPress={openPlaces} />
    </Rows>
  </Page>
);

const styles = StyleSheet.create({text: {fontSize: type.text, lineHeight: 24, color: colours.soft}});
