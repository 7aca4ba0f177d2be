/*
 * Shows one tab for each entry of `menuData`, each with an OfferList of its own that is created
 * once and kept as long as the page. The index in `menuData` ties everything together: tabs,
 * lists, row refs and the shown page all use it, so their order must stay the same. Lists load
 * again on a start over, after a login, or on a return to the page when they have grown old. The
 * filter sheet changes a list's choice and moves the pager to it.
 */
import ListFilter from 'lucide-react-native/icons/list-filter';
import {NavigationContext, useIsFocused} from '@react-navigation/native';
import {observer} from 'mobx-react-lite';
import {useContext, useEffect, useEffectEvent, useRef, useState} from 'react';
import {type FlatList, StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Pager, type PagerRef} from '../../ground/kit/Pager.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {showSheet} from '../../ground/kit/Sheet.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {TabBar} from '../../ground/kit/TabBar.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {t} from '../../ground/shell/I18n.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {useStartOver} from '../../ground/kit/useStartOver.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';
import {isStackPage} from '../../ground/shell/pages.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {Config} from './Config.ts';
import {FilterSheet} from './FilterSheet.tsx';
import {EVERYTHING, menuData} from './menuData.ts';
import {OfferList} from './OfferList.ts';
import {OfferTypePage} from './OfferTypePage.tsx';
import {showOncePanAptRuleModal} from './ruleNotice.ts';

/** After an hour a master looks for new questions. Before, they go on where they were in the list. */
const OLD = 3_600_000;

/** The tab where masters find questions: one list for each kind. */
export const OfferHallPage = observer(function OfferHallPage() {
  const {type1, type2} = usePageData<'offerPaipanPage'>();
  // A `type1` that is missing or unknown makes `findIndex` return -1, which `Math.max` turns into
  // 0, the first tab. As an initial state this is worked out once, so later page data doesn't move
  // the user to another tab.
  const [first] = useState(() =>
    Math.max(
      0,
      menuData.findIndex(({value}) => value === Number(type1)),
    ),
  );
  // Only the list of the first shown tab takes over `type2`. The others get `undefined` and so
  // fall back to the default of OfferList.
  const [lists] = useState(() =>
    menuData.map((type, index) => new OfferList(type, index === first && type2 ? Number(type2) : undefined)),
  );
  const [shown, show] = useState(first);
  const pager = useRef<PagerRef>(null);
  // Filled by the ref of each tab's page, at the same index as `lists`. An entry can be null or
  // absent, hence the `?.` where it is used.
  const rows = useRef<(FlatList | null)[]>([]);
  // Touches the visible tab alone. The others keep their rows and their place.
  useStartOver(() => {
    rows.current[shown]?.scrollToOffset({offset: 0, animated: false});
    void lists[shown].list.refresh();
  });
  useLogin(() => {
    // A list without a page yet holds nothing of the former viewer, so it is passed over.
    for (const {list} of lists) if (list.page) void list.refresh();
  });
  useReturn(() => {
    // Each list is judged by its own age. One begun 59 minutes ago (3,540,000 ms) stays as it is,
    // one begun 61 minutes ago (3,660,000 ms) is loaded again.
    for (const {list} of lists) if (list.page && Date.now() - list.startedAt > OLD) void list.refresh();
  });

  const isFocused = useIsFocused();
  const userId = currentLogin.userId();
  // Runs each time the page gains focus, and also when the user changes while it is in front.
  useEffect(() => {
    if (isFocused) void showOncePanAptRuleModal();
  }, [isFocused, userId]);

  const filter = () =>
    showSheet(
      <FilterSheet
        chosen={{type: shown, type2: lists[shown].type2}}
        onChoose={({type: index, type2}) => {
          // The sheet can choose another tab than the shown one. The choice therefore goes to
          // `lists[index]`, and the pager moves there so that the user sees the result.
          pager.current?.goToPage(index);
          void lists[index].choose(menuData[index], type2);
        }}
      />,
    );
  const {leftPageName} = Config.offerPaiPanPage.head;
  // Links open it above other pages: the way back stands there then.
  const isTab = useContext(NavigationContext)?.getState()?.type === 'tab';
  return (
    <Page
      title={t('bus.offerHall.offerHall_title')}
      scrolls={false}
      bar={isTab ? {left: <Leading to={leftPageName}>{t('bus.offerHall.offerHall_left_title')}</Leading>} : undefined}
      right={<Right />}
    >
      <Pager
        ref={pager}
        initialPage={first}
        tabs={menuData.map(({name}) => name)}
        onChangeTab={show}
        bar={controls => <TabBar {...controls} right={<Filter onPress={filter} />} />}
      >
        {lists.map((offers, index) => (
          <OfferTypePage
            key={index}
            offers={offers}
            ref={view => void (rows.current[index] = view)}
            onShowAll={() => pager.current?.goToPage(menuData.findIndex(({value}) => value === EVERYTHING))}
          />
        ))}
      </Pager>
    </Page>
  );
});

/** Masters come for their orders, everybody else has something to ask. */
const Right = observer(function Right() {
  // Both must hold: a master level counts only while somebody is logged in.
  if (currentLogin.isLogged() && userZyDataStore.getMasterLevel())
    return (
      <TitleButton onPress={() => void gotoCheck('panAptSwitchPage')}>{t('bus.panApt.panAptSwitch.title')}</TitleButton>
    );
  return (
    <TitleButton onPress={() => void gotoCheck('paiPanTypePage')}>
      {t('bus.offerHall.offerHall_right_title2')}
    </TitleButton>
  );
});

/** Leads to another feature's page, once there is one. */
const Leading = ({to, children}: {to: string; children: string}) =>
  isStackPage(to) ? <TitleButton onPress={() => void gotoNamed(to)}>{children}</TitleButton> : null;

/**
 * Stands at the right end of the tab bar and opens the sheet for whichever tab is shown at the
 * time of the press.
 */
const Filter = ({onPress}: {onPress(): void}) => (
  <Press style={styles.filter} onPress={onPress}>
    <AdaptorText style={styles.word}>{t('bus.newLy.offerHall.screen')}</AdaptorText>
    <Sign icon={ListFilter} size={17} color={colours.soft} />
  </Press>
);

/** The rows of a list depend on the viewer. */
function useLogin(refresh: () => void) {
  // The effect subscribes once, with no dependencies, and yet an event runs the `refresh` of the
  // latest render. Without the effect event it would keep the one from the first render.
  const changed = useEffectEvent(refresh);
  useEffect(() => {
    const login = emitter.addListener(ListenerManager.NAME.login, () => changed());
    return () => login.remove();
  }, []);
}

const styles = StyleSheet.create({
  filter: {flexDirection: 'row', alignItems: 'center', gap: 3, paddingHorizontal: 12},
  word: {fontSize: type.text, color: colours.soft},
});
