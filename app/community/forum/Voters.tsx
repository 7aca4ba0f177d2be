/*
 * Shows who has liked a topic, in two forms. The strip gets the latest voters and their sum from
 * its caller and asks for nothing itself; a press on it opens the page with the topic's id. That
 * page asks for the voters in portions through a PagedList and draws each as a row.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Faces} from '../../ground/kit/Faces.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';

/**
 * Taken from the contract's reply, so both forms follow the shape that the service answers with.
 */
type Voter = Reply<'easyTopicAction', 'getUpUserByTopic'>['upUser'][number];

/** The faces of the latest, and the way to all of them. */
export const Voters = ({id, latest, sum}: {id: number; latest: readonly Voter[]; sum: number}) => (
  <Press style={styles.strip} onPress={() => router.push('upUserPage', {id})}>
    <Faces people={latest.map(({userName: name, userAvatar: headPhotoSource}) => ({name, headPhotoSource}))} />
    <AdaptorText style={styles.sum}>{sum} 人赞过</AdaptorText>
    <Sign icon={ChevronRight} size={16} color={colours.outline} />
  </Press>
);

/**
 * Stands outside the page, so the list gets the same function at each render. A voter without an
 * id has no page to open, and their row takes no press.
 */
const row = ({userId, userName, userAvatar, emblem, upTime}: Voter) => (
  <PersonRow
    name={userName}
    picture={userAvatar}
    emblem={emblem}
    note={timestampFormat(upTime)}
    onPress={userId ? () => void gotoNamed('UserDataPage', {userId}) : undefined}
  />
);

export function VotersPage() {
  const {id} = usePageData<'upUserPage'>();
  // Built once, because a new list at each render would lose the pages already loaded. An id of 0
  // counts as none here, so such a voter is told apart by name.
  const [voters] = useState(
    () =>
      new PagedList<Voter>(
        async ({start, limit}) =>
          (await ask('easyTopicAction', 'getUpUserByTopic', {id: Number(id), start, limit})).upUser,
        // People who hide have no id, and a name of their own in each topic.
        {limit: 20, id: ({userId, userName}) => userId || userName},
      ),
  );
  return (
    <Page title="赞过的人" scrolls={false}>
      <PagedRows card list={voters} row={row} empty="还没有人赞过" />
    </Page>
  );
}

const styles = StyleSheet.create({
  strip: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, marginTop: 12},
  sum: {fontSize: type.side, color: colours.soft},
});
