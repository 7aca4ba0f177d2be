/*
 * Lays out samples of tab bars, a pager, titles and bottom buttons beneath each other. One number
 * in state says which area is active and drives both tab bars, while the pager gets its names and
 * no state from here. Apart from the tabs, the one handler that does something shows a toast.
 */
import Menu from 'lucide-react-native/icons/layout-grid';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import {useState} from 'react';
import {View} from 'react-native';
import {AdaptorText} from '../AdaptorText.tsx';
import {Card} from '../Card.tsx';
import {Toast} from '../Toast.tsx';
import {BottomButtonWithIcon, BottomPairButton} from '../sheets/BottomBox.tsx';
import {Pager} from '../Pager.tsx';
import {SimpleTabBar} from '../SimpleTabBar.tsx';
import {TabBar} from '../TabBar.tsx';
import {TabView} from '../tabs/TabView.tsx';
import {IconSource} from '../ui/IconSource.tsx';
import {Title} from '../ui/Title.tsx';
import {TitleWithButtons} from '../ui/TitleWithButtons.tsx';

/**
 * Parted at single spaces into nine names, so activeTab runs from 0 to 8. A name with a space in
 * it would become two tabs.
 */
const areas = '推荐 六爻 四柱 梅花 紫微 奇门 风水 姓名 解梦'.split(' ');
/**
 * Names the pager's tabs and makes its pages, so both agree in number and order. The names are
 * React keys too and must differ.
 */
const reports = ['全部', '已读', '未读'];

export function Tabs() {
  const [area, setArea] = useState(0);
  // Both bars are spread from this object, so a tab chosen in either one becomes active in both.
  const bar = {tabs: areas, activeTab: area, goToPage: setArea};
  return (
    <>
      <Card title="标签栏" style={{gap: 12}}>
        <TabBar {...bar} />
        <TabBar {...bar} activeFontSize={18} topFirst moreImage={Menu} more={() => Toast.show('更多')} />
      </Card>
      <View style={{height: 160, marginTop: 12}}>
        <Pager tabs={reports} tabBar={SimpleTabBar}>
          {reports.map(report => (
            <TabView key={report} style={{flex: 1, alignItems: 'center', justifyContent: 'center'}}>
              <AdaptorText>{report}</AdaptorText>
            </TabView>
          ))}
        </Pager>
      </View>
      <View style={{marginTop: 12, gap: 12}}>
        <Title title="我的报告" rightText="管理" />
        <Title title="我的报告" leftTitle rightText="发布" rightShowAsButton />
        <TitleWithButtons
          title="我的报告"
          rightButtons={[
            {icon: IconSource.add, text: '新建'},
            {text: '删除', onDisable: () => true},
          ]}
        />
      </View>
      <View style={{marginTop: 12}}>
        <BottomPairButton cancel={{text: '保存'}} confirm={{text: '找大师解读'}} />
      </View>
      <View style={{marginTop: 12}}>
        <BottomButtonWithIcon
          button={{text: '写回复'}}
          icons={[
            {source: ThumbsUp, text: '赞'},
            {source: IconSource.unlock, text: '解锁'},
          ]}
        />
      </View>
    </>
  );
}
