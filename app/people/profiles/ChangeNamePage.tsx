/*
 * Lets the user choose another nickname and saves it, for nothing while free changes are left and
 * for coins after that. The text is limited while it is typed and checked again on saving. The
 * free change is tried first; if the service answers that none is left, pay asks for consent and
 * coins and sends the name by the paid way. Both ways end in a result code that save reads.
 */
import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {enoughCoins, LoginContext} from '../../ground/account/index.ts';
import {refreshUser} from './changes.ts';
import {checkNickName, NAME_FAULTS, NAME_RULE, SAME_NAME} from './checks.ts';

type Allowance = Reply<'personalData', 'getNickNameEditNum'>;

/**
 * Result codes of the service: this one means the name was changed, the next that no free change
 * is left. Others are looked up in NAME_FAULTS.
 */
const CHANGED = 1;
const NONE_LEFT = -11;
/** A Chinese character counts 2 here. */
const MOST_TYPED = 12;
/**
 * Spreading goes by code points, so a rare character stored as two units still counts once. For
 * example, 李ab has a width of 2 + 1 + 1 = 4.
 */
const widthOf = (text: string) => [...text].reduce((sum, sign) => sum + (/\p{Script=Han}/u.test(sign) ? 2 : 1), 0);
/** Letters at the end may be the pinyin of the next character, which the keyboard is still holding. */
const settled = (text: string) => text.replace(/[a-z'\s]+$/i, '');

/** Another name: a few times a year for nothing, then for coins. */
export function ChangeNamePage() {
  const {nickName: present} = LoginContext.getLoginUser();
  const [name, setName] = useState(present);
  const [fault, setFault] = useState<string>();
  const [allowance, setAllowance] = useState<Allowance>();
  useEffect(() => {
    // The allowance feeds the note below the field. If it cannot be loaded the note is left out
    // and saving still works.
    ask('personalData', 'getNickNameEditNum').then(setAllowance, () => {});
  }, []);

  const write = (text: string) => {
    // Six Chinese characters have a width of 12 and are full. Typing "wo" after them passes, since
    // settled cuts it off and 12 remains; once it turns into a seventh character the width is 14
    // and the change is refused. Names of Latin letters alone settle to nothing, so for them the
    // field's maxLength sets the limit.
    if (widthOf(settled(text)) > MOST_TYPED) return;
    setName(text);
    setFault(undefined);
  };
  // Gives the result code of the paid change, or undefined when the user declines or the coins do
  // not suffice. The price comes from the allowance already loaded, or is asked for now if that
  // failed.
  const pay = async () => {
    const {price} = allowance ?? (await ask('personalData', 'getNickNameEditNum', {}, {busy: true}));
    const question = {
      title: '付费改名？',
      content: `今年的免费次数用完了，这次需要 ${price} 易币。`,
      action: '支付并修改',
    };
    if (!(await confirm(question))) return undefined;
    // enoughCoins gets ten times the price shown to the user: a price of 6 is checked as 60.
    if (!(await enoughCoins(price * 10))) return undefined;
    return (await ask('privateUser', 'payToUpdateNickname', {newNickname: name}, {busy: true})).result;
  };
  const save = async () => {
    if (!checkNickName(name)) return setFault(NAME_RULE);
    // The service knows best how many are left: this page may have been open for long.
    const asked = await ask(
      'personalData',
      'updateUserInfo',
      {fieldName: 'nick_Name', modifyValue: name},
      {busy: true},
    );
    const result = asked.result === NONE_LEFT ? await pay() : asked.result;
    // The user stepped back from paying, so the page stays open with the typed name and shows no
    // fault.
    if (result === undefined) return;
    // A code without words of its own falls back to the general rule.
    if (result !== CHANGED) return setFault(NAME_FAULTS[result] ?? NAME_RULE);
    // The login user is refreshed before going back, so that the page underneath can show the new
    // name.
    await refreshUser();
    Toast.show('昵称已改好');
    router.goBack();
  };

  return (
    <Page
      title="修改昵称"
      name="个人资料修改:昵称"
      footer={
        <Button sends onPress={save}>
          保存
        </Button>
      }
    >
      <Card>
        <Field
          autoFocus
          label="昵称"
          placeholder="给自己起个名字"
          maxLength={12}
          clearable="always"
          value={name}
          onChangeText={write}
          error={fault}
          lacks={name === present && SAME_NAME}
        />
        <AdaptorText style={styles.note}>{NAME_RULE}</AdaptorText>
        {allowance && <AdaptorText style={styles.note}>{wordsOf(allowance)}</AdaptorText>}
      </Card>
    </Page>
  );
}

const SVIP = 1;

/**
 * Members get the yearly figures from vip, everybody else from nameEditNum. With 2 left the text
 * says how many are free and what comes after; with 0 it gives just the price.
 */
function wordsOf({nameEditNum, price, vip}: Allowance) {
  if (vip) {
    const {type: kind, totalNickNameUpdateNum, updateNameSurplus} = vip;
    const name = kind === SVIP ? 'SVIP' : 'VIP';
    return updateNameSurplus > 0
      ? `${name} 每年可免费改名 ${totalNickNameUpdateNum} 次，今年还剩 ${updateNameSurplus} 次`
      : `${name} 每年可免费改名 ${totalNickNameUpdateNum} 次，今年已用完，之后每次 ${price} 易币`;
  }
  return nameEditNum > 0
    ? `今年还可以免费修改 ${nameEditNum} 次，之后每次 ${price} 易币`
    : `今年的免费次数已用完，每次修改需要 ${price} 易币`;
}

const styles = StyleSheet.create({
  note: {marginTop: 12, fontSize: type.side, lineHeight: 20, color: colours.soft},
});
