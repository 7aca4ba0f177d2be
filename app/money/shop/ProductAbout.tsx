/*
 * Draws the long description of a product: slides, price, chosen variant, comments, facts and
 * recent sales. The details arrive complete, so nothing is fetched by this component itself;
 * longer lists open on pages of their own. The choice is an observable object shared with its
 * owner. It is only read here, and a press on its row calls onChoose, after which the row and the
 * price follow whatever was chosen.
 */
import {observer} from 'mobx-react-lite';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Hairline, Rows} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {yuanText} from '../../ground/kit/money.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Slides} from '../../ground/kit/Slides.tsx';
import {VideoPlayer} from '../../ground/media/index.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {shopAddress} from './askShop.ts';
import type {Choice} from './Choice.ts';
import {ChoicePrice} from './ChoicePrice.tsx';
import {CommentView} from './CommentView.tsx';
import {ProductDesc} from './ProductDesc.tsx';
import {COMMENT_KINDS, type Detail} from './records.ts';
import {SaleRow} from './SaleRow.tsx';
import {Tags} from './Tags.tsx';
import {inFront} from '../../ground/kit/Press.tsx';

/**
 * The choice must be the very object that the owner uses for buying, or the row would show
 * something else than what is bought.
 */
type Props = {detail: Detail; choice: Choice; onChoose(): void};

/** All that there is to know of a product. */
export const ProductAbout = observer(function ProductAbout({detail, choice, onChoose}: Props) {
  // The lists are excerpts and the counts are totals. With 2 comments sent and a commentCount of
  // 2, the chips for kinds stay away, as there is nothing further to filter; with a count of 3
  // they appear. A paymentCount of 99 is written out, and 100 becomes 99+.
  const {product, commentList, commentCount, recommendTagCount, grade, paymentRecords, paymentCount} = detail;
  // An empty video text means that there is none, and a productFreight of 0 reads as free
  // delivery.
  const {productId, productName, pictures, video, productFreight, productDesc, totalSaleNum, tags, facts} = product;
  // The first picture is taken out so that the video can stand second, right behind it, with the
  // remaining pictures after both.
  const [first, ...rest] = pictures;
  // Position 0 holds the count of kind 1, and kinds without comments are dropped. So [4, 0, 2]
  // becomes kind 1 with 4 and kind 3 with 2. A press on the second chip reports index 1, which has
  // to be looked up in this shortened list to get kind 3; the index plus one would wrongly give 2.
  const kinds = recommendTagCount.flatMap((count, index) => (count ? [{kind: index + 1, count}] : []));
  return (
    <>
      {/* Nobody likes a video to be pushed aside. */}
      <Slides every={video ? undefined : 5}>
        <Image aria-hidden source={{uri: shopAddress(first)}} style={styles.picture} />
        {video !== '' && <VideoPlayer source={{uri: shopAddress(video)}} resizeMode="cover" style={styles.picture} />}
        {rest.map(path => (
          <Image key={path} aria-hidden source={{uri: shopAddress(path)}} style={styles.picture} />
        ))}
      </Slides>
      <View style={styles.about}>
        <ChoicePrice choice={choice} />
        <AdaptorText role="heading" style={styles.name}>
          {productName}
        </AdaptorText>
        <View style={styles.line}>
          <Tags tags={tags} />
          <AdaptorText style={styles.note}>
            {productFreight ? `运费 ${yuanText(productFreight)}` : '全国包邮'} · 已售 {totalSaleNum} 件
          </AdaptorText>
        </View>
      </View>
      <Rows>
        <Row
          title={choice.goods ? '已选' : '请选择规格'}
          value={choice.goods ? `${choice.text}，${choice.count} 件` : undefined}
          onPress={onChoose}
        />
      </Rows>
      {commentCount > 0 && (
        <Card style={styles.flush}>
          <View style={styles.head}>
            <SectionHead
              title="商品评价"
              note={`${commentCount} 条，平均 ${grade} 星`}
              more="全部"
              onMore={() => void gotoCheck('CommentPage', undefined, {productId})}
            />
            {commentCount > commentList.length && (
              <Chips
                names={kinds.map(({kind, count}) => `${COMMENT_KINDS[kind]} ${count}`)}
                chosen={-1}
                onChoose={index => void gotoCheck('CommentPage', undefined, {productId, kind: kinds[index].kind})}
              />
            )}
          </View>
          {commentList.map((comment, index) => (
            <View key={comment.saleId}>
              {index > 0 && <Hairline />}
              <CommentView comment={comment} />
            </View>
          ))}
        </Card>
      )}
      <Card title="产品详情">
        {facts.map(fact => {
          // The first space parts the name from the value, and later spaces are put back by join:
          // "Size 10 x 20" gives "Size" and "10 x 20". A fact without a space is all name, with an
          // empty value. This rest hides the one that holds the pictures.
          const [name, ...rest] = fact.split(' ');
          return (
            <View key={fact} style={styles.fact}>
              <AdaptorText style={styles.factName}>{name}</AdaptorText>
              <AdaptorText style={styles.factValue}>{rest.join(' ')}</AdaptorText>
            </View>
          );
        })}
        <ProductDesc code={productDesc} />
      </Card>
      {paymentCount > 0 && (
        <Card style={styles.flush}>
          <View style={styles.head}>
            <SectionHead
              title="成交记录"
              note={paymentCount > 99 ? '99+' : String(paymentCount)}
              more="全部"
              onMore={() => void gotoCheck('TransactionRecordPage', undefined, {productId})}
            />
          </View>
          {paymentRecords.map(sale => (
            <SaleRow key={sale.id} {...sale} />
          ))}
        </Card>
      )}
      <View style={styles.more}>
        <SectionHead title="更多吉品推荐" />
      </View>
    </>
  );
});

/**
 * A slide is 1.2 times as wide as high, so 360 across gives a height of 300, for pictures and
 * video alike; equal sizes keep the page from jumping between slides. Cards with flush give up
 * their side padding so that their rows can reach the edges, and head puts the padding back for
 * the heading and the chips.
 */
const styles = StyleSheet.create({
  picture: {width: '100%', aspectRatio: 1.2, backgroundColor: colours.card},
  about: {paddingHorizontal: space.padding, paddingVertical: 14, backgroundColor: colours.card},
  name: {marginTop: 4, fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, rowGap: 6, marginTop: 8},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  flush: {paddingHorizontal: 0, paddingBottom: 4},
  head: {...inFront, gap: 12, paddingHorizontal: space.padding},
  fact: {flexDirection: 'row', gap: 12, paddingVertical: 4},
  factName: {minWidth: 64, fontSize: type.text, lineHeight: 22, color: colours.soft},
  factValue: {flex: 1, fontSize: type.text, lineHeight: 22, color: colours.ink},
  more: {marginHorizontal: space.padding, marginTop: 16, marginBottom: -2},
});
