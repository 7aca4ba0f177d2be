import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {addresses} from './addresses.ts';
import {KeptPage} from './KeptPage.tsx';
import {pickPlace} from './pickPlace.ts';
import type {Address} from './records.ts';

const PHONE = /^1[3-9]\d{9}$/;
const blank = {addressUserName: '', addressTel: '', province: '', city: '', area: '', street: ''};

/** A place to send parcels to: a new one, or one that has changed. */
export function AddressEditPage() {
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
  const [address, setAddress] = useState(() => ({
    ...(earlier ?? blank),
    addressIsDefault: earlier?.addressIsDefault ?? !addresses.all.length,
  }));
  const set = (changed: Partial<typeof address>) => setAddress({...address, ...changed});
  const {addressUserName, addressTel, province, city, area, street, addressIsDefault} = address;
  const isWhole = addressUserName.trim() && PHONE.test(addressTel) && city && street.trim();
  const leave = (done: Promise<void>) => done.then(() => router.goBack()).catch(() => {});
  const remove = async () => {
    const question = {title: '删除这个地址？', action: '删除', danger: true};
    if (earlier && (await confirm(question))) await leave(addresses.remove(earlier));
  };
  const save = (
    <Button disabled={!isWhole} onPress={() => leave(addresses.save(address))}>
      保存
    </Button>
  );
  return (
    <Page
      title={earlier ? '编辑收货地址' : '新的收货地址'}
      footer={
        earlier ? (
          <Buttons>
            <Button kind="plain" onPress={remove}>
              删除
            </Button>
            {save}
          </Buttons>
        ) : (
          save
        )
      }
    >
      <Card>
        <Field
          inline
          label="收货人"
          value={addressUserName}
          onChangeText={text => set({addressUserName: text})}
          placeholder="姓名"
          maxLength={25}
        />
        <Field
          inline
          label="手机号"
          value={addressTel}
          onChangeText={text => set({addressTel: text.replace(/\D/g, '')})}
          placeholder="11 位手机号"
          inputMode="tel"
          maxLength={11}
          error={addressTel.length === 11 && !PHONE.test(addressTel) ? '手机号格式有误，请重新输入' : undefined}
        />
        <Press aria-label="地区" onPress={() => pickPlace(address, set)}>
          <View aria-hidden style={styles.place}>
            <Field
              inline
              label="地区"
              editable={false}
              value={[province, city, area].filter(Boolean).join(' ')}
              onChangeText={() => {}}
              placeholder="省、市、区县"
            />
          </View>
        </Press>
        <Field
          inline
          label="详细地址"
          value={street}
          onChangeText={text => set({street: text})}
          placeholder="街道、小区、门牌号"
          maxLength={100}
        />
      </Card>
      <Rows>
        <Row
          title="设为默认地址"
          on={addressIsDefault}
          onToggle={earlier?.addressIsDefault ? undefined : on => set({addressIsDefault: on})}
        />
      </Rows>
    </Page>
  );
}

// A press anywhere on the line opens the wheel.
const styles = StyleSheet.create({place: {pointerEvents: 'none'}});
