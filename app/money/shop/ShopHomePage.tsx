/*
 * Lays out the shop as four pages above a tab bar. A press on a tab runs through open, which asks
 * for a login where the tab has a reason, then adds the tab to the opened ones and shows it. A
 * page mounts when its tab is first opened and then stays mounted but hidden, so it keeps its
 * state while another is in front. The bar takes up the bottom inset itself, which is why the
 * pages are told that theirs is 0.
 */
import House from 'lucide-react-native/icons/house';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import User from 'lucide-react-native/icons/user';
import {observer} from 'mobx-react-lite';
import {type ComponentType, useEffect, useEffectEvent, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {SafeAreaInsetsContext, useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Badge} from '../../ground/kit/Badge.tsx';
import {useFoot} from '../../ground/kit/frame/foot.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {cart} from './cart.ts';
import {PersonalCenterPage} from './PersonalCenterPage.tsx';
import {ProductCategoryPage} from './ProductCategoryPage.tsx';
import {ShopFront} from './ShopFront.tsx';
import {ShoppingCartPage} from './ShoppingCartPage.tsx';

type Tab = {
  label: string;
  icon: ComponentType<any>;
  page: ComponentType;
  /** What a guest has to log in for. */
  reason?: string;
};

/**
 * The order matters: the index is what the page data, shown and opened all hold. The first tab
 * must do without a reason, since guests fall back to it.
 */
const tabs: readonly Tab[] = [
  {label: '首页', icon: House, page: ShopFront},
  {label: '全部分类', icon: LayoutGrid, page: ProductCategoryPage},
  {label: '购物车', icon: ShoppingCart, page: ShoppingCartPage, reason: '登录后查看购物车'},
  {label: '个人中心', icon: User, page: PersonalCenterPage, reason: '登录后查看订单'},
];

/** What people who cast like to have beside them: the shop, with its own tabs. */
export const ShopHomePage = observer(function ShopHomePage() {
  const {tab = 0} = usePageData<'ShopHomePage'>();
  // What was last asked for, not always what is seen. After a logout it keeps its value and active
  // falls back to 0, so the same tab is in front again once the user is logged in.
  const [shown, show] = useState(0);
  // Indexes of the tabs whose pages are mounted. The first is there from the start, even if the
  // page data asks for another one.
  const [opened, setOpened] = useState([0]);
  const insets = useSafeAreaInsets();
  const measureFoot = useFoot();
  const isLogged = currentLogin.isLogged();
  // Gives the badge its count on entering and after a login, without waiting for the cart tab. The
  // void makes the effect return undefined, as React would take anything else for a cleanup
  // function.
  useEffect(() => void (isLogged && cart.kept.load()), [isLogged]);
  // After a logout there is nothing there any more.
  const active = tabs[shown].reason && !isLogged ? 0 : shown;

  const open = async (index: number) => {
    const {reason} = tabs[index];
    // A login that doesn't come about leaves the tabs just as they were.
    if (reason && !(await loggedIn(reason))) return;
    // The updater form is needed because other tabs may have been opened during the wait for the
    // login. The Set keeps each index once: [0, 2] and another press on 2 stays [0, 2].
    setOpened(before => [...new Set([...before, index])]);
    show(index);
  };
  // A number without a tab, such as 7, does nothing. As an effect event it uses the latest open
  // without making the effect run again on each render.
  const openFirst = useEffectEvent(() => void (tabs[tab] && open(tab)));
  // Runs on entering and when the page is given another tab. A guest sent to tab 2 sees the first
  // page while being asked to log in.
  useEffect(() => openFirst(), [tab]);
  return (
    <View style={styles.shop}>
      <SafeAreaInsetsContext.Provider value={{...insets, bottom: 0}}>
        {tabs.map(
          ({label, page: Page, reason}, index) =>
            opened.includes(index) &&
            (isLogged || !reason) && (
              <View key={label} style={[styles.page, index !== active && styles.hidden]}>
                <Page />
              </View>
            ),
        )}
      </SafeAreaInsetsContext.Provider>
      <View role="tablist" style={[styles.bar, {paddingBottom: insets.bottom}]} onLayout={measureFoot}>
        {tabs.map(({label, icon}, index) => {
          const color = index === active ? colours.accentStrong : colours.soft;
          return (
            <Press
              key={label}
              role="tab"
              aria-label={label}
              aria-selected={index === active}
              style={styles.tab}
              onPress={() => void open(index)}
            >
              <View>
                <Sign icon={icon} size={24} color={color} />
                {icon === ShoppingCart && <Badge count={cart.count} />}
              </View>
              <AdaptorText style={[styles.label, {color}]}>{label}</AdaptorText>
            </Press>
          );
        })}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  shop: {flex: 1, backgroundColor: colours.ground},
  page: {flex: 1},
  hidden: {display: 'none'},
  bar: {flexDirection: 'row', borderTopWidth: 1, borderColor: colours.hairline, backgroundColor: colours.card},
  tab: {flex: 1, alignItems: 'center', gap: 2, paddingTop: 6, paddingBottom: 4},
  label: {fontSize: type.caption, lineHeight: 14},
});
