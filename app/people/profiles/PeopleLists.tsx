/*
 * Lists of people: fans, those the user follows, masters open for appointments, and the blocked.
 * Each page creates its PagedList in a useState initialiser, so the loaded rows outlive a render,
 * and gives it to PagedRows for drawing. The first two and the search share drawPerson and its
 * note. Follow states live outside the lists, in userZyDataStore and the relations module, which
 * is why a row can stay while its button changes.
 */
import {NavigationContext} from '@react-navigation/native';
import {observer} from 'mobx-react-lite';
import {useContext, useEffect, useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {getNumText, getOnlineText} from '../../charts/paipan/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {SearchField} from '../../ground/kit/SearchField.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {useWritten} from '../../ground/kit/useWritten.ts';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {space} from '../../ground/skins/look.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {AttentionButton, BlackList, setFan} from '../relations/index.ts';
import {levelText} from '../../ground/kit/person/Avatar.tsx';
import {Config} from './Config.ts';

type Person = Reply<'easyAttention', 'getFansList'>['fansUsers'][number];
type Blocked = Reply<'addBlack', 'getBlackList'>['blackListData'][number];

const open = (userId: number) => void gotoCheck('UserDataPage', undefined, {userId});
const waiting = <WaitingRows picture="round" button />;

/**
 * Builds the line below a name from whatever is known. Somebody online with an accuracy of 80 gets
 * 在线, 准确率 80% and the number of readings, joined by dots. The accuracy is left out when it is 0 or
 * when there are no readings, the last visit appears just for those offline, and with nothing to
 * tell the line reads 易友.
 */
function noteOf({repPanNum, accuracy, isOnLine, lastLogTime}: Person) {
  const seen = lastLogTime ? getOnlineText(lastLogTime) : undefined;
  const counts = repPanNum ? [accuracy ? `准确率 ${accuracy}%` : undefined, `解读 ${getNumText(repPanNum)}`] : [];
  return [isOnLine && '在线', ...counts, !isOnLine && seen].filter(Boolean).join(' · ') || '易友';
}

const drawPerson = (person: Person) => (
  <PersonRow
    name={person.nickName}
    picture={getAvatar(person.avatar)}
    emblem={person.emblem}
    mark={levelText(person.masterLevel)}
    note={noteOf(person)}
    right={<AttentionButton userId={person.id} isCloseModal answersFans />}
    onPress={() => open(person.id)}
  />
);

/**
 * Read once when the module loads; the lists below send this value with their requests, so a later
 * change of the setting does not reach them.
 */
const {paipanType: type} = Config.personal.myPaipan;
/**
 * Tells a PagedList how to recognise a row. Lists whose rows carry the id under another name need
 * their own function, as the masters do.
 */
const id = (person: {id: number}) => person.id;

/** The people who follow the user. */
export const FansPage = observer(function FansPage() {
  const [fans] = useState(
    () =>
      new PagedList(
        async ({start, limit}) => {
          const {fansUsers} = await ask('easyAttention', 'getFansList', {type, start, limit});
          // They may have come since the login: their buttons shall know.
          for (const fan of fansUsers) setFan(fan.id, true);
          // Runs after an answer has come; a failed request throws earlier and leaves the count of
          // new fans as it was.
          userZyDataStore.setNewFansNum(0);
          return fansUsers;
        },
        {limit: 15, id},
      ),
  );
  return (
    <Page title="我的粉丝" name="我的粉丝页" scrolls={false}>
      <PagedRows
        card
        list={fans}
        row={drawPerson}
        waiting={waiting}
        empty="还没有粉丝。多解读、多反馈，大家就会认识您"
        wayOn={['看看悬赏', 'offerPaipanPage']}
      />
    </Page>
  );
});

/** The people whom the user follows, or those of them with these words in their name. */
function followed(name = '') {
  // The type is written out because the loader refers to people inside its own initialiser, where
  // TypeScript cannot infer it.
  const people: PagedList<Person> = new PagedList<Person>(
    async ({start, limit}) => {
      // Whoever was let go since is still in the list here, and no longer in the service's.
      const gone = start && people.rows.filter(person => !userZyDataStore.isAttention(person.id)).length;
      // The service counts its own, shorter list. With 15 rows loaded and 2 of them let go, the
      // next page has to start at 13; starting at 15 would skip two people. For the first page
      // start is 0, so the rows are not looked at and nothing is subtracted.
      return (await ask('easyAttention', 'getAttentionList', {type, name, start: start - gone, limit})).attentionUsers;
    },
    {limit: 15, id},
  );
  return people;
}

/** Finds people whom the user follows, by a part of their name. */
export function FoundPeople({words}: {words: string}) {
  // The words are read on the first render alone. To search for others, the component has to be
  // mounted anew, for instance with another key.
  const [found] = useState(() => followed(words));
  return <PagedRows card list={found} row={drawPerson} waiting={waiting} empty="没有找到，换个名字试试" />;
}

/** Nobody looks through so many people. */
const MANY = 12;

/** The people whom the user follows. Somebody who is let go stays in the list until it is opened again, to be taken back. */
export const AttentionPage = observer(function AttentionPage() {
  const [people] = useState(() => followed());
  const [name, setName] = useState('');
  const words = useWritten(name);
  // Without words the full list is used again, with the rows it has loaded. Each new search text
  // gets a list of its own, and comparing found with people further down decides which empty state
  // is shown.
  const found = useMemo(() => (words ? followed(words) : people), [words, people]);
  const navigation = useContext(NavigationContext);
  // Refreshes the full list whenever the page gains focus, whatever is being searched. addListener
  // returns the function that unsubscribes, which the effect passes on as its cleanup; without a
  // navigation context there is nothing to subscribe to.
  useEffect(() => navigation?.addListener('focus', () => void people.refresh()), [navigation, people]);
  // The search field depends on the rows of the full list, not on those found. Otherwise a search
  // with few results would take away the field it was typed into.
  return (
    <Page title="关注的人" scrolls={false}>
      {people.rows.length >= MANY && (
        <View style={styles.search}>
          <SearchField placeholder="搜索关注的人" value={name} onChangeText={setName} />
        </View>
      )}
      <PagedRows
        card
        list={found}
        row={drawPerson}
        waiting={waiting}
        empty={
          found === people ? (
            <EmptyState
              text="还没有关注谁。看看榜上的大师"
              action="去看榜单"
              onPress={() => void gotoCheck('rankPage')}
            />
          ) : (
            '没有找到，换个名字试试'
          )
        }
      />
    </Page>
  );
});

type OpenMaster = Reply<'dovAroZevoint', 'getOpenUserListWithWeek'>['userList'][number];

/** Masters who take appointments at present. */
export const MasterRecommendPage = observer(function MasterRecommendPage() {
  // These rows name their key userId instead of id, hence the function of their own.
  const [masters] = useState(
    () =>
      new PagedList<OpenMaster>(
        async ({start, limit}) => (await ask('dovAroZevoint', 'getOpenUserListWithWeek', {start, limit})).userList,
        {limit: 15, id: ({userId}) => userId},
      ),
  );
  return (
    <Page title="可预约的大师" name="推荐大师页" scrolls={false}>
      <PagedRows
        card
        list={masters}
        waiting={waiting}
        empty="现在没有大师接受预约，晚些再来看看"
        row={({userId, username, avatar, emblem, masterLevel, isOnline, weekZun, weekReplyWord}) => (
          <PersonRow
            name={username}
            picture={getAvatar(avatar)}
            emblem={emblem}
            mark={levelText(masterLevel)}
            note={[isOnline && '在线', `本周感谢 ${getNumText(weekZun)}`, `解读 ${getNumText(weekReplyWord)} 字`]
              .filter(Boolean)
              .join(' · ')}
            right={<AttentionButton userId={userId} isCloseModal />}
            onPress={() => open(userId)}
          />
        )}
      />
    </Page>
  );
});

/** The people whom the user has blocked. */
export const BlackListPage = observer(function BlackListPage() {
  // The request carries neither start nor limit and brings the blocked people in one answer, so
  // the limit is set beyond any length the list could have.
  const [blocked] = useState(
    () =>
      new PagedList<Blocked>(async () => (await ask('addBlack', 'getBlackList', {})).blackListData, {
        limit: Number.MAX_SAFE_INTEGER,
        id,
      }),
  );
  // The row goes after toggle has resolved to something truthy; otherwise the person stays in the
  // list. rows is observable, so its removal redraws the page without another request.
  const release = async (person: Blocked) => {
    if (await BlackList.toggle(person.id, person.nickName)) blocked.rows.remove(person);
  };
  return (
    <Page title="黑名单" scrolls={false}>
      <PagedRows
        card
        list={blocked}
        waiting={waiting}
        empty="没有拉黑任何人"
        row={person => (
          <PersonRow
            name={person.nickName}
            picture={getAvatar(person.avatar)}
            note="不能给您留言、回复和关注您"
            right={
              <Button small kind="plain" onPress={() => release(person)}>
                移出
              </Button>
            }
            onPress={() => open(person.id)}
          />
        )}
      />
    </Page>
  );
});

const styles = StyleSheet.create({search: {marginTop: space.margin, marginHorizontal: space.margin}});
