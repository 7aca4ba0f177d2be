/*
 * Explains recommending with the reader's own figures in it. One request brings their credit,
 * their level, the least that is required and the table of levels. From these the page draws the
 * two conditions, each checked by itself, then the share and limit of each level, and last a
 * worked example of a payment at the reader's rate.
 */
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {ask} from '../../ground/network/ask.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {readable} from '../../ground/shell/I18n.ts';

/** In yuan: what the example sells for. */
const EXAMPLE = 390;

/**
 * Rounds to whole percents, which also removes what floating point leaves behind: 0.07 * 100 is
 * slightly more than 7 and still reads 7%. A rate of 0.125 reads 13%.
 */
const percent = (rate: number) => `${Math.round(rate * 100)}%`;

/** What recommending things brings a master, who may do it, and when the share is paid. */
export const RecommendExplainPage = () => (
  <Page title="推荐说明">
    <Loaded load={() => ask('masterRecommendGoods', 'recommendGoodsOauth')}>
      {({credit, userLevel, goodsNum, least, levels}) => {
        // A user who can't recommend yet reads what they would begin with.
        const own = levels.findLast(({level}) => level <= userLevel.level) ?? levels[0];
        // The search for own takes the last level that is not above the user's, so it counts on
        // levels being in ascending order and not empty. With levels 1, 2 and 3, a user at 2 gets
        // the second and a user at 0 falls back to the first. Because of that fallback, own is
        // called the reader's level only where isMaster holds; the example of the payment uses it
        // either way, and a rate of 0.1 gives 39.0.
        const isMaster = userLevel.level >= least.level;
        return (
          <>
            <Card title="推荐好物">
              <AdaptorText style={styles.text}>
                把您用过、觉得好的商品放到主页，写清为什么推荐、怎么用。读者从您的推荐买下并收货后，您得成交价的一部分。
              </AdaptorText>
            </Card>
            <Rows>
              <Row
                title={`通过大师认证，${levels[0].name}以上`}
                note={isMaster ? `您是${own.name}` : '通过认证考试后就能推荐'}
                value={<Met isMet={isMaster} />}
              />
              <Row
                title={`诚信分不低于 ${least.honest}`}
                note={`您现在 ${credit} 分`}
                value={<Met isMet={credit >= least.honest} />}
              />
            </Rows>
            <Rows>
              {levels.map(({level, name, rate, num}) => (
                <Row
                  key={level}
                  title={name}
                  note={
                    isMaster && level === own.level ? `最多 ${num} 件，已推荐 ${goodsNum} 件` : `最多推荐 ${num} 件`
                  }
                  value={`分成 ${percent(rate)}`}
                />
              ))}
            </Rows>
            <Card title="怎么结算">
              {[
                `一件 ¥${EXAMPLE} 的商品，${own.name}分 ${(EXAMPLE * own.rate).toFixed(1)} 易币。`,
                '读者收到商品后到账，在「推荐收益」里能看到每一笔。',
                '自己买自己推荐的商品，没有分成。',
                '诚信分低于要求时，推荐暂停展示，恢复后自动回来。',
              ].map(rule => (
                <AdaptorText key={rule} style={styles.text}>
                  {rule}
                </AdaptorText>
              ))}
            </Card>
          </>
        );
      }}
    </Loaded>
  </Page>
);

/**
 * The icon has no words of its own, so the View around it takes the role of an image and a label
 * that a screen reader can speak.
 */
const Met = ({isMet}: {isMet: boolean}) => (
  <View role="img" aria-label={readable(isMet ? '已满足' : '未满足', true)}>
    <Sign icon={isMet ? Check : X} color={isMet ? colours.accentStrong : colours.faint} />
  </View>
);

const styles = StyleSheet.create({text: {fontSize: type.text, lineHeight: 24, color: colours.soft}});
