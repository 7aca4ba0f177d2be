/*
 * Puts a card of shortcuts above its children without letting it push them down once they can be
 * touched. The children are held back until the shortcuts are there or the wait is over, whichever
 * comes first. With isOpen false they show at once and alone. Presses on a shortcut are logged and
 * then passed to ShanCeController.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {type ReactNode, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {ShanCeController, type ShanCeItem} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {useLate} from '../../ground/kit/frame/useLate.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {TopicButton} from './TopicButton.tsx';

/**
 * Matches the width of 20% per button; items of a row beyond the fifth aren't shown.
 */
const IN_A_ROW = 5;

/**
 * Shares its name with the component below, which TypeScript allows for a type and a value. The
 * component takes exactly this data as its props.
 */
type Shortcuts = Awaited<ReturnType<typeof ShanCeController.getShanCeDataSource>>;

/** Milliseconds that what stands below waits for them, so that it isn't pushed away from under a finger. */
const PATIENCE = 600;

/** Shortcuts to what people ask about most, above the rest of the tab. */
export function WithShortcuts({isOpen, children}: {isOpen: boolean; children: ReactNode}) {
  const [shortcuts, setShortcuts] = useState<Shortcuts>();
  const isLate = useLate(PATIENCE);
  // Loads even while isOpen is false, since hooks must run before the returns below. If it opens
  // later, the data may already be there.
  useEffect(() => {
    void ShanCeController.getShanCeDataSource().then(setShortcuts);
  }, []);
  if (!isOpen) return children;
  // Data after 200 ms shows card and children together. Without data the children come alone after
  // 600, and a card that arrives later still goes above them. Before that, false renders nothing.
  if (!shortcuts) return isLate && children;
  return (
    <>
      {shortcuts.shanCeArray.length > 0 && <Shortcuts {...shortcuts} />}
      {children}
    </>
  );
}

/**
 * Expects at least one row; the caller leaves the card out for an empty list, which would
 * otherwise show a bare heading.
 */
function Shortcuts({title, shanCeArray}: Shortcuts) {
  const open = (item: ShanCeItem) => {
    logEvent('ShanCeListPage', '首页闪测', {闪测名: item.title});
    void ShanCeController.callback(item);
  };
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <AdaptorText role="heading" style={styles.title}>
          {title}
        </AdaptorText>
        <Press style={styles.more} onPress={() => gotoCheck('paiPanTypePage')}>
          <View style={styles.moreRow}>
            <AdaptorText style={styles.moreText}>{t('bus.paiPanTypePage.moreQiuCe')}</AdaptorText>
            <Sign icon={ChevronRight} size={16} color={colours.faint} />
          </View>
        </Press>
      </View>
      {shanCeArray.map((row, index) => (
        <View key={index} style={styles.row}>
          {row.slice(0, IN_A_ROW).map(item => (
            <TopicButton
              key={item.title}
              type1Id={item.pageData.type1Id}
              title={item.title}
              width="20%"
              onPress={() => open(item)}
            />
          ))}
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {paddingHorizontal: 6, paddingTop: 4, paddingBottom: 8},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 10},
  title: {fontSize: type.text, fontWeight: '600', color: colours.ink},
  more: {alignItems: 'flex-end'},
  moreRow: {flexDirection: 'row', alignItems: 'center'},
  moreText: {fontSize: type.side, color: colours.faint},
  row: {flexDirection: 'row'},
});
