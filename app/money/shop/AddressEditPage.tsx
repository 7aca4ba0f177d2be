import {useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {pickRegion} from '../../ground/kit/RegionSheet.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {ask} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {SHOP_CHANGED} from './records.ts';

const PHONE = /^1[3-9]\d{9}$/;

/** A new place to send parcels to. */
export function AddressEditPage() {
  const [address, setAddress] = useState({addressUserName: '', addressTel: '', province: '', city: '', street: ''});
  const [isDefault, setDefault] = useState(true);
  const set = (changed: Partial<typeof address>) => setAddress({...address, ...changed});
  const {addressUserName, addressTel, province, city, street} = address;
  const isWhole = addressUserName.trim() && PHONE.test(addressTel) && city && street.trim();
  const save = async () => {
    const asked = {...address, addressIsDefault: isDefault};
    if (!(await ask('v2address', 'update', asked, {busy: true}).catch(() => undefined))) return;
    emitter.emit(SHOP_CHANGED);
    router.goBack();
  };
  return (
    <Page
      title="收货地址"
      footer={
        <Button disabled={!isWhole} onPress={save}>
          保存
        </Button>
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
          error={addressTel.length === 11 && !PHONE.test(addressTel) ? '请输入正确的手机号' : undefined}
        />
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
        <Row title="地区" value={city ? `${province} ${city}` : '请选择'} onPress={() => pickRegion(address, set)} />
        <Row title="设为默认地址" on={isDefault} onToggle={setDefault} />
      </Rows>
    </Page>
  );
}
