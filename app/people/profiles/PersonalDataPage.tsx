/*
 * Shows the user's own data in rows, each leading to a picker, a text sheet or another page. The
 * upper rows read the login user and redraw through the observer once a change has reached it.
 * Masters get a further group, MasterRows, which loads its data separately and has to ask again
 * after a change. Saving itself is done by the functions of changes.ts.
 */
import {observer} from 'mobx-react-lite';
import {useCallback, useEffect, useState} from 'react';
import {pickDate, USUAL_BIRTH} from '../../charts/inputs/index.ts';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {BottomButtonPicker} from '../../ground/kit/BottomButtonPicker.tsx';
import {BottomInputModal} from '../../ground/kit/BottomInputModal.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {WheelSheet} from '../../ground/kit/WheelSheet.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {maskEmail, maskPhoneNumber} from '../../ground/shell/masks.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {
  AccountType,
  LoginContext,
  resetPassword,
  showBindAccount,
  userZyDataStore,
} from '../../ground/account/index.ts';
import {LogoutButton} from '../settings/index.ts';
import {changeAvatar, changeBiography, changeBirth, changeGender, changeWorkYear, refreshUser} from './changes.ts';

/**
 * Returns a handler instead of opening at once, so it can be given straight to onPress.
 */
const open = (page: string) => () => leadTo(page);
/**
 * The order matters: the stored gender is the place in this list plus 1.
 */
const genders = [{text: '男'}, {text: '女'}];

/** Shows the user as others see them, and how they get into their account. Each change is saved at once. */
export const PersonalDataPage = observer(function PersonalDataPage() {
  const {
    userId,
    avatar = '',
    nickName,
    gender,
    birthday = '',
    biography = '',
    phoneNum,
    email,
  } = LoginContext.getLoginUser();
  // What was stored at login may be out of date, so it is fetched again on mounting. void keeps
  // the promise from being returned to React, which expects a cleanup function or nothing.
  useEffect(() => void refreshUser(), []);
  // A level of null marks somebody who is no master. They get the short biography row here;
  // masters write a longer introduction through MasterRows instead.
  const isMaster = userZyDataStore.getMasterLevel() !== null;
  // A stored 2 becomes place 1, which is 女. A missing gender or 0 becomes -1, which selects
  // nothing in the picker and lets the row read 未填写.
  const chosen = gender ? gender - 1 : -1;
  return (
    <Page title="个人资料" name="个人资料修改首页">
      <Rows>
        <Row
          title="头像"
          value={<Avatar source={{uri: getAvatar(avatar)}} name={nickName} size={50} />}
          onPress={changeAvatar}
        />
        <Row title="昵称" value={nickName} name="value" onPress={open('changeEmailOrNickNamePage')} />
        <Row
          title="性别"
          value={genders[chosen]?.text ?? '未填写'}
          onPress={() =>
            void BottomButtonPicker.show({
              title: '性别',
              data: genders,
              activeIndex: chosen,
              // Picking the first entry, at index 0, saves gender 1. The catch keeps a failed
              // change from becoming an unhandled rejection; the row goes on showing the stored
              // value.
              onPicker: (_, index) => void changeGender(index + 1).catch(() => {}),
            })
          }
        />
        <Row
          title="出生时间"
          value={birthday.slice(0, 16) || '前往补充'}
          onPress={() =>
            void pickDate({
              title: '出生时间',
              value: birthday,
              usual: USUAL_BIRTH,
              isLunar: false,
              onChange: time => void changeBirth(time).catch(() => {}),
            })
          }
        />
        {!isMaster && <Row title="简介" value={biography || '未填写'} onPress={() => writeBiography(biography)} />}
        <Row title="ID" value={String(userId)} />
      </Rows>
      {isMaster && <MasterRows userId={userId} />}
      <Rows>
        <Row
          title="手机号"
          value={maskPhoneNumber(phoneNum) || '未绑定'}
          onPress={() => showBindAccount(AccountType.PHONE)}
        />
        <Row title="邮箱" value={maskEmail(email) || '未绑定'} onPress={() => showBindAccount(AccountType.EMAIL)} />
        <Row title="账号绑定" onPress={open('bindAccountPage')} />
        <Row title="修改密码" onPress={() => resetPassword(phoneNum || email || '', '修改密码')} />
      </Rows>
      <LogoutButton leave={() => router.navigate('排盘')} />
    </Page>
  );
});

/** A refused text stays to be corrected. */
const writeBiography = (text: string) =>
  BottomInputModal.show({
    title: '简介',
    placeholder: '一句话介绍自己，会显示在您的主页',
    defaultText: text,
    inputMultiline: true,
    inputMaxLength: 40,
    showCount: true,
    // A failed save opens the sheet again with the text just written rather than the stored one,
    // and this repeats until it is saved or the user closes it.
    onConfirm: written => void changeBiography(written).catch(() => writeBiography(written)),
  });

const MOST_YEARS = 99;
/**
 * Row 0 reads "1 年" and the last "99 年", so the years are the index plus 1.
 */
const years = Array.from({length: MOST_YEARS}, (_, index) => `${index + 1} 年`);

/** What askers read of a master before they choose one. */
function MasterRows({userId}: {userId: number}) {
  // Undefined until the first answer. Values and dots are held back until then, so that nothing
  // looks unfilled while it is loading.
  const [own, setOwn] = useState<Reply<'privateUser', 'getUserData'>['userData']>();
  // A failed load is swallowed and keeps what was shown before. The callback stays the same for
  // one userId, so the effect below does not ask again on each render.
  const load = useCallback(
    () =>
      ask('privateUser', 'getUserData', {userId}).then(
        ({userData}) => setOwn(userData),
        () => {},
      ),
    [userId],
  );
  useEffect(() => void load(), [load]);
  // The rows lead to pages where these facts are edited, so the same load is used on return to
  // bring in what was saved there.
  useReturn(() => void load());
  // An empty profile falls back to the biography. If both are empty strings the result is '' and
  // the row gets a dot; before loading it is undefined and gets none.
  const introduction = own?.userProfile?.profile || own?.biography;
  // No chosen kinds join to '', which sets the dot in the same way.
  const wanted = own?.userGoodType.map(({name}) => name).join('、');
  // Gives undefined before loading, and 未填写 for an empty text or false once the data is there.
  const told = (text?: string | false) => own && (text || '未填写');
  const chooseYears = () =>
    WheelSheet.show({
      title: '从业年数',
      columns: () => [{label: '从业年数', rows: years}],
      picked: [(own?.workYear ?? 1) - 1],
      // Index 4 stands for "5 年" and saves 5. The data is loaded again after success, because this
      // group does not read the login user.
      onPicker: ([index]) =>
        void changeWorkYear(index + 1).then(load, () => {
          // They have read why.
        }),
    });
  return (
    <Rows>
      <Row title="大师简介" dot={introduction === ''} value={told(introduction)} onPress={open('personProfilePage')} />
      <Row title="欢迎来问" dot={wanted === ''} value={told(wanted)} onPress={open('masterGoodTypePage')} />
      <Row title="从业年数" value={told(!!own?.workYear && `${own.workYear} 年`)} onPress={chooseYears} />
      <Row title="各类准确率" onPress={open('typeAccRatePage')} />
    </Rows>
  );
}
