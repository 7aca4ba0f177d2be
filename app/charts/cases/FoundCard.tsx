/*
 * Draws one case of a search from top to bottom: the question with its facts, the chart, its
 * features, the share of judged answers, the asker's later reports and the answers. All of it
 * comes from the props; this component itself requests nothing until the last row hands the
 * chart's id to openCase. Two local switches unfold the remaining features and the remaining
 * answers. Both go from closed to open, and no control here closes them again. The reports and the
 * answers are left out, heading included, when their lists are empty.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {PicturesView} from '../../ground/kit/PicturesView.tsx';
import {Facts} from '../../ground/kit/Facts.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useScreen} from '../../ground/shell/screen.ts';
import {shortDate} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {BzGuaxiang, CompactFloor, LyGuaxiang} from '../result/index.ts';
import {isBzPaiPan, joined, shortCategory} from '../paipan/index.ts';
import {feedbackPercent, type FoundChart} from './FoundCharts.ts';
import {openCase} from './openCase.ts';

/** A press shows more of them. */
const FEW = 2;
/**
 * The value of isVerification that adds 还没应验 to the heading of the asker's report. Any other
 * value, a missing one included, gives the plain 求测人.
 */
const YET_TO_SHOW = 2;

/** A case: its chart, the features of the search that it has, and how things turned out. It never tells whose it is. */
export function FoundCard({found, terms}: {found: FoundChart; terms: readonly string[]}) {
  // The hexagram view takes its width as a number, so the margin and padding on both sides are
  // subtracted by hand below. With a width of 390, a margin of 12 and a padding of 16, that would
  // leave 390 - 2 * 28 = 334.
  const {width} = useScreen();
  const {paipan, guaxiang, matched} = found;
  // An empty desc shows 没有写占问 instead and also turns byPeople off, since those words are not the
  // asker's. theTime has to be a string, as its first ten characters are cut out for the date.
  const {feedbackRate, unifyFb, stickyizeReplys, theTime, sexName, desc} = paipan;
  // What the chart has beyond the search, compared by exact text and kept in its own order: values
  // a, b, c, d with b and d matched leave a and c. The first entry of paipanFeatures must exist,
  // or drawing the card throws.
  const others = paipan.paipanFeatures[0].values.filter(feature => !matched.includes(feature));
  // Belongs to the feature chips, while the next switch belongs to the answers, so unfolding one
  // leaves the other as it is.
  const [areAllShown, showAll] = useState(false);
  const [all, setAll] = useState(false);
  // Five answers show as two at first and as five after the press. Slicing a shorter list is
  // harmless: one answer gives one, and none gives an empty list, which hides the section.
  const shown = all ? stickyizeReplys : stickyizeReplys.slice(0, FEW);
  // Counted from what is really shown, so it falls to 0 once all are open and the link for more
  // disappears by itself. Five answers give 3 before the press.
  const rest = stickyizeReplys.length - shown.length;
  return (
    <Card style={styles.card}>
      <View>
        <AdaptorText byPeople={!!desc} style={styles.question}>
          {desc || '没有写占问'}
        </AdaptorText>
        <Facts
          text={joined([
            'Ruvazu 用户',
            sexName,
            shortCategory({...paipan, type1: 1, type2: 1}),
            shortDate(theTime.slice(0, 10)),
          ])}
        />
      </View>
      {isBzPaiPan(paipan.paiPanTypeId) ? (
        <BzGuaxiang data={found} />
      ) : (
        <LyGuaxiang
          Data={guaxiang}
          paipanId={paipan.id}
          scaleBack
          contentWidth={width - 2 * (space.margin + space.padding)}
        />
      )}
      <View style={styles.chips}>
        {matched.map(feature => (
          <AdaptorText
            key={feature}
            style={[styles.chip, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}
          >
            ✓ {feature}
          </AdaptorText>
        ))}
        {areAllShown &&
          others.map(feature => (
            <AdaptorText key={feature} style={styles.chip}>
              {feature}
            </AdaptorText>
          ))}
        {/* The remaining features are folded: only people who know the art can read them. */}
        {!areAllShown && others.length > 0 && (
          <Press reach={10} onPress={() => showAll(true)}>
            <AdaptorText style={[styles.chip, {color: colours.accentStrong}]}>
              {matched.length ? `还有 ${others.length} 个特征` : `${others.length} 个特征`}
            </AdaptorText>
          </Press>
        )}
      </View>
      <Facts
        text={joined([
          matched.length > 0 ? `相似 ${matched.length}/${terms.length}` : undefined,
          `${feedbackRate.totalReplyNum} 个回答`,
          `反馈率 ${feedbackPercent(feedbackRate)}%`,
        ])}
      />
      {unifyFb.length > 0 && (
        <View style={styles.part}>
          <SectionHead title="后来怎样" />
          {unifyFb.map(({content, verificationTime, isVerification, attachments}, index) => (
            <View key={index} style={styles.told}>
              <CompactFloor
                title={isVerification === YET_TO_SHOW ? '求测人 · 还没应验' : '求测人'}
                time={verificationTime?.time}
              >
                {content}
              </CompactFloor>
              {attachments.length > 0 && (
                <PicturesView sources={attachments.map(url => ({url, type: 'image'}))} maxWidth={160} />
              )}
            </View>
          ))}
        </View>
      )}
      {shown.length > 0 && (
        <View style={styles.part}>
          <SectionHead title="断准的回答" />
          {shown.map(({id, user, showTime, contentText}) => (
            <CompactFloor key={id} user={user} time={showTime}>
              {contentText}
            </CompactFloor>
          ))}
          {rest > 0 && (
            <Press style={styles.more} onPress={() => setAll(true)}>
              <AdaptorText style={[styles.link, {color: colours.accentStrong}]}>还有 {rest} 个</AdaptorText>
            </Press>
          )}
        </View>
      )}
      <Hairline />
      <Press style={styles.more} onPress={() => void openCase(paipan.id)}>
        <AdaptorText style={[styles.link, {color: colours.accentStrong}]}>看原盘和回答</AdaptorText>
        <Sign icon={ChevronRight} size={16} color={colours.accentStrong} />
      </Press>
    </Card>
  );
}

/**
 * Several texts add accent colours inline after a style from here. In a style array the later
 * entry wins, so the order must stay: with the sheet's style last, a matched chip would fall back
 * to the soft colour and the plain ground.
 */
const styles = StyleSheet.create({
  card: {gap: 12, paddingBottom: 4},
  question: {fontSize: type.body, lineHeight: 23, fontWeight: '600', color: colours.ink},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 6},
  chip: {
    paddingHorizontal: 8,
    borderRadius: 6,
    fontSize: type.side,
    lineHeight: 26,
    color: colours.soft,
    backgroundColor: colours.ground,
    overflow: 'hidden',
  },
  part: {gap: 4},
  told: {gap: 4},
  more: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', minHeight: space.touch},
  link: {fontSize: type.text},
});
