import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Field} from '../../ground/kit/Field.tsx';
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

const PHONE = /^1[3-9]\d{9}$/;
type Written = Omit<Address, 'addressId'>;
type Fault = [field: keyof Written, text: string];

const badPhone: Fault = ['addressTel', '手机号格式有误，请重新输入'];

/** The first missing thing, as the service would say it, with its field. */
function faultOf({addressUserName, addressTel, city, street}: Written): Fault | undefined {
  if (!addressUserName.trim()) return ['addressUserName', '请填写收货人姓名'];
  if (!addressTel) return ['addressTel', '请填写联系电话'];
  if (!city) return ['city', '请填写收货地址'];
  if (!street.trim()) return ['street', '请填写详细的收货地址'];
  if (!PHONE.test(addressTel)) return badPhone;
}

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
  const [fault, setFault] = useState<Fault>();
  const set = (changed: Partial<typeof address>) => {
    setAddress({...address, ...changed});
    setFault(undefined);
  };
  const {addressUserName, addressTel, province, city, area, street, addressIsDefault} = address;
  const errorOf = (field: keyof Written) => (fault?.[0] === field ? fault[1] : undefined);
  const leave = (done: Promise<void>) => done.then(() => router.goBack()).catch(() => {});
  const remove = async () => {
    const question = {title: '删除这个地址？', action: '删除', danger: true};
    if (earlier && (await confirm(question))) await leave(addresses.remove(earlier));
  };
  const save = () => {
    const found = faultOf(address);
    setFault(found);
    return found ? undefined : leave(addresses.save(address));
  };
  const place = [province, city, area].filter(Boolean).join(' ');
  return (
    <Page
      title={earlier ? '编辑收货地址' : '新的收货地址'}
      footer={
        earlier ? (
          <Buttons>
            <Button kind="plain" onPress={remove}>
              删除
            </Button>
            <Button onPress={save}>保存并使用</Button>
          </Buttons>
        ) : (
          <Button onPress={save}>保存并使用</Button>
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
          error={errorOf('addressUserName')}
        />
        <Field
          inline
          label="联系电话"
          value={addressTel}
          onChangeText={text => set({addressTel: text.replace(/\D/g, '')})}
          placeholder="收货人手机号"
          inputMode="tel"
          maxLength={11}
          error={errorOf('addressTel')}
          onBlur={() => addressTel && !PHONE.test(addressTel) && setFault(badPhone)}
        />
        <Press
          aria-label={['收货地址', place, errorOf('city')].filter(Boolean).join('，')}
          onPress={() => pickPlace(address, set)}
        >
          <Reachable reachable={false} style={styles.place}>
            <Field
              inline
              label="收货地址"
              editable={false}
              value={place}
              onChangeText={() => {}}
              placeholder="省市区县、乡镇等"
              error={errorOf('city')}
            />
          </Reachable>
        </Press>
        <Field
          inline
          label="详细地址"
          value={street}
          onChangeText={text => set({street: text})}
          placeholder="街道、门牌号等"
          maxLength={100}
          error={errorOf('street')}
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

// A press anywhere on the line opens the wheel.
const styles = StyleSheet.create({place: {pointerEvents: 'none'}});
