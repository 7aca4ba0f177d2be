/*
 * Shows one article as a row whose look and target depend on auditStatus. Zero means published:
 * the row gives the views and the date, and opens the article's page. Every other status shows a
 * state in words and opens the editor, and a refused or removed article also gets the reason with
 * a button to mend it.
 */
import {observer} from 'mobx-react-lite';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Refusal} from '../../ground/kit/Refusal.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {minuteOf, shortTime} from '../contributions/index.ts';
import {goRichEditor} from './goRichEditor.ts';
import {type Article, ArticleState} from './OwnArticles.ts';

/**
 * Called only for a status other than 0. REFUSED, REMOVED and TIMED have words of their own, and
 * whatever remains counts as waiting: status 1 gives '待审核', or '修改待审核' if it is a revision.
 */
function stateOf({auditStatus, publishTime, isRevision}: Article) {
  if (auditStatus === ArticleState.REFUSED) return '未通过';
  if (auditStatus === ArticleState.REMOVED) return '被管理员下架';
  return auditStatus === ArticleState.TIMED
    ? `${shortTime(minuteOf(publishTime))} 发布`
    : isRevision
      ? '修改待审核'
      : '待审核';
}

/** One of the user's own articles. If it isn't out, it opens in the editor. */
export const TopicItem = observer(function TopicItem({item}: {item: Article}) {
  const {topicId, subject, forumName, totalViews, auditStatus, auditResult, topicTime, coverImg} = item;
  // Both call for action by the author, so they share the red words and the reason below the row.
  // An empty auditResult is replaced there by a sentence that no reason was given.
  const isRefused = auditStatus === ArticleState.REFUSED || auditStatus === ArticleState.REMOVED;
  // Passes the topicId alone, so it is up to goRichEditor to find the text, be it a changed copy
  // on this phone or what the service keeps.
  const mend = () => goRichEditor({topicId});
  return (
    <>
      <Press
        activeOpacity={0.7}
        style={styles.row}
        onPress={() => void (auditStatus ? mend() : gotoCheck('topicPage', undefined, {topicId}))}
      >
        <View style={styles.texts}>
          <AdaptorText byPeople numberOfLines={2} style={styles.title}>
            {subject}
          </AdaptorText>
          <View style={styles.line}>
            <AdaptorText style={styles.note}>{forumName}</AdaptorText>
            {!auditStatus && (
              <AdaptorText style={styles.note}>{`${NumberUtil.formatNumber(totalViews)} 阅读`}</AdaptorText>
            )}
            <AdaptorText
              style={[styles.note, styles.end, auditStatus > 0 && styles.waits, isRefused && styles.refused]}
            >
              {auditStatus ? stateOf(item) : timestampFormat(topicTime.time)}
            </AdaptorText>
          </View>
        </View>
        {coverImg !== '' && (
          <Image aria-hidden source={{uri: `${DomainUtil.getImgUrl(coverImg)}?size=350`}} style={styles.cover} />
        )}
      </Press>
      {isRefused && <Refusal reason={auditResult || '管理员没有写原因'} onMend={mend} />}
    </>
  );
});

/**
 * Both waits and refused set a colour, and a refused article gets both styles. Since refused comes
 * later in the row's style list, status 4 ends up red and not gold.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: space.padding, paddingVertical: 12},
  texts: {flex: 1, gap: 6},
  title: {fontSize: type.body, lineHeight: 23, color: colours.ink},
  line: {flexDirection: 'row', gap: 12},
  note: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  end: {marginLeft: 'auto'},
  waits: {color: colours.gold},
  refused: {fontWeight: '600', color: colours.red},
  cover: {width: 92, height: 69, borderRadius: 8, backgroundColor: colours.ground},
});
