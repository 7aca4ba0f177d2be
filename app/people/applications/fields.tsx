/*
 * Rows that application forms share for phone, years and region. The phone row reads the logged
 * user itself and changes nothing in the form, while the other two are controlled: they show
 * `value` and hand a new text to `onChange`.
 */
import {observer} from 'mobx-react-lite';
import {AccountType, bindAccount, LoginContext} from '../../ground/account/index.ts';
import {pickOption} from '../../ground/kit/pickOption.ts';
import {pickRegion} from '../../ground/kit/RegionSheet.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {maskPhoneNumber} from '../../ground/shell/masks.ts';
import {leadTo} from '../../ground/shell/powers.ts';

/** Who is asked for it binds it to their account. */
export const PhoneRow = observer(function PhoneRow() {
  const {phoneNum} = LoginContext.getLoginUser();
  return (
    <Row
      title="手机号"
      value={maskPhoneNumber(phoneNum) || '去绑定'}
      onPress={
        phoneNum
          ? () => leadTo('changePhoneNumberPage')
          : () => bindAccount({principalTypes: [AccountType.PHONE], bindAccountLevel: 'default'})
      }
    />
  );
});

const jobAges = ['0-1年', '1-3年', '3-6年', '6年以上'];

type Choice = {title: string; value: string; onChange(value: string): void};

/** How long somebody has lived with the craft. */
export const YearsRow = ({title, value, onChange}: Choice) => (
  <Row title={title} value={value || '请选择'} onPress={() => pickOption({title, data: jobAges, value, onChange})} />
);

/** A province and one of its cities, in one text with `between` them. */
export const RegionRow = ({title, value, onChange, between}: Choice & {between: string}) => {
  // With a space between them, '浙江 杭州' gives 浙江 and 杭州. Joining the rest again keeps a city whole
  // if it contains the separator, and an empty text gives an empty province and city to the
  // picker.
  const [province, ...rest] = value.split(between);
  const city = rest.join(between);
  return (
    <Row
      title={title}
      value={value ? `${province} ${city}` : '请选择'}
      onPress={() =>
        pickRegion({province, city}, region => onChange(`${region.province}${between}${region.city}`), true)
      }
    />
  );
};
