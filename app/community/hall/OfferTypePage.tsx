/*
 * Draws one OfferList: chips for the finer choice, the rows, and a foot below them. What is
 * chosen, loaded or hidden lives in the OfferList, and the components here only read it and call
 * its methods. A question that is put aside by a long press stays among the loaded rows but is
 * drawn as nothing there. The foot shows it instead, in a fold, where another long press brings it
 * back. Guests get a button to log in where further pages would follow.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import {observer} from 'mobx-react-lite';
import {type Ref, useCallback, useState} from 'react';
import {type FlatList, StyleSheet, View} from 'react-native';
import type {OfferRow} from '../../../service/community/hall/lists.ts';
import {AskToo} from '../../charts/paipan/index.ts';
import {ADVERTISING_LOCATION, AdvertiseSwiper} from '../../entrance/adverts/index.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {BottomButtons} from '../../ground/kit/BottomButtons.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {ListFoot} from '../../ground/kit/lists/ListFoot.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';
import {OfferCard} from './OfferCard.tsx';
import {DisplayType, type OfferList} from './OfferList.ts';
import {WaitingOffers} from './WaitingOffers.tsx';

const text = (key: string) => t(`bus.offerPaiPanPage.${key}`);

type Props = {offers: OfferList; ref?: Ref<FlatList<OfferRow>>; onShowAll(): void};

/** The running offers of one kind of question. */
export const OfferTypePage = observer(function OfferTypePage({offers, ref, onShowAll}: Props) {
  const {list} = offers;
  // Made anew only when the page gets another OfferList. It asks that object for the current state
  // each time it draws a row.
  const row = useCallback(
    (offer: OfferRow) => {
      // The row keeps its place in `list.rows`, because `hiddenRows` finds the questions for the
      // fold there.
      if (offers.isHidden(offer.id)) return null;
      // The long press only opens the buttons. Nothing is hidden before the user presses the one
      // shown.
      const hide = () =>
        BottomButtons.show({
          title: offer.desc,
          buttons: [{text: text('excludePaiPan'), onPress: () => void offers.hide(offer)}],
        });
      // Among the answered questions `canHide` is false, so their cards have no long press.
      return <OfferCard offer={offer} onLongPress={offers.canHide ? hide : undefined} />;
    },
    [offers],
  );
  const isGuest = !currentLogin.isLogged();
  // AskToo stands below the rows of a single category, for viewers who haven't passed the exam. A
  // `type2` that is 0 or no number reaches it as `undefined`, so it gets only the category.
  return (
    <View style={styles.page}>
      <Choice offers={offers} />
      <PagedRows
        ref={ref}
        list={list}
        row={row}
        waiting={<WaitingOffers />}
        empty={
          <EmptyState
            text={emptyText(offers)}
            {...(!offers.isMixed && {action: text('showAll'), onPress: onShowAll})}
          />
        }
        failure={t('bus.offerHall.error1')}
        ListHeaderComponent={BANNER}
        // Guests see the first page alone.
        {...(isGuest && {onEndReached: undefined})}
        ListFooterComponent={list.rows.length ? <Foot offers={offers} isGuest={isGuest} /> : undefined}
      />
      {!offers.isMixed && !userZyDataStore.isPassExam() && (
        <AskToo type1={offers.type.value} type2={Number(offers.type2) || undefined} />
      )}
    </View>
  );
});

/**
 * Made once, outside the component. React sees the same element on each render and needn't render
 * the banner again for it.
 */
const BANNER = <AdvertiseSwiper location={ADVERTISING_LOCATION.OFFER_HALL} name="悬赏大厅banner" />;

/**
 * Serves two cases: a list without rows, and one whose rows have all been put aside. The answered
 * questions are asked for first, since their text holds whatever the type.
 */
function emptyText({isMixed, displayType}: OfferList) {
  if (displayType === DisplayType.ANSWERED) return text('noData');
  return isMixed ? text('noData1') : '这一类现在没有悬赏的占问';
}

