/*
 * Lets a user apply to join a board. The board is loaded first, and the form mounts once its id
 * and name are known. At each rendering missingOf names at most one answer that is lacking, and
 * the words for it from `faults` go to that input. Sending packs the answers into one text, has
 * the board's page load again and goes back.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {RadioSexButton} from '../../charts/inputs/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {BOARD_CHANGED} from './records.ts';

/**
 * Used for the test and for the words of the fault, so both change together.
 */
const LEAST_DIGITS = 11;
/**
 * Drops everything but the digits 0 to 9, also from pasted text: '12-3 a4' becomes '1234'.
 */
const digitsOf = (text: string) => text.replace(/\D/g, '');

/**
 * `as const` keeps the names literal, so that they can index `form` and `faults`. The form tests
 * whether `isNumber` is there at all, not its value: a row with `isNumber: false` would still be
 * treated as a number.
 */
const fields = [
  {name: 'realName', label: '姓名', placeholder: '真实姓名', maxLength: 15},
  {name: 'weChat', label: '微信号', placeholder: '审核时联系您', maxLength: 15},
  {name: 'phone', label: '电话', placeholder: '手机号', maxLength: 15, isNumber: true},
  {name: 'adept', label: '擅长', placeholder: '如 六爻、择日', maxLength: 15},
  {name: 'workYear', label: '从业年数', placeholder: '几年', maxLength: 10, isNumber: true},
] as const;

/**
 * The order of these keys is the order in which missingOf looks for gaps.
 */
const faults = {
  realName: '请填写姓名',
  sex: '请选择性别',
  weChat: '请填写微信号',
  phone: `电话至少 ${LEAST_DIGITS} 位数字`,
  adept: '请填写擅长',
  workYear: '请填写从业年数',
};
/**
 * The sex is a number with its own state, and so no key of the text answers.
 */
type Answer = Exclude<keyof typeof faults, 'sex'>;

/** The first answer that the board can't do without. */
function missingOf(form: Record<Answer, string>, sex: number) {
  // These two have tests of their own; the others fall through `??` to the trimmed text. `||`
  // would break this: a phone of 5 digits gives false here, and would then pass because its text
  // isn't empty.
  const isGiven = {sex: sex > 0, phone: form.phone.length >= LEAST_DIGITS} as Partial<Record<string, boolean>>;
  // With nothing filled in this finds 'realName'; once there is a name and `sex` is still 0,
  // 'sex'. A name of blanks counts as lacking. When nothing is lacking the result is undefined.
  return (Object.keys(faults) as (keyof typeof faults)[]).find(
    name => !(isGiven[name] ?? form[name as Answer].trim() !== ''),
  );
}

/** Asks to be let into a board. Only those read it who decide. */
export function BoardApplyPage() {
  // Number() lets the id come as text too. It serves for loading alone: the form gets id and name
  // from the reply.
  const {gid} = usePageData<'bbsApplyPage'>();
  const load = async () => (await ask('easyBbsAction', 'getBbsData', {bbsGid: Number(gid)})).bbsData;
  return (
    <LoadedPage load={load} title="加入圈子">
      {({gid, bbsName}) => <Application gid={gid} name={bbsName} />}
    </LoadedPage>
  );
}

/**
 * Holds the text answers in one object, which each change replaces with a copy. The phone begins
 * with the number of the logged-in user, read when the form mounts, or empty where there is none.
 */
const Application = observer(function Application({gid, name}: {gid: number; name: string}) {
  const [sex, setSex] = useState(0);
  const [extraDesc, describe] = useState('');
  const [form, setForm] = useState({
    realName: '',
    weChat: '',
    phone: LoginContext.getLoginUser().phoneNum ?? '',
    adept: '',
    workYear: '',
  });
  /** One at a time, in the order in which they are asked for. */
  const missing = missingOf(form, sex);

  // What follows the request happens only if it succeeds. After a failure the page stays with all
  // its answers, and the button's catch ends the rejection. BOARD_CHANGED makes an open board page
  // load anew, so that it can show the new state.
  const apply = async () => {
    // `extraDesc` may be empty: missingOf doesn't ask for it.
    const reason = JSON.stringify({...form, sex, extraDesc});
    const {succText} = await ask('user', 'newApplyUser', {gid, reason}, {busy: true});
    emitter.emit(BOARD_CHANGED);
    router.goBack();
    Toast.show(succText);
  };
  return (
    <Page
      title={`加入${name}`}
      footer={
        <Button sends onPress={() => apply().catch(() => {})}>
          提交申请
        </Button>
      }
    >
      <Card>
        {fields.map(({name: key, ...field}) => (
          <Field
            key={key}
            inline
            {...field}
            value={form[key]}
            inputMode={'isNumber' in field ? 'numeric' : 'text'}
            lacks={missing === key && faults[key]}
            onChangeText={text => setForm({...form, [key]: 'isNumber' in field ? digitsOf(text) : text})}
          />
        ))}
        <Lacking words={missing === 'sex' && faults.sex}>
          <View style={styles.sex}>
            <AdaptorText style={styles.label}>性别</AdaptorText>
            <RadioSexButton value={sex} onChange={setSex} />
          </View>
        </Lacking>
        <Field
          multiline
          label="还想说的"
          placeholder="师承、做过的事，都可以"
          maxLength={200}
          counts
          value={extraDesc}
          onChangeText={describe}
        />
      </Card>
    </Page>
  );
});

const styles = StyleSheet.create({
  sex: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginVertical: 12},
  label: {fontSize: type.text, fontWeight: '500', color: colours.ink},
});
