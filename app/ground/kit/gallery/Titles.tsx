/*
 * Shows title bars in a column and, in a card below them, a row of drop-down menus. The titles
 * differ in what stands at their right: a text, a disabled text, or a search with two pictures.
 * Handlers of the menu entries are empty.
 */
import {StyleSheet, View} from 'react-native';
import {DropDownList} from '../DropDownList.tsx';
import {CountMenu} from '../menus/CountMenu.tsx';
import {Card} from '../Card.tsx';
import {NewTitle, OldTitle} from '../Title.tsx';

/**
 * The first list picks from these by key, so the key 'share' in its data must stay a name in here.
 * The last list gets the same items and no data.
 */
const own = {
  share: {img: 'public/img/share/more.png', value: '分享'},
  edit: {img: 'edit.png', value: '修改说明'},
  search: {img: 'similarPaipan/search.png', value: '相似排盘'},
} as const;

export function Titles() {
  return (
    <View style={styles.bars}>
      <NewTitle text="设置" rightFunction={{textValue: '完成'}} textColor="#333333" rightTextColor="#2F86FF" />
      <NewTitle text="一个写得很长很长很长的标题会被截断" rightFunction={{textValue: '密码登录', disabled: true}} />
      <NewTitle
        text="搜索"
        rightFunction={{isSearch: true, imgSource: 'similarPaipan/search.png', imgSource2: 'edit.png', label2: '修改'}}
      />
      <OldTitle text="善测" rightFunction={{textValue: '完成'}} />
      <Card style={styles.menus}>
        <DropDownList listDiyItems={own} leftImg data={[{key: 'share', function: () => {}}]} />
        <CountMenu
          buttonImg="foldGuaxiang/JDdown.png"
          data={[1, 10, 66, 188].map(value => ({value, function: () => {}}))}
        />
        <DropDownList listDiyItems={own} />
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  bars: {gap: 8, marginTop: 12},
  menus: {flexDirection: 'row', justifyContent: 'space-between', marginTop: 4},
});
