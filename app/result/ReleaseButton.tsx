/*
 * Draws the owner's bar under a chart, with buttons to save it, release it or read its report.
 * `releaseParts` says which of them the chart's state allows, and the bar then drops those whose
 * page isn't registered. Releasing needs a stored chart, so `_gotoReleasePage` goes through
 * `_savePaipan` first if need be. Both send users who aren't logged in to the login.
 */
import {observer} from 'mobx-react-lite';
import {type Ref, useRef} from 'react';
import {StyleSheet, View} from 'react-native';
import {type GoodsData, gotoReleasePage, PaiPanService, priceMode, releaseType, ReportStatus} from '../charts/index.ts';
import {Button} from '../kit/Button.tsx';
import {PrivateComponent} from '../kit/PrivateComponent.ts';
import {t} from '../shell/I18n.ts';
import {currentLogin} from '../shell/login.ts';
import {gotoCheck} from '../shell/powers.ts';
import {StackNavigator} from '../shell/StackNavigator.ts';
import {logEvent} from '../shell/statistics.ts';
import {put} from '../shell/storage.ts';
import {showCompletePanDataModal} from './question/CompletePanDataModal.tsx';
import {releaseParts} from './releaseRules.ts';
import {type ResultPageHandler, SaveType} from './ResultPageHandler.ts';

const {EXCLUSIVE_PRODUCTED, ORDINARY_PRODUCTION, ORDINARY_PRODUCTED} = ReportStatus;
const text = (key: string) => t(`bus.release.releaseButton.${key}`);

type Props = {
  page: ResultPageHandler;
  /** Of a paid report on the chart */
  status?: number;
  /** The question guide finds a master instead of the release page. */
  isUseFindMaster?: boolean;
  findMasterDivinationText?: string;
};

/** What a release sells. */
const goods = (subject: string): GoodsData => ({body: '专家分析服务', subject, goodsType: '0'});

/**
 * Gives the id of the saved chart. The 0 after a detour to the login means that nothing was saved,
 * and `_gotoReleasePage` stops on it.
 */
export async function _savePaipan(page: ResultPageHandler, saveType: 0 | 1) {
  if (!currentLogin.isLogged()) {
    currentLogin.toOneKeyLoginPage();
    return 0;
  }
  const id = await page.checkSave(saveType);
  logEvent('savePaiPan', '保存排盘点击');
  return id;
}

/** Leads to the release of a chart, which is saved on the way. */
export async function _gotoReleasePage(page: ResultPageHandler, kind: number = releaseType.default) {
  if (!currentLogin.isLogged()) return currentLogin.toOneKeyLoginPage();
  // A saved chart without a description gets the dialog to complete it, and this call ends there.
  // An unsaved one goes on to the next line, where `checkSave` learns that it is for a release.
  if (page.isSave && !page.paipan.desc) return showCompletePanDataModal(page.paipan);
  const id = page.isSave ? page.paipanId : await _savePaipan(page, SaveType.release);
  // Written this way round, the test also stops on undefined or NaN, which `id <= 0` would let
  // through.
  if (!(id > 0)) return;
  const {paiPanTypeId, priceMode: mode} = page.paipan;
  put('paiPan', id, {isShow: true});
  // The release page calls back into the handler to update the chart's type. A chart without a
  // price mode of its own goes out as composite.
  await gotoReleasePage(
    id,
    paiPanTypeId,
    () => void page.updatePaipanType(),
    () => {},
    goods(kind === releaseType.releaseToFriend ? '发布网友服务' : '咨询服务'),
    kind,
    mode || priceMode.composite,
  );
}

/** The owner's bar at the foot of a chart's page. What has no page to lead to yet isn't offered. */
export const ReleaseButton = observer(function ReleaseButton({page, status, ...props}: Props) {
  const guide = useRef<{show(): void}>(null);
  const {isSave, isPaipanType, paipan} = page;
  const {releaseMode} = paipan;
  const parts = releaseParts({isLogged: currentLogin.isLogged(), isSave, isPaipanType, releaseMode, status});
  // Undefined if the caller didn't ask for the guide or the app has none. The release button then
  // falls back to the release page.
  const Guide = props.isUseFindMaster ? PrivateComponent.QiuCeGuideNavigation : undefined;
  const isDone = status === EXCLUSIVE_PRODUCTED || status === ORDINARY_PRODUCTED;
  // Whether the report is finished picks the page, and whether it is ordinary picks the label.
  // ORDINARY_PRODUCTED thus opens `exclusiveReportClassify` under `toReport1`, and
  // ORDINARY_PRODUCTION opens `waitReport` under the same label.
  const reportPage = isDone ? 'exclusiveReportClassify' : 'waitReport';
  const isOrdinary = status === ORDINARY_PRODUCTION || status === ORDINARY_PRODUCTED;
  // The guide is drawn within this bar, so it needs no registered page.
  const canRelease = parts.release && (Guide || StackNavigator.isStackPage('releasePage'));
  const canRead = parts.report && StackNavigator.isStackPage(reportPage);
  if (!parts.save && !canRelease && !canRead) return null;

  // The guide opens only if `checkPhoneBind` gives a truthy answer.
  const findMaster = () => PaiPanService.checkPhoneBind() && guide.current?.show();
  const getReport = () => {
    const {desc, priceLevel, offerStopTime: stopTime} = paipan;
    return gotoCheck(reportPage, undefined, {
      paipanId: page.paipanId,
      desc,
      priceLevel,
      status,
      isPay: false,
      stopTime,
    });
  };
  // Beside a release button, saving is the soft, narrow one; without it, saving becomes the main
  // button and stretches.
  return (
    <View style={styles.bar}>
      {parts.save && (
        <Button
          kind={canRelease ? 'soft' : 'main'}
          style={canRelease ? styles.save : styles.rest}
          onPress={() => _savePaipan(page, SaveType.save)}
        >
          {text('saveRightText')}
        </Button>
      )}
      {canRelease && (
        <Button style={styles.rest} onPress={() => (Guide ? findMaster() : _gotoReleasePage(page))}>
          {props.findMasterDivinationText || text('findMasterDivination')}
        </Button>
      )}
      {canRead && (
        <Button style={styles.rest} onPress={getReport}>
          {text(isOrdinary ? 'toReport1' : 'toReport2')}
        </Button>
      )}
      {Guide && <Guide ref={guide as Ref<never>} paipanData={paipan} />}
    </View>
  );
});

/**
 * Buttons with `rest` share the width that `save` leaves over.
 */
const styles = StyleSheet.create({
  bar: {flexDirection: 'row', gap: 12},
  save: {paddingHorizontal: 28, justifyContent: 'center'},
  rest: {flex: 1, justifyContent: 'center'},
});
