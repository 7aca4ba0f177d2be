/*
 * Searches the orders through the store's found list and shows either the matches or a hint on
 * what to type.
 */
import {useEffect, useState} from 'react';
import {View} from 'react-native';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {type Order, UserOrderStore} from '../payments/index.ts';
import {UserOrderItem} from './UserOrderItem.tsx';

const row = (order: Order) => <UserOrderItem userOrder={order} />;

/** Finds an order by its number or by what was bought. */
export function UserOrderSearchPage() {
  const [words, setWords] = useState('');
  // The words last searched for, kept apart from those being typed, so that the message for no
  // matches names the former.
  const [asked, setAsked] = useState('');
  // The found list belongs to the store and outlives the page, so it is emptied on leaving.
  useEffect(() => () => void UserOrderStore.found.clear(), []);
  // Blank words bring the hint back and send nothing: '  ' becomes '', while ' 123 ' searches for
  // '123'.
  const search = () => {
    setAsked(words.trim());
    if (words.trim()) void UserOrderStore.search(words.trim());
  };
  return (
    <Page title="搜索订单" scrolls={false}>
      <View style={{padding: 12}}>
        <SearchField autoFocus value={words} onChangeText={setWords} placeholder="订单号或名称" onSearch={search} />
      </View>
      {asked ? (
        <PagedRows list={UserOrderStore.found} row={row} empty={`没有找到“${asked}”`} />
      ) : (
        <EmptyState text="输入订单号，或所购内容的几个字" />
      )}
    </Page>
  );
}
