/*
 * Lists masters to tick, with a search that takes the place of the lists while its field holds
 * more than spaces. All state lives in the `ChoiceStore`: rows read from it whether a master is
 * appointed, chosen, being replaced or has declined, and taps go back to it. Pressing a row
 * chooses, while the button at its side replaces or reminds.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {getOnlineText} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {FailedState, LoadingState} from '../../ground/kit/States.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {ChoiceStore, Master} from './ChoiceStore.ts';

/** Masters to choose from: first those whom one follows, then those who can answer soonest. */
export const MasterList = observer(function MasterList({store}: {store: ChoiceStore}) {
  const {masters, words} = store;
  // Before loading ends both lists are empty. The text for no masters therefore also asks for
  // `masters`, or it would show too early.
  const {attentionUserAptList = [], userAptList = [], isNight} = masters ?? {};
  return (
    <Card style={styles.card}>
      <View style={styles.search}>
        <SearchField sunk placeholder="搜索大师" value={words} onChangeText={text => void store.search(text)} />
        {isNight && <AdaptorText style={styles.night}>现在是夜里，大师可能明早才回答</AdaptorText>}
      </View>
      {words.trim() ? (
        <Found store={store} />
      ) : (
        <>
          {attentionUserAptList.length > 0 && <Section title="我关注的" masters={attentionUserAptList} store={store} />}
          {userAptList.length > 0 && (
            <Section title={attentionUserAptList.length ? '其他大师' : '大师'} masters={userAptList} store={store} />
          )}
          {masters && !attentionUserAptList.length && !userAptList.length && (
            <AdaptorText style={styles.none}>现在没有可以指定的大师</AdaptorText>
          )}
        </>
      )}
    </Card>
  );
});

const Found = observer(function Found({store}: {store: ChoiceStore}) {
  const {found, words} = store;
  // Undefined means the search is still running. An empty result is an array and so passes this
  // test, to be named by the title below.
  if (!found) return <LoadingState />;
  if (found === 'failed')
    return <FailedState text="没有搜索成功，请检查网络" onPress={() => void store.search(words)} />;
  return <Section title={found.length ? '大师' : '没有找到这位大师'} masters={found} store={store} />;
});

const Section = ({title, masters, store}: {title: string; masters: readonly Master[]; store: ChoiceStore}) => (
  <>
    <AdaptorText style={styles.section}>{title}</AdaptorText>
    {masters.map(master => (
      <MasterRow key={master.userId} master={master} store={store} />
    ))}
  </>
);

/** Fewer answers make no rate: one alone would say 0% or 100%. */
const SOME = 5;

const MasterRow = observer(function MasterRow({master, store}: {master: Master; store: ChoiceStore}) {
  const {userId, name, headPhotoSource, levelName, replyNum, accuracyRate, isOnLine, lastLogTime, status, canOpen} =
    master;
  const appointment = store.appointmentOf(userId);
  const isReplaced = store.replaced.includes(userId);
  const hasDeclined = store.hasDeclined(userId);
  // An appointed master keeps the mark even when `status` is off. One who declined, or takes no
  // appointments, gets a gap of equal purpose on the left, so that names stay in line.
  const canBeChosen = (status && !hasDeclined) || appointment;
  // The first reason that applies is the one told. `canOpen` comes before `status`, because the
  // latter's message suggests a reminder, which `Side` doesn't offer when `canOpen` is false.
  const choose = () => {
    if (hasDeclined) return Toast.show('这位大师婉拒了这个占问，请换一位');
    if (appointment) return Toast.show('已经指定了这位大师');
    if (!canOpen) return Toast.show('这位大师诚信分不足，现在不能指定');
    if (!status) return Toast.show('这位大师暂不接受指定，可以提醒 TA');
    // `toggle` refuses only a new choice. With 3 places, 1 appointed and 2 chosen, `free` is 0:
    // another master is turned down, but a chosen one can still be unticked.
    if (!store.toggle(userId)) Toast.show(`最多指定 ${store.places} 位大师`);
  };
  // Both ends of the level name are cut, so 六爻高级咨询师 becomes 高级. The number of answers gives way
  // for an appointed master, and the rate appears from 5 answers on. An appointed master who is
  // being replaced loses the tick.
  return (
    <PersonRow
      name={name}
      picture={headPhotoSource}
      emblem={master.emblem}
      mark={isOnLine ? '在线' : lastLogTime ? getOnlineText(lastLogTime) : undefined}
      // Only two notes have room beside the button.
      note={[
        levelName.replace(/^六爻|咨询师$/g, ''),
        status && !appointment && `回答 ${replyNum}`,
        replyNum >= SOME && `准确率 ${Math.round(accuracyRate)}%`,
      ]
        .filter(Boolean)
        .join(' · ')}
      left={!canBeChosen && <View style={styles.gap} />}
      chosen={canBeChosen ? (appointment && !isReplaced) || store.chosen.includes(userId) : undefined}
      right={<Side master={master} store={store} />}
      onPress={choose}
    />
  );
});

/** The acts for a master, besides choosing them. */
const Side = observer(function Side({master: {userId, status, canOpen}, store}: {master: Master; store: ChoiceStore}) {
  // The order of the cases matters: an appointed master who has answered can no longer be
  // replaced, so that is settled before the button.
  const appointment = store.appointmentOf(userId);
  if (appointment?.isReplied) return <AdaptorText style={styles.done}>已回答</AdaptorText>;
  if (appointment) {
    // Taking a replacement back needs a free place. With 3 places, 3 appointed, 1 replaced and 1
    // newly chosen, `free` is 0, and the button does nothing until the new choice is dropped.
    const isReplaced = store.replaced.includes(userId);
    return (
      <Button kind="soft" small onPress={() => store.replace(userId)}>
        {isReplaced ? '不换了' : '更换'}
      </Button>
    );
  }
  if (store.hasDeclined(userId)) return <AdaptorText style={styles.done}>已婉拒</AdaptorText>;
  // Those who accept appointments are chosen by their row, and a reminder wouldn't make the others
  // without `canOpen` eligible.
  if (status || !canOpen) return null;
  if (store.noticed.includes(userId)) return <AdaptorText style={styles.done}>已提醒</AdaptorText>;
  // After a failure the id isn't added to `noticed`, so the button stays and can be pressed again.
  return (
    <Button kind="soft" small onPress={() => store.remind(userId).catch(() => {})}>
      提醒
    </Button>
  );
});

const styles = StyleSheet.create({
  card: {padding: 0, paddingBottom: 8},
  search: {padding: space.padding, paddingBottom: 4},
  night: {marginTop: 8, fontSize: type.side, color: colours.soft},
  section: {
    marginTop: 10,
    marginHorizontal: space.padding,
    fontSize: type.side,
    fontWeight: '600',
    color: colours.soft,
  },
  none: {padding: 32, fontSize: type.text, textAlign: 'center', color: colours.soft},
  gap: {width: 22},
  done: {fontSize: type.side, color: colours.faint},
});
