/*
 * Shows one person's page, the user's own or somebody else's, with the answers they have given
 * listed below the head. UserDataPage turns the page's data into a numeric id and mounts Person
 * under it; Person keeps one UserPageStore, loads the user through it and hands its replies to
 * PagedRows. The flags isOwn and isMaster then decide the title, the corner button, the footer and
 * the recommended goods. Events on the emitter load the user again while the page is open.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Menu} from '../../ground/kit/Menu.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {FailedState} from '../../ground/kit/States.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck, gotoNamed} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {pointUser} from '../../community/consultations/index.ts';
import {RecommendedGoods} from '../../money/shop/index.ts';
import {userZyDataStore} from '../account/index.ts';
import {BlackList} from '../relations/index.ts';
import {ReplyRow} from './ReplyRow.tsx';
import {GoodAt, Thanked, UserHead} from './UserHead.tsx';
import {type UserData, type UserReply, UserPageStore} from './UserPageStore.ts';

/**
 * Kept outside the component so that PagedRows gets the same function at each render.
 */
const draw = (reply: UserReply) => <ReplyRow reply={reply} />;

/** Somebody's page. A master's also says what they are good at, and how to ask them. */
export function UserDataPage() {
  // Text such as '42' becomes 42 here; isOwn compares with === and would be false for the text.
  const userId = Number(usePageData<'UserDataPage'>().userId);
  // A link may put another person in the place of the one who is shown.
  return <Person key={userId} userId={userId} />;
}

const Person = observer(function Person({userId}: {userId: number}) {
  // The initialiser runs at the first render only, so the store outlives redraws. A new userId
  // alone would leave the old store in place, which is why Person needs its key.
  const [page] = useState(() => new UserPageStore(userId));
  useEffect(() => {
    void page.load();
    // Their fans are counted anew after a follow, wherever it was pressed.
    const events = [ListenerManager.NAME.attention, ListenerManager.NAME.userDataUpdated];
    // Only the person is loaded, not page.refresh(), so the answers already listed stay as they
    // are.
    const listeners = events.map(name => emitter.addListener(name, () => void page.load()));
    // Without this, a page that has been left would go on loading at each event.
    return () => listeners.forEach(listener => listener.remove());
  }, [page]);

  const {user, failure, isMaster} = page;
  const isOwn = userId === currentLogin.userId();
  // The user's own page comes before the master's. Until the user is loaded isMaster is false, so
  // another master's page opens as 个人主页 and then turns to 大师主页.
  const title = isOwn ? '我的主页' : isMaster ? '大师主页' : '个人主页';
  // A failure is shown only while there is nobody to show; after a failed reload the person stays
  // on the page.
  if (!user) {
    return (
      <Page title={title}>
        {failure ? <FailedState text={failure} onPress={() => page.load()} /> : <WaitingRows count={4} />}
      </Page>
    );
  }
  // Own page: a master gets the edit button, others an empty corner, and there is no footer.
  // Somebody else's page: the menu, and for a master the button to ask them.
  return (
    <Page
      title={title}
      name={isMaster ? '大师个人主页' : '用户资料'}
      scrolls={false}
      right={isOwn ? isMaster && <EditButton user={user} /> : <More user={user} />}
      footer={!isOwn && isMaster && <Button onPress={() => pointUser(masterOf(user))}>请 TA 解读</Button>}
    >
      <PagedRows
        card
        list={page.replies}
        row={draw}
        onRefresh={() => page.refresh()}
        waiting={<WaitingRows count={3} />}
        empty={<AdaptorText style={styles.none}>还没有可以看的解读</AdaptorText>}
        ListHeaderComponent={
          <>
            <UserHead user={user} isOwn={isOwn} />
            <GoodAt user={user} isOwn={isOwn} />
            <Thanked user={user} />
            {isMaster && <RecommendedGoods userId={userId} isOwn={isOwn} />}
            <Rows>
              <Row
                title={isOwn ? '我的主题' : 'TA 的主题'}
                note="在易圈里写的"
                onPress={() => void gotoNamed('myTopic', {userId})}
              />
            </Rows>
            <AdaptorText role="heading" style={styles.heading}>
              解读
            </AdaptorText>
          </>
        }
      />
    </Page>
  );
});

/**
 * Renames the fields to those handed to pointUser; the note is undefined for somebody without a
 * master level.
 */
const masterOf = ({id, name, avatar, userLevel}: UserData) => ({
  id,
  name,
  headPhotoSource: avatar,
  note: userLevel.masterLevel?.levelName,
});

const EditButton = ({user}: {user: UserData}) => (
  <TitleButton onPress={() => void gotoCheck('personProfilePage', undefined, {userId: user.id}).catch(() => {})}>
    编辑
  </TitleButton>
);

/**
 * An observer of its own, as it reads the black list while rendering: the same row blocks or
 * unblocks, and is marked as dangerous only when it would block.
 */
const More = observer(({user: {id, name}}: {user: UserData}) => {
  const isBlack = userZyDataStore.isBlack(id);
  // The report is about the person, named in beReportedUser, so paipanId and replyId are sent as
  // 0.
  const report = () =>
    void gotoCheck('accusation', undefined, {
      content: `举报用户：${name}`,
      paipanId: 0,
      replyId: 0,
      replyType: 11,
      beReportedUser: {id, name},
    }).catch(() => {});
  return (
    <Menu
      rows={[
        {text: '举报', onPress: report},
        {text: isBlack ? '移出黑名单' : '拉黑', danger: !isBlack, onPress: () => void BlackList.toggle(id, name)},
      ]}
    />
  );
});

const styles = StyleSheet.create({
  heading: {
    marginTop: 20,
    marginHorizontal: space.margin + space.padding,
    fontSize: type.body,
    fontWeight: '600',
    color: colours.ink,
  },
  none: {padding: 32, textAlign: 'center', fontSize: type.text, color: colours.soft},
});
