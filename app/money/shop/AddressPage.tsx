/*
 * Lists the saved addresses, either to manage them or to pick one, depending on the page's `picks`
 * parameter. Both uses draw on the shared `addresses` store, so what the edit form saves there is
 * what this list reads. Picking records the choice in the store and goes back; no value is handed
 * to the previous page directly.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {CheckMark} from '../../ground/kit/CheckMark.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {addresses} from './addresses.ts';
import {KeptPage} from './KeptPage.tsx';
import {type Address, placeOf} from './records.ts';

/**
 * Without an id the form opens empty, for a new address.
 */
const edit = (addressId?: number) => void gotoCheck('AddressEditPage', undefined, {addressId});

/**
 * Unlike the removal in the edit form this does not leave the page. A failure is swallowed here,
 * so the row's handler can drop the promise.
 */
async function remove(address: Address) {
  // Names the place, because the question covers a list in which several addresses may look alike.
  const question = {title: '删除这个地址？', content: placeOf(address), action: '删除', danger: true};
  if (await confirm(question)) await addresses.remove(address).catch(() => {});
}

/** The addresses to which the user has parcels sent. For an order one of them is chosen here. */
export const AddressPage = observer(function AddressPage() {
  // Opened without the parameter, the page manages addresses and picks none.
  const {picks = false} = usePageData<'AddressPage'>();
  return (
    <KeptPage kept={addresses.kept} title="收货地址" failure="地址没有打开，请检查网络">
      {() => <Addresses picks={picks} />}
    </KeptPage>
  );
});

/**
 * An observer of its own: it reads the store in its own render, which the tracking of AddressPage
 * does not cover.
 */
const Addresses = observer(function Addresses({picks}: {picks: boolean}) {
  // `chosen` is compared with the entries by identity, so it has to be the same object as the one
  // in `all`; an equal copy would leave every row unmarked.
  const {all, chosen} = addresses;
  // The choice is recorded before going back, so the page underneath finds it when it shows again.
  const pick = (address: Address) => {
    addresses.choose(address);
    router.goBack();
  };
  // While picking, a press on the row chooses it and the row acts as a radio button; otherwise it
  // opens the form. The edit word at the end opens the form in both cases, so an address can be
  // corrected in the middle of an order. With no addresses the footer button remains as the way to
  // add one.
  return (
    <Page title={picks ? '选择收货地址' : '收货地址'} footer={<Button onPress={() => edit()}>添加新地址</Button>}>
      {all.length ? (
        <Rows>
          {all.map(address => (
            <SwipeRow
              key={address.addressId}
              acts={[{text: '删除', danger: true, onPress: () => void remove(address)}]}
            >
              <View style={styles.row}>
                <Press
                  style={styles.address}
                  onPress={() => (picks ? pick(address) : edit(address.addressId))}
                  role={picks ? 'radio' : 'button'}
                  aria-checked={picks ? address === chosen : undefined}
                >
                  {picks && <CheckMark checked={address === chosen} />}
                  <View style={styles.texts}>
                    <AdaptorText asWritten style={styles.name}>
                      {address.addressUserName}　{address.addressTel}
                    </AdaptorText>
                    <AdaptorText style={styles.place}>
                      {address.addressIsDefault && (
                        <AdaptorText style={{color: colours.accentStrong}}>默认　</AdaptorText>
                      )}
                      {placeOf(address)}
                    </AdaptorText>
                  </View>
                </Press>
                <Press style={styles.edit} onPress={() => edit(address.addressId)}>
                  <AdaptorText style={[styles.word, {color: colours.accentStrong}]}>编辑</AdaptorText>
                </Press>
              </View>
            </SwipeRow>
          ))}
        </Rows>
      ) : (
        <EmptyState text="还没有收货地址" />
      )}
    </Page>
  );
});

/**
 * The address takes the free width, which keeps the edit word at the right edge however long the
 * place is.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', paddingLeft: space.padding},
  address: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, justifyContent: 'flex-start'},
  texts: {flex: 1, gap: 4, paddingVertical: 14},
  name: {fontSize: type.body, fontWeight: '500', color: colours.ink},
  place: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  edit: {paddingHorizontal: space.padding},
  word: {fontSize: type.text},
});
