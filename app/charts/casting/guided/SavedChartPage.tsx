/*
 * Confirms that a chart has been saved and offers two ways on. The chart is loaded by the id in
 * the page data, and the confirmation is drawn with the loaded chart, which both buttons use. The
 * host page is passed down because it is the one that the chart page replaces.
 */
import CheckCircle from 'lucide-react-native/icons/circle-check';
import {StyleSheet, View} from 'react-native';
import {type PaiPanPage, PaiPanService} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Button} from '../../../ground/kit/Button.tsx';
import {Buttons} from '../../../ground/kit/Buttons.tsx';
import {LoadedPage} from '../../../ground/kit/LoadedPage.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {usePageData} from '../../../ground/kit/usePageData.ts';
import {getNavigation, type Page as Host} from '../../../ground/shell/navigation.ts';
import {gotoCheck} from '../../../ground/shell/powers.ts';
import {colours, type} from '../../../ground/skins/look.ts';

/** A chart has been kept: on to the masters, or to the chart itself. */
export function SavedChartPage(that: Host) {
  // The id is converted below, so one that arrives as text loads the same chart.
  const {paiPanId} = usePageData<'savePaiPanSuccess'>();
  return (
    <LoadedPage title="排盘" load={() => PaiPanService.fetchOwnChart(Number(paiPanId))}>
      {chart => <Saved chart={chart} that={that} />}
    </LoadedPage>
  );
}

/**
 * Drawn with a loaded chart, so `chart.paipan` can be read without a check.
 */
function Saved({chart, that}: {chart: PaiPanPage; that: Host}) {
  // Hands over the whole chart that was just loaded, not its id.
  const open = () => getNavigation().replacePage('publicResultPage', chart, that);
  // A user who comes back from there, with masters or without, finds the chart.
  const publish = () => {
    // Has to come first: the chart takes the place of this page, and the release page is then
    // opened after it. Without this step the way back would lead to the confirmation again.
    open();
    void gotoCheck('releasePage', undefined, {paipanId: chart.paipan.id});
  };
  return (
    <Page
      title="保存成功"
      footer={
        <Buttons>
          <Button kind="soft" onPress={open}>
            查看排盘
          </Button>
          <Button onPress={publish}>找大师解读</Button>
        </Buttons>
      }
    >
      <View style={styles.middle}>
        <Sign icon={CheckCircle} size={56} color={colours.accentStrong} />
        <AdaptorText style={styles.title}>排盘已保存</AdaptorText>
        <AdaptorText style={styles.note}>{'自己断不准的，可以发布出来，\n让有经验的大师看看。'}</AdaptorText>
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  middle: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 14, padding: 32},
  title: {fontSize: type.title, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.text, lineHeight: 24, textAlign: 'center', color: colours.soft},
});
