/*
 * Puts the casting page together for two uses: as a tab of its own and as a step in writing a
 * topic. Which one it is comes from the page data and decides whose QiguaAction is used, whether
 * there is a way back, and whether the side entries and other charts appear. CastingFrame does the
 * casting with that action; this component adds what surrounds it and resets the time when the tab
 * is pressed.
 */
import Library from 'lucide-react-native/icons/library-big';
import {NavigationContext} from '@react-navigation/native';
import {observer} from 'mobx-react-lite';
import {useContext, useEffect, useState} from 'react';
import {useBaseComponent} from '../../ground/kit/frame/useBaseComponent.ts';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Config} from './Config.ts';
import {t} from '../../ground/shell/I18n.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {ergodic} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours} from '../../ground/skins/look.ts';
import {BarEntry} from './BarEntry.tsx';
import {CastingFrame} from './CastingFrame.tsx';
import {nowText} from '../inputs/index.ts';
import {OtherCharts, ShopEntry} from './OtherCharts.tsx';
import {QiguaAdvert} from './QiguaAdvert.tsx';
import {QiguaAction} from './QiguaAction.ts';
import {tabCasting} from './tabCasting.ts';
import {ReceiveOrder} from './ReceiveOrder.tsx';
import {WithShortcuts} from './WithShortcuts.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {useShanceSwitch} from './useShanceSwitch.ts';

/** The first tab: a question, its time and a method make a chart. Forums open the same page while a topic is written. */
export const CastingTab = observer(function CastingTab() {
  useBaseComponent('起卦页');
  const {isTopicEditorAccess = false} = usePageData<'排盘'>();
  // The initialiser runs once per mount, so redraws keep the same action and the cast in it. The
  // editor gets a fresh one, which is left on unmount; the tab takes its own from tabCasting.
  const [action] = useState(() => (isTopicEditorAccess ? new QiguaAction() : tabCasting()));
  const isShanceOpen = useShanceSwitch();
  // The tab's own cast goes on while its user looks at another one.
  useEffect(() => (isTopicEditorAccess ? () => action.leave() : undefined), [action, isTopicEditorAccess]);
  usePresentTime(action);

  // False in the editor, and spreading false adds no props, so both ends of the title bar stay
  // without these entries.
  const entries = !isTopicEditorAccess && {left: <ReceiveOrder />, right: <CaseBase />};
  return (
    <CastingFrame
      action={action}
      onBack={isTopicEditorAccess ? () => router.goBack() : undefined}
      foot={<QiguaAdvert />}
      {...entries}
    >
      {!isTopicEditorAccess && (
        <WithShortcuts isOpen={Config.shance.showShance && isShanceOpen}>
          <OtherCharts />
          <ShopEntry />
        </WithShortcuts>
      )}
    </CastingFrame>
  );
});

/** A press on the tab takes the present minute, whatever time was given. */
function usePresentTime(action: QiguaAction) {
  // May be undefined outside a navigator; the optional call below then registers nothing.
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    // nowText is called inside the handler, so each press takes the time of that press and not of
    // the mount.
    const takeNow = () => action.changeInputTime(nowText(), false);
    // addListener returns its own unsubscribe function, which serves as the effect's cleanup.
    // Without the return, a changed action would leave the old listener running beside the new
    // one.
    return navigation?.addListener('tabPress' as never, takeNow);
  }, [action, navigation]);
}

const CASE_BASE = 'chooseFeatures';

function CaseBase() {
  // Needs both the switch in Config and a page registered under this name, so the entry is absent
  // where a press could not lead anywhere.
  if (!Config.caseBase.isOpenCaseBae || !Object.hasOwn(ergodic(), CASE_BASE)) return null;
  const open = () => {
    const {userId} = LoginContext.getLoginUser();
    // In development builds the configured test user is taken to the payment page instead, and the
    // return comes before the click is counted.
    if (__DEV__ && LoginContext.isLogged() && userId === Config.payTestUserId) return void gotoCheck('googlePayPage');
    logEvent('homeCaseBaseClick', '首页_Ruvazu案例库');
    void gotoCheck(CASE_BASE);
  };
  return (
    <BarEntry sign={<Sign icon={Library} size={22} color={colours.onStrong} />} onPress={open}>
      {t('bus.caseBase.chooseFeatures.goToCaseBase')}
    </BarEntry>
  );
}
