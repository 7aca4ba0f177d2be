/*
 * Lays out the casting tab around one QiguaAction, which the question and the method form share.
 * On mounting, the action takes in what was stored and begins to keep tosses; on unmounting it
 * stops that and is told to leave. Opened from a topic editor, the page has a way back, and lacks
 * the order switch, the case base, the shortcuts, the other charts and the shop. A press on the
 * tab sets the time to the present.
 */
import Library from 'lucide-react-native/icons/library-big';
import {NavigationContext} from '@react-navigation/native';
import {observer} from 'mobx-react-lite';
import {useContext, useEffect, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {useBaseComponent} from '../../ground/kit/frame/useBaseComponent.ts';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Title} from '../../ground/kit/Title.tsx';
import {Config} from './Config.ts';
import {t} from '../../ground/shell/I18n.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {ergodic} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {BarEntry} from './BarEntry.tsx';
import {nowText} from '../inputs/index.ts';
import {MethodForm} from './MethodForm.tsx';
import {OneKeyLogin} from './OneKeyLogin.ts';
import {OtherCharts, ShopEntry} from './OtherCharts.tsx';
import {QiguaAdvertis} from './QiguaAdvertis.tsx';
import {QiguaAction} from './QiguaAction.ts';
import {QiguaInput} from './QiguaInput.tsx';
import {ReceiveOrder} from './ReceiveOrder.tsx';
import {ShanCeListPage} from './ShanCeListPage.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {useShanceSwitch} from './useShanceSwitch.ts';

/** The first tab: a question, its time and a method make a chart. Forums open the same page while a topic is written. */
export const TabPage2 = observer(function TabPage2() {
  useBaseComponent('起卦页');
  const {isTopicEditorAccess = false} = usePageData<'排盘'>();
  // Made once by the initialiser. Both forms and the effects below must hold the same action, or
  // an entry in one would be unknown to the other.
  const [action] = useState(() => new QiguaAction());
  const isShanceOpen = useShanceSwitch();
  useEffect(() => {
    OneKeyLogin.preLogin();
    // Not awaited: the page is drawn at once, and stored input appears in the forms when it has
    // been read.
    void action.initQiguaInputData();
    // keepTosses hands back the function that ends it, which serves as the cleanup.
    return action.keepTosses();
  }, [action]);
  // Has a cleanup only. As action stays the same, it runs when the page goes, after the cleanup
  // above.
  useEffect(() => () => action.leave(), [action]);
  usePresentTime(action);

  return (
    <View style={styles.page}>
      <Title
        coloured
        text={t('bus.qigua.title')}
        onBack={isTopicEditorAccess ? () => router.goBack() : undefined}
        left={isTopicEditorAccess ? undefined : <ReceiveOrder />}
        right={!isTopicEditorAccess && <CaseBase />}
      />
      <ScrollView
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
      >
        <View style={[styles.band, isTopicEditorAccess && styles.editor]}>
          <AdaptorText style={styles.words}>{t('bus.newLy.qiGuaTitleDescText')}</AdaptorText>
        </View>
        <View style={styles.cards}>
          <QiguaInput action={action} />
          <MethodForm action={action} onStart={onShakeStart} />
          {Config.shance.showShance && isShanceOpen && !isTopicEditorAccess && <ShanCeListPage />}
          {!isTopicEditorAccess && (
            <>
              <OtherCharts />
              <ShopEntry />
            </>
          )}
        </View>
      </ScrollView>
      <QiguaAdvertis />
    </View>
  );
});

/** A press on the tab takes the present minute, whatever time was given. */
function usePresentTime(action: QiguaAction) {
  // The context is read directly because useNavigation throws outside a navigator. Here navigation
  // is then undefined and the effect does nothing.
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    // false stands for the solar calendar, in which nowText is written.
    const takeNow = () => action.changeInputTime(nowText(), false);
    // addListener returns its own removal, which becomes the cleanup. The cast is needed since the
    // general navigation type doesn't know the events of tabs.
    return navigation?.addListener('tabPress' as never, takeNow);
  }, [action, navigation]);
}

/** Counts how many begin with the coins, and how many get to the last toss. */
function onShakeStart(num: number) {
  // num counts from 0, so 5 is the sixth toss. Those between aren't logged.
  if (num === 0) logEvent('homeStartShakeBi', '首页铜钱排盘开始');
  if (num === 5) logEvent('homeStartShakeBiOver', '首页铜钱排盘完成');
}

/**
 * One name for both the check that the page exists and the way to it.
 */
const CASE_BASE = 'chooseFeatures';

function CaseBase() {
  // Needs the setting as well as a page registered under this name; without the page the entry
  // would lead nowhere.
  if (!Config.caseBase.isOpenCaseBae || !Object.hasOwn(ergodic(), CASE_BASE)) return null;
  const open = () => {
    const {userId} = LoginContext.getLoginUser();
    // In a development build the user with this id goes to another page, and returns before the
    // click is logged.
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

/**
 * The cards are drawn up by 36 over the band, whose bottom padding is 34. The two numbers go
 * together: with less padding the first card would cover the words.
 */
const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: colours.ground},
  band: {backgroundColor: colours.accentStrong, paddingHorizontal: space.padding, paddingTop: 2, paddingBottom: 34},
  editor: {paddingTop: 17},
  words: {fontSize: type.side, color: colours.onStrong},
  cards: {marginTop: -36, paddingBottom: 20},
});
