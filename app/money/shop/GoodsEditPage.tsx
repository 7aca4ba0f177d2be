import {useState} from 'react';
import {BottomListPicker} from '../../ground/kit/BottomListPicker.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {router} from '../../ground/shell/router.ts';
import {askShop} from './askShop.ts';

const MOST = 100;

/** Where a master says what they recommend, and why. */
export function GoodsEditPage() {
  const {goods} = usePageData<'goodsEditPage'>();
  const [product, choose] = useState(goods && {id: goods.goodsId, text: goods.product.productName});
  const [goodsInfo, setTitle] = useState(goods?.goodsInfo ?? '');
  const [recommendReason, setReason] = useState(goods?.recommendReason ?? '');
  const [useWay, setUse] = useState(goods?.useWay ?? '');

  const pick = async () => {
    const reply = await askShop('productAction', 'listByListType', {limit: MOST}, {busy: true}).catch(() => undefined);
    if (!reply) return;
    const data = reply.products.map(({productId, productName}) => ({id: productId, text: productName}));
    BottomListPicker.show({
      title: '选择商品',
      data,
      activeIndex: data.findIndex(({id}) => id === product?.id),
      onPicker: picked => choose(picked),
    });
  };
  const isWhole = product && goodsInfo.trim().length >= 5 && recommendReason.trim().length >= 20;
  const commit = async () => {
    const asked = {id: goods?.id ?? 0, goodsId: product!.id, goodsInfo, recommendReason, useWay};
    if (!(await ask('masterRecommendGoods', 'commitProduct', asked, {busy: true}).catch(() => undefined))) return;
    router.goBack();
    Toast.show('已提交，审核通过后读者就能看到');
  };
  return (
    <Page
      title="推荐商品"
      footer={
        <Button disabled={!isWhole} onPress={commit}>
          提交审核
        </Button>
      }
    >
      <Rows>
        <Row title="商品" value={product?.text ?? '请选择'} onPress={() => void pick()} />
      </Rows>
      <Card style={{gap: 14}}>
        <Field counts label="标题（5 至 15 字）" value={goodsInfo} onChangeText={setTitle} maxLength={15} />
        <Field
          multiline
          counts
          label="推荐理由（至少 20 字）"
          value={recommendReason}
          onChangeText={setReason}
          maxLength={1000}
        />
        <Field counts label="使用方法（可不填）" value={useWay} onChangeText={setUse} maxLength={100} />
      </Card>
    </Page>
  );
}
