/*
 * Lets the user change their picture, name, gender and birth on one form. The fields start from
 * the logged-in user and live in local state until save sends them together; the picture goes its
 * own way through changeAvatar, at once and without the save button. A caller can pass needsAll to
 * have gender and birth asked for, and changeValue to learn that something was saved.
 */
import Camera from 'lucide-react-native/icons/camera';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {DatePicker, RadioSexButton, USUAL_BIRTH} from '../../charts/inputs/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {LoginContext, loginManager} from '../../ground/account/index.ts';
import {changeAvatar} from './changes.ts';
import {checkNickName, NAME_RULE} from './checks.ts';

/** The user's picture, name, gender and birth. It opens for a change, or for features that can't do without them. */
export const UserInfoCompletionPage = observer(function UserInfoCompletionPage() {
  // The page may be opened without any data, hence the empty object: nothing is then demanded and
  // nobody is told.
  const {changeValue, needsAll} = usePageData<'userInfoCompletion'>() ?? {};
  const user = LoginContext.getLoginUser();
  const [nickName, setNickName] = useState(user.nickName);
  // 0 stands for no choice yet, which is what the test of !gender below relies on.
  const [gender, setGender] = useState(Number(user.gender ?? 0));
  const [birthTime, setBirthTime] = useState(user.birthday ?? '');
  const [isLunar, setIsLunar] = useState(false);
  // The present name passes even if it breaks the rule. Somebody with a name of one character, too
  // light for checkNickName, can thus still save their gender or birth.
  const isNameFine = nickName === user.nickName || checkNickName(nickName);

  // The order matters. If the first request fails, save ends there: no toast, no way back, and
  // what was typed stays on the page.
  const save = async () => {
    await ask('personalData', 'saveUserInfo', {nickName, gender, birthTime, isLunar, gid: 6}, {busy: true});
    // It is saved, whatever comes of asking for it again.
    await loginManager.manualUpdateUser().catch(() => {});
    // Told before goBack, since checkUserInfo looks at its flag as soon as the page has been left;
    // told later, it would not run the waiting feature.
    changeValue?.();
    Toast.show('已保存');
    router.goBack();
  };
  return (
    <Page
      title="个人资料"
      footer={
        <Button sends onPress={save}>
          保存
        </Button>
      }
    >
      <Card style={styles.head}>
        <Avatar source={{uri: getAvatar(user.avatar ?? '')}} name={user.nickName} size={72} />
        <Button small kind="soft" icon={Camera} onPress={changeAvatar}>
          换头像
        </Button>
      </Card>
      <Card>
        <Field
          label="昵称"
          maxLength={12}
          value={nickName}
          onChangeText={setNickName}
          error={isNameFine ? undefined : NAME_RULE}
          lacks={!isNameFine && NAME_RULE}
        />
        <AdaptorText style={styles.label}>性别</AdaptorText>
        <Lacking words={needsAll && !gender && '请选择性别'} style={styles.gender}>
          <RadioSexButton value={gender} onChange={setGender} />
        </Lacking>
        <AdaptorText style={styles.label}>出生时间</AdaptorText>
        <Lacking words={needsAll && !birthTime && '请先填写出生时间'} style={styles.birth}>
          <DatePicker
            title="出生时间"
            placeholder="请选择"
            hasArrow
            value={birthTime}
            usual={USUAL_BIRTH}
            isLunar={isLunar}
            onChange={(time, lunar) => {
              // The time and its calendar are set together, because the same numbers mean another
              // day in the lunar calendar.
              setBirthTime(time);
              setIsLunar(lunar);
            }}
          />
        </Lacking>
        <AdaptorText style={styles.note}>出生时间只用来排您自己的盘，不会给别人看。</AdaptorText>
      </Card>
    </Page>
  );
});

const styles = StyleSheet.create({
  head: {alignItems: 'center', gap: 12},
  label: {marginTop: 18, marginBottom: 8, fontSize: type.side, color: colours.soft},
  gender: {alignSelf: 'flex-start'},
  birth: {minHeight: 44},
  note: {marginTop: 8, fontSize: type.side, lineHeight: 19, color: colours.faint},
});
