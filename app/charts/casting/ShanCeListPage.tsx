/*
 * Loads rows of shortcuts once and shows them in a card, each as a TopicButton. Until the data is
 * there, and also when loading fails or brings no rows, it renders nothing, so the page around it
 * needs no case of its own. A press on a shortcut is logged and handed to ShanCeController; the
 * entry in the head leads to the page of all types.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {ShanCeController, type ShanCeItem} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {TopicButton} from './TopicButton.tsx';

/**
 * Goes with the width of 20% below: five buttons fill a row. A sixth item in a row is cut off, not
 * wrapped.
 */
const IN_A_ROW = 5;

/**
 * Taken from the controller's own return type, so that a change there shows up here at compile
 * time.
 */
type Shortcuts = Awaited<ReturnType<typeof ShanCeController.getShanCeDataSource>>;

/** Shortcuts to what people ask about most. Without their data the tab does without them. */
export function ShanCeListPage() {
  const [shortcuts, setShortcuts] = useState<Shortcuts>();
  // The empty handler swallows a failure and leaves shortcuts undefined. void is needed because
  // React would take a returned promise for a cleanup.
  useEffect(() => void ShanCeController.getShanCeDataSource().then(setShortcuts, () => {}), []);
  if (!shortcuts?.shanCeArray.length) return null;
  const open = (item: ShanCeItem) => {
    logEvent('ShanCeListPage', '首页闪测', {闪测名: item.title});
    void ShanCeController.callback(item);
  };
  // Titles are the keys within a row, so two items of one row must not share one.
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <AdaptorText role="heading" style={styles.title}>
          {shortcuts.title}
        </AdaptorText>
        <Press style={styles.more} onPress={() => gotoCheck('paiPanTypePage')}>
          <View style={styles.moreRow}>
            <AdaptorText style={styles.moreText}>{t('bus.paiPanTypePage.moreQiuCe')}</AdaptorText>
            <Sign icon={ChevronRight} size={16} color={colours.faint} />
          </View>
        </Press>
      </View>
      {shortcuts.shanCeArray.map((row, index) => (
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
