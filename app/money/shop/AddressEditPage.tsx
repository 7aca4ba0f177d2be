/*
 * Lets the user enter, change or delete one delivery address. The form works on its own copy, so
 * the shared address book stays as it is until save or remove is called. Both go through `leave`,
 * which returns to the previous page on success and otherwise keeps the form with what was
 * entered.
 */
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Reachable} from '../../ground/kit/overlays/Reachable.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {addresses} from './addresses.ts';
import {KeptPage} from './KeptPage.tsx';
import {pickPlace} from './pickPlace.ts';
import type {Address} from './records.ts';

/**
 * Eleven digits with no spaces or prefix: a 1, then 3 to 9, then nine more. A number that begins
 * with 12 fails.
 */
const PHONE = /^1[3-9]\d{9}$/;
const BAD_PHONE = '手机号格式有误，请重新输入';

/**
 * Has no addressId, so a new address is passed to save without one.
 */
const blank = {addressUserName: '', addressTel: '', province: '', city: '', area: '', street: ''};

/** A place to send parcels to: a new one, or one that has changed. */
export function AddressEditPage() {
  // Without an id, or with one that the book does not have, the form starts empty.
  const {addressId} = usePageData<'AddressEditPage'>();
  return (
    <KeptPage kept={addresses.kept} title="收货地址" failure="地址没有打开，请检查网络">
      {() => <Form earlier={addresses.all.find(each => each.addressId === addressId)} />}
    </KeptPage>
  );
}

function Form({earlier: given}: {earlier?: Address}) {
  // Once deleted it is gone from the book, and the page still has to leave.
  const [earlier] = useState(given);
  // The default flag stands after the spread and so replaces whatever that brought. A stored false
  // stays false, as ?? gives way to null and undefined alone; a new address starts as the default
  // only when the book is empty.
  const [address, setAddress] = useState(() => ({
    ...(earlier ?? blank),
    addressIsDefault: earlier?.addressIsDefault ?? !addresses.all.length,
  }));
  // Holds back the error until the user leaves the phone field, and hides it again when they
  // return to it. `lacks` is told regardless.
  const [isPhoneLeft, leavePhone] = useState(false);
  // Merges into the address of the current render, so fields that change together belong in one
  // call; a second call from the same render would undo the first.
  const set = (changed: Partial<typeof address>) => setAddress({...address, ...changed});
  const {addressUserName, addressTel, province, city, area, street, addressIsDefault} = address;
  // An empty number is not a bad one; the field has separate words for that.
  const badPhone = addressTel && !PHONE.test(addressTel) ? BAD_PHONE : undefined;
  // The catch also ends the chain for a failed save or removal, so the page stays and no rejection
  // is left unhandled.
  const leave = (done: Promise<void>) => done.then(() => router.goBack()).catch(() => {});
  const remove = async () => {
    const question = {title: '删除这个地址？', action: '删除', danger: true};
    // Asks first, and without consent neither the book nor the page changes.
    if (earlier && (await confirm(question))) await leave(addresses.remove(earlier));
  };
  // Sends the whole copy, including the addressId that an earlier address brought with it.
  const save = () => leave(addresses.save(address));
  // Empty parts are dropped, so a place without an area has no trailing space. Whether a place has
  // been picked is judged by `city` alone.
  const place = [province, city, area].filter(Boolean).join(' ');
  // Deleting is offered for an earlier address only. One that was already the default gets no
  // toggle handler, so it cannot lose that flag here; another has to be made the default instead.
  return (
    <Page
      title={earlier ? '编辑收货地址' : '新的收货地址'}
      footer={
        earlier ? (
          <Buttons>
            <Button kind="plain" onPress={remove}>
              删除
            </Button>
            <Button sends onPress={save}>
              保存并使用
            </Button>
          </Buttons>
        ) : (
          <Button sends onPress={save}>
            保存并使用
          </Button>
        )
      }
    >
      <Card lines>
        <Field
          inline
          label="收货人"
          value={addressUserName}
          onChangeText={text => set({addressUserName: text})}
          placeholder="收货人姓名"
          maxLength={25}
          lacks={!addressUserName.trim() && '请填写收货人姓名'}
        />
        <Field
          inline
          label="联系电话"
          value={addressTel}
          onChangeText={text => set({addressTel: text.replace(/\D/g, '')})}
          placeholder="收货人手机号"
          inputMode="tel"
          maxLength={11}
          error={isPhoneLeft ? badPhone : undefined}
          lacks={addressTel ? badPhone : '请填写联系电话'}
          onFocus={() => leavePhone(false)}
          onBlur={() => leavePhone(true)}
        />
        <Lacking among="lines" words={!city && '请填写收货地址'}>
          <Press aria-label={['收货地址', place].filter(Boolean).join('，')} onPress={() => pickPlace(address, set)}>
            <Reachable reachable={false} style={styles.place}>
              <Field
                inline
                label="收货地址"
                editable={false}
                value={place}
                onChangeText={() => {}}
                placeholder="省市区县、乡镇等"
              />
            </Reachable>
          </Press>
        </Lacking>
        <Field
          inline
          label="详细地址"
          value={street}
          onChangeText={text => set({street: text})}
          placeholder="街道、门牌号等"
          maxLength={100}
          lacks={!street.trim() && '请填写详细的收货地址'}
        />
      </Card>
      <Rows>
        <Row
          title="设置为默认地址"
          on={addressIsDefault}
          onToggle={earlier?.addressIsDefault ? undefined : on => set({addressIsDefault: on})}
        />
      </Rows>
    </Page>
  );
}

// The field itself takes no presses, so that a press anywhere on its line opens the wheel.
const styles = StyleSheet.create({place: {pointerEvents: 'none'}});
