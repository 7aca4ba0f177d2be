/*
 * Shows the first few goods that a user recommends, with a way to the full list. They are asked
 * for again each time the screen comes into focus, so changes made on another page appear on
 * return. An owner without goods gets a row instead, which leads to the list if they may recommend
 * and to the explanation if not.
 */
import {useIsFocused} from '@react-navigation/native';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {ask} from '../../ground/network/ask.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {space} from '../../ground/skins/look.ts';
import {RecommendedRow} from './RecommendedRow.tsx';
import type {Window} from './records.ts';
import {inFront} from '../../ground/kit/Press.tsx';
import {loadTexts} from '../../ground/shell/languages/phrases.ts';

const SHOWN = 2;

/** On a master's page: what they recommend. Others see nothing where there is nothing. */
export function RecommendedGoods({userId, isOwn}: {userId: number; isOwn: boolean}) {
  const [shown, show] = useState<Window>();
  const isSeen = useIsFocused();
  useEffect(() => {
    // The request starts only after the texts have loaded. If either fails, shown keeps its value:
    // nothing on a first visit, the earlier goods on a later one.
    if (isSeen)
      loadTexts('goods')
        .then(() => ask('masterRecommendGoods', 'selectProductWindow', {userId}))
        .then(show, () => {});
  }, [isSeen, userId]);
  const goods = shown?.masterRecommendGoods ?? [];
  const more = () => void gotoCheck('goodsListPage', undefined, {userId});
  // Until the first reply nothing is drawn, not even for the owner, since mayRecommend is not
  // known before it.
  if (!shown || (!goods.length && !isOwn)) return null;
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <SectionHead title={isOwn ? '我推荐的好物' : 'TA 推荐的好物'} more={isOwn ? '管理' : '全部'} onMore={more} />
      </View>
      {goods.slice(0, SHOWN).map((each, index) => (
        <View key={each.id}>
          {index > 0 && <Hairline />}
          <RecommendedRow goods={each} isOwn={isOwn} />
        </View>
      ))}
      {!goods.length && (
        <Row
          title="推荐您用过的好东西"
          note={shown.mayRecommend ? '读者买下后您有分成' : '现在还不能推荐，看看差什么条件'}
          onPress={shown.mayRecommend ? more : () => void gotoCheck('recommendExplainPage')}
        />
      )}
    </Card>
  );
}

/**
 * The card gives up its side padding because each RecommendedRow brings its own; the head
 * therefore has to add the same padding itself.
 */
const styles = StyleSheet.create({
  card: {paddingHorizontal: 0, paddingBottom: 4},
  head: {...inFront, paddingHorizontal: space.padding},
});
