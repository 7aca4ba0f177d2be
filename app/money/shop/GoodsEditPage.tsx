/*
 * Lets a master write or change a recommendation and sends it for approval. The fields show
 * form.written and pass each change to the GoodsForm, which also says what is lacking and keeps
 * the draft. After the service has accepted it, the draft is forgotten and the page goes back.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {router} from '../../ground/shell/router.ts';
import {GoodsForm} from './GoodsForm.ts';
import {showProductPicker} from './ProductPicker.tsx';

/** A master says here what they recommend, and why. */
export const GoodsEditPage = observer(function GoodsEditPage() {
  const {goods} = usePageData<'goodsEditPage'>();
  // Made once from the goods given; without goods it is a new recommendation.
  const [form] = useState(() => new GoodsForm(goods));
  // Takes the product apart from the three texts, so that words can be sent as it is. productName
  // is for display and isn't sent.
  const {productId, productName, ...words} = form.written;

  const commit = async () => {
    // An id of 0 stands for a new recommendation, and productId goes out as goodsId.
    const asked = {id: goods?.id ?? 0, goodsId: productId, ...words};
    // Passes the draft's place for a new recommendation; a changed one passes none.
    const options = {busy: true, draft: goods ? undefined : {place: form.place}};
    // A failed request becomes undefined, and then the page stays open with the text and the
    // draft.
    if (!(await ask('masterRecommendGoods', 'commitProduct', asked, options).catch(() => undefined))) return;
    // Comes before leaving, so that what has been sent isn't restored in the next new form.
    form.forget();
    router.goBack();
    Toast.show('已提交，审核通过后读者就能看到');
  };
  return (
    <Page
      title="推荐商品"
      footer={
        <Button sends onPress={commit}>
          提交审核
        </Button>
      }
    >
      <Rows>
        <Lacking among="rows" words={form.lacks.product}>
          <Row
            title="商品"
            value={productName || '请选择'}
            onPress={() => void showProductPicker({onPick: picked => form.change(picked)})}
          />
        </Lacking>
      </Rows>
      <Card style={{gap: 14}}>
        <Field
          counts
          label="标题（5 至 15 字）"
          value={words.goodsInfo}
          onChangeText={goodsInfo => form.change({goodsInfo})}
          maxLength={15}
          lacks={form.lacks.goodsInfo}
        />
        <Field
          multiline
          counts
          label="推荐理由（至少 20 字）"
          value={words.recommendReason}
          onChangeText={recommendReason => form.change({recommendReason})}
          maxLength={1000}
          lacks={form.lacks.recommendReason}
        />
        <Field
          counts
          label="使用方法（可不填）"
          value={words.useWay}
          onChangeText={useWay => form.change({useWay})}
          maxLength={100}
        />
      </Card>
    </Page>
  );
});