/** The finer parts of a category. In the list of all questions: those that still wait for the user, or no longer do. */
const Choice = observer(function Choice({offers}: {offers: OfferList}) {
  const {type: category, type2, displayType, isMixed} = offers;
  const isMaster = currentLogin.isLogged() && userZyDataStore.isPassExam();
  // The chips of a mixed list are for logged-in users who have passed the exam, and the config can
  // close them for these too. Those of a single category are shown to everybody.
  if (isMixed && (Config.offerPaiPanPage.closeDisplayType || !isMaster)) return null;
  const choices = isMixed
    ? [
        {name: text('key1'), isChosen: displayType === DisplayType.OPEN, choose: () => offers.show(DisplayType.OPEN)},
        {
          name: text('key2'),
          isChosen: displayType === DisplayType.ANSWERED,
          // A press on the part already shown does nothing, as `show` returns early when the
          // display type is the same.
          choose: () => offers.show(DisplayType.ANSWERED),
        },
      ]
    : category.values.map(({name, value}) => ({
        name,
        isChosen: value === type2,
        // Unlike `show`, `choose` has no such check: it clears the rows and loads again even for
        // the same value.
        choose: () => offers.choose(category, value),
      }));
  // Chips speaks in indexes, so the names and the acts come from the same array in the same order.
  // If no choice matches, `chosen` is -1.
  return (
    <View style={styles.choice}>
      <Chips
        oneLine
        names={choices.map(({name}) => name)}
        chosen={choices.findIndex(({isChosen}) => isChosen)}
        onChoose={index => void choices[index].choose()}
      />
    </View>
  );
});

/** Below the rows: those that the user has put aside, and whether more come. */
const Foot = observer(function Foot({offers, isGuest}: {offers: OfferList; isGuest: boolean}) {
  // The foot is rendered only while the list has rows. Another choice clears them, and the fold is
  // closed again when new ones arrive.
  const [isOpen, open] = useState(false);
  // `hiddenRows` holds loaded questions only. With 5 ids put aside and 3 of them among the rows,
  // the fold counts 3.
  const {list, canHide, hiddenRows} = offers;
  const restore = (offer: OfferRow) =>
    BottomButtons.show({
      title: offer.desc,
      buttons: [{text: text('noExcludePaiPan'), onPress: () => void offers.restore(offer)}],
    });
  // If the first page is already the whole list, there is nothing more to log in for, and a guest
  // gets the usual foot.
  if (isGuest && list.state !== 'end') {
    return (
      <View style={styles.more}>
        <Button kind="soft" onPress={() => loggedIn('登录后看全部悬赏')}>
          {t('bus.offerHall.loginShowMore')}
        </Button>
      </View>
    );
  }
  // With 4 rows loaded and all 4 put aside, the list isn't empty but the user sees no card, so the
  // empty text stands here. It waits for the end of the list, since a further page may still bring
  // visible rows. The hint and the fold exclude each other: the hint is there at 0 hidden rows,
  // the fold from 1 on.
  return (
    <>
      {hiddenRows.length === list.rows.length && list.state === 'end' && <EmptyState text={emptyText(offers)} />}
      {canHide && hiddenRows.length === 0 && <AdaptorText style={styles.hint}>{text('excludeText2')}</AdaptorText>}
      {canHide && hiddenRows.length > 0 && (
        <Press aria-expanded={isOpen} style={styles.fold} onPress={() => open(!isOpen)}>
          <AdaptorText style={styles.foldText}>{`已隐藏的占问 ${hiddenRows.length}`}</AdaptorText>
          <Sign icon={isOpen ? ChevronUp : ChevronDown} size={18} color={colours.soft} />
        </Press>
      )}
      {isOpen && hiddenRows.map(offer => <OfferCard key={offer.id} offer={offer} isHidden onLongPress={restore} />)}
      <ListFoot list={list} />
    </>
  );
});

const styles = StyleSheet.create({
  page: {flex: 1},
  choice: {backgroundColor: colours.card},
  more: {alignItems: 'center', padding: space.padding},
  hint: {marginTop: 16, fontSize: type.side, color: colours.faint, textAlign: 'center'},
  fold: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4, marginTop: space.margin},
  foldText: {fontSize: type.side, color: colours.soft},
});
