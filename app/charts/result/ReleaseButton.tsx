/*
 * Offers the owner of a chart the buttons to save it, release it or open its report. What is
 * offered comes from releaseParts, narrowed to what has a page or guide to lead to. releaseButton
 * asks this before it makes the bar, and the bar asks again at each render. Releasing goes through
 * the page handler's checkSave first where the chart is unsaved, because the release page needs an
 * id.
 */
import {observer} from 'mobx-react-lite';
import {type Ref, useRef} from 'react';
import {type GoodsData, gotoReleasePage, PaiPanService, priceMode, releaseType, ReportStatus} from '../paipan/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {PrivateComponent} from '../../ground/kit/PrivateComponent.ts';
import {t} from '../../ground/shell/I18n.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {StackNavigator} from '../../ground/shell/StackNavigator.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {put} from '../../ground/shell/storage.ts';
import {showCompletePanDataModal} from './question/CompletePanDataModal.tsx';
import {releaseParts} from './releaseRules.ts';
import {type ResultPageData, type ResultPageHandler, SaveType} from './ResultPageHandler.ts';

const text = (key: string) => t(`bus.release.releaseButton.${key}`);

type Props = {
  page: ResultPageHandler;
  /** The question guide finds a master instead of the release page. */
  isUseFindMaster?: boolean;
  findMasterDivinationText?: string;
};

/** What a release sells. */
const goods = (subject: string): GoodsData => ({body: '专家分析服务', subject, goodsType: '0'});

/**
 * The press is logged after the save has ended, also when it gave no id. Callers have to check the
 * id themselves.
 */
export async function _savePaipan(page: ResultPageHandler, saveType: 0 | 1) {
  const id = await page.checkSave(saveType);
  logEvent('savePaiPan', '保存排盘点击');
  return id;
}

/** Leads to the release of a chart, which is saved on the way. */
export async function _gotoReleasePage(page: ResultPageHandler, kind: number = releaseType.default) {
  // A saved chart without a question gets the form for it instead, and the release ends here: it
  // takes another press to go on.
  if (page.isSave && !page.paipan.desc) return showCompletePanDataModal(page.paipan);
  const id = page.isSave ? page.paipanId : await _savePaipan(page, SaveType.release);
  // A save that was refused or failed gives no positive id, and nothing is opened. Written this
  // way the test also stops on undefined.
  if (!(id > 0)) return;
  // Read after the save, so that the values are those the page holds by then.
  const {paiPanTypeId, priceMode: mode} = page.paipan;
  put('paiPan', id, {isShow: true});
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

const {EXCLUSIVE_PRODUCTED, ORDINARY_PRODUCTION, ORDINARY_PRODUCTED} = ReportStatus;

/**
 * Adds the two report pages to the shared page list, so that their names and data are
 * type-checked.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    exclusiveReportClassify: ReportPageData;
    waitReport: ReportPageData;
  }
}

type ReportPageData = Pick<ResultPageData['paipan'], 'desc' | 'priceLevel' | 'status' | 'isLow'> & {
  paipanId: number;
  isPay: boolean;
  stopTime: number;
};

/**
 * A report that is produced opens the first page; any other status, undefined included, leads to
 * the waiting page.
 */
const reportPageOf = (status: number | undefined) =>
  status === EXCLUSIVE_PRODUCTED || status === ORDINARY_PRODUCTED ? 'exclusiveReportClassify' : 'waitReport';

/** What the bar has to offer here and now: nothing that has no page to lead to yet. */
function offered({page, isUseFindMaster}: Props) {
  const {isSave, isPaipanType, paipan, isOwner} = page;
  const {status, releaseMode} = paipan;
  if (!isOwner) return undefined;
  const isLogged = currentLogin.isLogged();
  const parts = releaseParts({isLogged, isSave, isPaipanType, releaseMode, status});
  // The guide mode needs the guide component, the usual mode a registered release page. Without it
  // the release button is dropped.
  const canFind = isUseFindMaster ? !!PrivateComponent.QiuCeGuideNavigation : StackNavigator.isStackPage('releasePage');
  const release = parts.release && canFind;
  const report = parts.report && StackNavigator.isStackPage(reportPageOf(status));
  // Returns undefined rather than three false flags, so that releaseButton can tell an empty bar
  // by it.
  return parts.save || release || report ? {save: parts.save, release, report} : undefined;
}

/** The bar at the foot of a chart's page, for its owner; nothing where it would be empty. */
export const releaseButton = (props: Props) => offered(props) && <ReleaseButton {...props} />;

const ReleaseButton = observer(function ReleaseButton(props: Props) {
  const {page, isUseFindMaster, findMasterDivinationText} = props;
  const {status} = page.paipan;
  const guide = useRef<{show(): void}>(null);
  const Guide = isUseFindMaster ? PrivateComponent.QiuCeGuideNavigation : undefined;
  // The offer may have become empty since the bar was made; the empty object then leaves it
  // without buttons.
  const {save, release, report} = offered(props) ?? {};
  const isOrdinary = status === ORDINARY_PRODUCTION || status === ORDINARY_PRODUCTED;

  // The guide opens only if checkPhoneBind returns something truthy.
  const findMaster = () => PaiPanService.checkPhoneBind() && guide.current?.show();
  const getReport = () => {
    const {paipanId, paipan} = page;
    const {desc, priceLevel, isLow, offerStopTime: stopTime} = paipan;
    return gotoCheck(reportPageOf(status), undefined, {
      paipanId,
      desc,
      priceLevel,
      status,
      isPay: false,
      isLow,
      stopTime,
    });
  };
  // Saving is the main button when it stands without release and turns soft beside it, so that
  // release stands out.
  return (
    <>
      <Buttons>
        {save && (
          <Button kind={release ? 'soft' : 'main'} onPress={() => _savePaipan(page, SaveType.save)}>
            {text('saveRightText')}
          </Button>
        )}
        {release && (
          <Button onPress={() => (Guide ? findMaster() : _gotoReleasePage(page))}>
            {findMasterDivinationText || text('findMasterDivination')}
          </Button>
        )}
        {report && <Button onPress={getReport}>{text(isOrdinary ? 'toReport1' : 'toReport2')}</Button>}
      </Buttons>
      {Guide && <Guide ref={guide as Ref<never>} paipanData={page.paipan} />}
    </>
  );
});
