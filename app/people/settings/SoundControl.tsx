/*
 * Offers the size of text and the rule for the hour before midnight, each if Config allows it. The
 * two sections are independent: each reads its kept choice after mounting, shows a default until
 * then, and changes the screen before the choice is stored. The font size lives in local storage
 * and is also handed to FontSizeStore, while the hour rule goes through getSetting and
 * saveSetting.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {FontSizeStore} from '../../ground/shell/FontSizeStore.ts';
import {t} from '../../ground/shell/I18n.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';
import {getSetting, LATE_ZI, saveSetting} from '../../ground/account/index.ts';

/** The steps by which every text of the app grows or shrinks. */
const FONTSCALE = [
  {name: '小', size: -2, index: 0},
  {name: '中', size: 0, index: 1},
  {name: '大', size: 3, index: 2},
];

/** How charts are counted, and how the app is read. */
export function SoundControl() {
  const {zishiSetting, fontSizeSetting} = Config.homeSet.parametersSetting;
  return (
    <Page title={t('public.soundControl.title')}>
      {fontSizeSetting && <FontSize />}
      {zishiSetting && <LateZi />}
    </Page>
  );
}

/**
 * Maps a radio pair onto a stored number: 1 means that 23:00 to midnight still belongs to the same
 * day. Any other value, or none, counts the next day from 23:00.
 */
function LateZi() {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    void getSetting(LATE_ZI).then(value => setLate(value === 1));
  }, []);
  const choose = (late: boolean) => {
    // Tapping the chosen row saves nothing. The guard also guarantees that late differs from
    // isLate, on which the undoing below relies.
    if (late === isLate) return;
    setLate(late);
    // The tick has already moved, so a failed save moves it back; !late is the former value,
    // thanks to the guard.
    saveSetting(LATE_ZI, late ? 1 : 0).catch(() => setLate(!late));
  };
  return (
    <>
      <SectionHead onGround title={t('public.yezishiControl.tip')} />
      <Rows role="radiogroup" label={t('public.yezishiControl.tip')} style={styles.below}>
        <Row
          title={t('public.yezishiControl.zaozishi')}
          note="23 点起算第二天"
          chosen={!isLate}
          onPress={() => choose(false)}
        />
        <Row
          title={t('public.yezishiControl.yezishi')}
          note="23 点到 0 点仍算当天"
          chosen={isLate}
          onPress={() => choose(true)}
        />
      </Rows>
    </>
  );
}

const FontSize = observer(() => {
  // Position 1 is the middle step with size 0, which stands until a kept choice is read, and for
  // good if none can be.
  const [index, setIndex] = useState(1);
  useEffect(() => {
    get<{index: number}>('fontScale', 'fontSize').then(
      kept => setIndex(kept.index),
      () => {},
    );
  }, []);
  // Picking the third step sets index 2, passes size 3 to FontSizeStore and stores the whole
  // entry. On the next visit just its index is read back, so each index in FONTSCALE must equal
  // the entry's position there.
  const choose = (next: number) => {
    setIndex(next);
    FontSizeStore.setFontS(FONTSCALE[next].size);
    put('fontScale', 'fontSize', FONTSCALE[next]);
  };
  return (
    <>
      <SectionHead onGround title={t('public.fontSizeControl.tip')} />
      <Card style={styles.below}>
        <View style={styles.choice}>
          <Segments
            label={t('public.fontSizeControl.tip')}
            names={FONTSCALE.map(({name}) => name)}
            chosen={index}
            onChoose={choose}
          />
        </View>
        <AdaptorText style={styles.sample}>山火贲，离下艮上。文质相宜，先把眼前的小事做好。</AdaptorText>
      </Card>
    </>
  );
});

const styles = StyleSheet.create({
  below: {marginTop: 10},
  choice: {alignSelf: 'flex-start'},
  sample: {marginTop: 16, fontSize: type.body, lineHeight: 26, color: colours.ink},
});
