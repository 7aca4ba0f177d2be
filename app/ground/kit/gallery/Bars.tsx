/*
 * Lays samples of title bars and tab bars under one another, filled with fixed texts. The titles
 * show a text button, a cut text beside a button with a dot, a menu and the coloured form. Below
 * them stand two pagers, each of which passes its controls to its `bar` function, where they are
 * spread over the tab bar. Buttons inside the first pager turn its pages through a ref.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Settings from 'lucide-react-native/icons/settings';
import Share from 'lucide-react-native/icons/share-2';
import Trash from 'lucide-react-native/icons/trash-2';
import {useRef} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {Button} from '../Button.tsx';
import {Menu} from '../Menu.tsx';
import {Pager, type PagerRef} from '../Pager.tsx';
import {SimpleTabBar} from '../SimpleTabBar.tsx';
import {TabBar} from '../TabBar.tsx';
import {Title, TitleButton} from '../Title.tsx';
import {Toast} from '../Toast.tsx';
import {topics} from './samples.ts';

/**
 * The order counts: the third entry has index 2, which is where `news` puts its mark and where the
 * button in the pages leads. The texts are also the keys of the pages, so they have to differ.
 */
const reports = ['全部', '已读', '未读'];
/**
 * Gives the titles a back action without leaving the gallery.
 */
const back = () => {};

export function Bars() {
  // Empty until the pager is mounted, hence the `?.` where it is used.
  const pager = useRef<PagerRef>(null);
  return (
    <View style={styles.bars}>
      <Title text="我的排盘" onBack={back} right={<TitleButton>管理</TitleButton>} />
      <Title
        text="一个写得很长很长很长的标题会被截断"
        onBack={back}
        right={
          <TitleButton icon={Settings} dot>
            设置
          </TitleButton>
        }
      />
      <Title
        text="占问"
        onBack={back}
        right={
          <Menu
            rows={[
              {text: '分享', picture: Share, onPress: () => Toast.show('分享')},
              {text: '删除', picture: Trash, danger: true, onPress: () => Toast.show('删除')},
            ]}
          />
        }
      />
      <Title coloured text="排盘" />
      <View style={styles.pages}>
        <Pager ref={pager} tabs={reports} bar={controls => <SimpleTabBar {...controls} news={[false, false, true]} />}>
          {reports.map(report => (
            <View key={report} style={styles.page}>
              <AdaptorText>{report}</AdaptorText>
              <Button small kind="soft" onPress={() => pager.current?.goToPage(2)}>
                看未读
              </Button>
            </View>
          ))}
        </Pager>
      </View>
      <View style={styles.pages}>
        <Pager
          tabs={topics}
          bar={controls => <TabBar {...controls} right={<TitleButton icon={Ellipsis}>筛选</TitleButton>} />}
        >
          {topics.map(topic => (
            <View key={topic} style={styles.page}>
              <AdaptorText>{topic}</AdaptorText>
            </View>
          ))}
        </Pager>
      </View>
    </View>
  );
}

/**
 * The pages fill what they are given with `flex: 1`, so each pager needs a box of fixed height: in
 * one that takes its height from its contents they would have nothing to fill.
 */
const styles = StyleSheet.create({
  bars: {gap: 8, marginTop: 12},
  pages: {height: 140},
  page: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12},
});
