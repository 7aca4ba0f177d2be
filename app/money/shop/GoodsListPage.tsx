/*
 * Shows what one master recommends, as plain rows to readers and as rows with actions to the
 * master. One request brings the recommendations, the master's rate and the visits; the loader
 * puts the last two in state and returns the first to the list. After an action on a row the list
 * is refreshed, so rate and visits are renewed as well.
 */
import {useEffect, useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {insertVisitRecord, VisitType} from './insertVisitRecord.ts';
import {OUT, RecommendedRow} from './RecommendedRow.tsx';
import type {Recommended, Window} from './records.ts';
import {loadTexts} from '../../ground/shell/languages/phrases.ts';

/**
 * The loader asks for no page: one reply brings all that the service returns, so the limit is set
 * high.
 */
const ALL = 1000;
const ONLINE = 2;

/**
 * A rate of 0.15 reads as 15%, and 0.125 is rounded to 13%. A rate of 0 gives the other text.
 */
const noteOf = (rate: number) =>
  rate ? `读者收货后，您得成交价的 ${Math.round(rate * 100)}%` : '现在不能推荐，条件见右上角的说明';

/** Everything that a master recommends; their own can be changed here. */
export function GoodsListPage() {
  const userId = Number(usePageData<'goodsListPage'>().userId);
  // Decides the title, the explanation button, the header and the kind of row.
  const isOwn = userId === currentLogin.userId();
  /** 0 for masters who may not recommend at present. */
  const [rate, setRate] = useState<number>();
  const [visits, setVisits] = useState<Window['visits']>();
  useEffect(() => insertVisitRecord(userId, VisitType.GOODS_WINDOW), [userId]);
  const [list] = useState(
    () =>
      new PagedList<Recommended>(
        async () => {
          // Both have to succeed before the list gets its rows. The texts' result isn't used here,
          // so just the reply is taken.
          const [reply] = await Promise.all([
            ask('masterRecommendGoods', 'selectProductWindow', {userId}),
            loadTexts('goods'),
          ]);
          // Stored while the list loads. Until then rate is undefined, which hides the button for
          // recommending just as 0 does, but leaves the note empty instead of saying that it isn't
          // allowed.
          setRate(reply.mayRecommend ? reply.rate : 0);
          setVisits(reply.visits);
          return reply.masterRecommendGoods;
        },
        {limit: ALL, id: ({id}) => id},
      ),
  );
  // Made once, with the list and isOwn of the first render.
  const [row] = useState(
    () => (goods: Recommended) =>
      isOwn ? (
        <OwnGoods goods={goods} onChange={() => list.refresh()} />
      ) : (
        <RecommendedRow whole goods={goods} isOwn={false} />
      ),
  );
  return (
    <Page
      title={isOwn ? '我推荐的好物' : 'TA 推荐的好物'}
      scrolls={false}
      right={isOwn && <TitleButton onPress={() => void gotoCheck('recommendExplainPage')}>说明</TitleButton>}
      footer={!!rate && <Button onPress={() => void gotoCheck('goodsEditPage')}>推荐一件商品</Button>}
    >
      <PagedRows
        fresh
        card
        list={list}
        row={row}
        empty="还没有推荐商品"
        ListHeaderComponent={
          isOwn ? (
            <Rows>
              <Row
                title="推荐收益"
                note={rate === undefined ? undefined : noteOf(rate)}
                onPress={() => void gotoCheck('masterProfitPage')}
              />
              {visits && <Row title="近 30 天的访问" note={`主页 ${visits.page} 次，推荐页 ${visits.goods} 次`} />}
            </Rows>
          ) : undefined
        }
      />
    </Page>
  );
}

/** A thing that the user recommends, with what can be done about it. */
function OwnGoods({goods, onChange}: {goods: Recommended; onChange(): unknown}) {
  // Passing the goods makes the edit page change this one; the button below the list passes none
  // and starts a new one.
  const edit = () => void gotoCheck('goodsEditPage', undefined, {goods});
  const remove = async () => {
    if (!(await confirm({title: '不再推荐这件商品？', action: '删除', danger: true}))) return;
    // A failure is swallowed here, and the refresh that follows shows whether the entry is still
    // there.
    await ask('masterRecommendGoods', 'deleteExamineGoods', {id: goods.id}, {busy: true}).catch(() => {});
    await onChange();
  };
  const isOut = goods.status === OUT;
  const show = async () => {
    // A withdrawn recommendation is put online; one with any other status is withdrawn. As with
    // removing, the list is refreshed even when the request fails.
    const wanted = {id: goods.id, status: isOut ? ONLINE : OUT};
    await ask('masterRecommendGoods', 'updateRecommendGoodsStatus', wanted, {busy: true}).catch(() => {});
    await onChange();
  };
  // Built at each render, so the first text follows the present status: 上架 when out, else 下架.
  const acts = [
    {text: isOut ? '上架' : '下架', quiet: true, onPress: () => void show()},
    {text: '修改', onPress: edit},
    {text: '删除', danger: true, onPress: () => void remove()},
  ];
  return (
    <SwipeRow acts={acts}>
      <RecommendedRow whole isOwn goods={goods} onPress={edit} />
    </SwipeRow>
  );
}
