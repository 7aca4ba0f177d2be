import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {ask} from '../../ground/network/ask.ts';
import {timestampFormatStr} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {LineView} from './LineView.tsx';
import type {Parcel} from './records.ts';

const states: Record<string, string> = {paid: '等待发货', sent: '已发货', received: '已收货'};

/** What the user has bought in the shop, and how far it is. Unpaid orders stand with all others that wait to be paid. */
export function AllOrderPage() {
  const [list] = useState(
    () =>
      new PagedList<Parcel>(async ({page: pageNum, limit}) => (await ask('v2orders', 'list', {pageNum, limit})).data, {
        id: ({ordersId}) => ordersId,
      }),
  );
  const [row] = useState(() => (parcel: Parcel) => {
    const {ordersId, items, state, note, ordersAddTime} = parcel;
    const confirm = async () => {
      if (await ask('v2orders', 'confirm', {ordersId}, {busy: true}).catch(() => undefined)) await list.refresh();
    };
    return (
      <View style={styles.card}>
        <View style={styles.head}>
          <AdaptorText style={styles.note}>{timestampFormatStr(ordersAddTime)}</AdaptorText>
          <AdaptorText style={[styles.note, {color: colours.accentStrong}]}>{states[state]}</AdaptorText>
        </View>
        {items.map(item => (
          <LineView key={item.goodsId} line={item} />
        ))}
        {state === 'sent' && (
          <View style={styles.head}>
            <AdaptorText selectable style={styles.note}>
              {note}
            </AdaptorText>
            <Button small kind="soft" onPress={confirm}>
              确认收货
            </Button>
          </View>
        )}
      </View>
    );
  });
  return (
    <Page title="商城订单" scrolls={false}>
      <PagedRows list={list} row={row} empty="还没有买过东西" />
    </Page>
  );
}

const styles = StyleSheet.create({
  card: {
    margin: space.margin,
    marginBottom: 0,
    paddingVertical: 4,
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  note: {fontSize: type.side, color: colours.soft},
});
