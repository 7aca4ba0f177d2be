/*
 * A form for a master's introduction, years of work and preferred kinds of question. The page
 * loads the user's data and mounts Form with it; Form keeps its own copies while they are edited.
 * Saving sends two requests in turn, tells the rest of the app through a userDataUpdated event and
 * goes back.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {typeData} from '../../charts/paipan/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';

/**
 * Kinds whose value is 0 or less are not offered. The chips work with places in this filtered
 * list, whereas the service works with values, so saving has to translate through the same list.
 */
const types = typeData.filter(({value}) => value > 0);
const LEAST = 10;
const MOST_TYPES = 6;

/** What a master says of themselves, and what they want to be asked about. */
export const PersonProfilePage = observer(function PersonProfilePage() {
  // The key mounts the page anew when the login changes, so that the form does not keep the texts
  // of the former user.
  const userId = currentLogin.userId() ?? 0;
  return (
    <LoadedPage title="大师资料" key={userId} load={() => ask('privateUser', 'getUserData', {userId})}>
      {({userData}) => <Form user={userData} />}
    </LoadedPage>
  );
});

function Form({user}: {user: Reply<'privateUser', 'getUserData'>['userData']}) {
  // A stored profile wins even when it is empty; the biography fills in when there is none. As
  // initial state, this is not read again if user changes later.
  const [profile, setProfile] = useState(user.userProfile?.profile ?? user.biography);
  // A year count of 0 or none leaves the field empty, so that its placeholder shows. Saving turns
  // an empty field back into 0.
  const [years, setYears] = useState(user.workYear ? String(user.workYear) : '');
  const [chosen, setChosen] = useState(() =>
    user.userGoodType.map(({id}) => types.findIndex(({value}) => value === id)),
  );
  // A second tap takes a kind away, which works at the limit too. With six chosen, a seventh
  // leaves the choice as it is and brings a message.
  const choose = (index: number) => {
    if (chosen.includes(index)) setChosen(chosen.filter(other => other !== index));
    else if (chosen.length < MOST_TYPES) setChosen([...chosen, index]);
    else Toast.show(`最多选 ${MOST_TYPES} 类`);
  };
  // The requests run one after the other. If the second fails, the introduction and years are
  // already stored, but no event is sent and the page stays open, so saving again sends both.
  const save = async () => {
    await ask('masterProfile', 'saveProfile', {profile, workYear: Number(years) || 0}, {busy: true});
    const wanted = chosen.map(index => types[index].value);
    const {userGoodType, userProfile} = await ask('masterProfile', 'saveGoodTypes', {types: wanted}, {busy: true});
    // The kinds come from the service's answer, the introduction from the field. This goes out
    // before leaving, so listeners have the new values by then.
    ListenerManager.sendListener(ListenerManager.NAME.userDataUpdated, {userType: userGoodType, profile});
    // Status 1 means that the text still waits for approval, so the message does not claim that
    // others can see it yet.
    Toast.show(userProfile?.examineStatus === 1 ? '已提交，审核通过后大家就能看到' : '已保存');
    router.goBack();
  };
  // The introduction is measured without spaces at its ends, so ten blanks count as 0 and do not
  // meet the least length.
  return (
    <Page
      title="大师资料"
      footer={
        <Button sends onPress={save}>
          保存
        </Button>
      }
    >
      <Card>
        <Field
          label="简介"
          placeholder="学了多少年、怎么断卦、希望求测人怎么问，至少 10 个字"
          multiline
          counts
          maxLength={500}
          value={profile}
          onChangeText={setProfile}
          lacks={profile.trim().length < LEAST && `简介至少 ${LEAST} 字`}
        />
      </Card>
      <Card lines>
        <Field
          inline
          label="从业年数"
          placeholder="选填"
          keyboardType="number-pad"
          maxLength={2}
          value={years}
          onChangeText={text => setYears(text.replace(/\D/g, ''))}
        />
      </Card>
      <Card title={`希望大家来问的类别（最多 ${MOST_TYPES} 类）`}>
        <Chips names={types.map(({name}) => name)} chosen={chosen} onChoose={choose} />
      </Card>
    </Page>
  );
}
