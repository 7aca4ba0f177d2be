/*
 * Shows the weekly rankings of masters, one tab for each entry of rankTypeArr, and a page that
 * explains them. RankPage makes a RankTabPage for each type; every tab has its own list, loads it
 * whole and draws its people as RankRow. The number of the type ties things together: it goes into
 * the request and picks the words of the hint and of each row's note. RankExplain stands apart and
 * shows a text from the service.
 */
import {StyleSheet, View} from 'react-native';
import {getNumText} from '../../charts/paipan/index.ts';
import {ADVERTISING_LOCATION, AdvertiseSwiper} from '../../entrance/adverts/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {RichText} from '../../ground/kit/RichText.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {AttentionButton} from '../relations/index.ts';
import {levelText} from '../../ground/kit/person/Avatar.tsx';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {Config} from './Config.ts';
import {rankPeriod} from './rankPeriod.ts';

/**
 * praise must be one of the types in rankTypeArr: it marks the tab whose hint tells the period
 * instead of a condition.
 */
const {rankTypeArr, isShowUpDateTime, praise} = Config.rankConfig;

type Ranked = Reply<'rank', 'getRankList'>['userList'][number];

/** The masters who stood out last week. */
export const RankPage = () => (
  <Page
    title="大师榜"
    name="排行榜页面"
    scrolls={false}
    right={<TitleButton onPress={() => void gotoCheck('rankExplain')}>说明</TitleButton>}
  >
    <AdvertiseSwiper location={ADVERTISING_LOCATION.RANK_TOP} name="排行榜banner" />
    <Pager tabs={rankTypeArr.map(({text}) => text)} bar={controls => <SimpleTabBar {...controls} />}>
      {rankTypeArr.map(({type: rankType}) => (
        <RankTabPage key={rankType} rankType={rankType} />
      ))}
    </Pager>
  </Page>
);

const RankTabPage = observer(function RankTabPage({rankType}: {rankType: number}) {
  // Made once for each tab, so a redraw keeps the rows. The request takes no start or limit and
  // brings the whole list, and the limit is set so high that no reply can reach it.
  const [list] = useState(
    () =>
      new PagedList<Ranked>(
        async () =>
          (await ask('rank', 'getRankList', {rankType, userDataType: Config.personal.myPaipan.paipanType})).userList,
        {limit: Number.MAX_SAFE_INTEGER, id: ({userId}) => userId},
      ),
  );
  // The first row's rankTime speaks for the whole list. Without rows, without that time or with
  // isShowUpDateTime off there is no period, and so no hint above the rows.
  const [first] = list.rows;
  const period = isShowUpDateTime && first?.rankTime ? rankPeriod(first.rankTime) : undefined;
  return (
    <PagedRows
      card
      list={list}
      waiting={<WaitingRows picture="round" button />}
      empty="上周还没有人上榜"
      row={(ranked, index) => <RankRow rankType={rankType} ranked={ranked} place={index + 1} />}
      ListHeaderComponent={
        period && (
          <View style={styles.hint}>
            <AdaptorText style={styles.side}>
              {rankType === praise ? `统计时间 ${period.updateTime}` : CONDITIONS[rankType]}
            </AdaptorText>
            <AdaptorText style={styles.side}>{period.updateDay}更新</AdaptorText>
          </View>
        )
      }
    />
  );
});

/**
 * The praise type has no entry because its hint shows the period. If praise is moved to another
 * type, type 1 needs words here. The numbers are only told, not applied: who is listed is up to
 * the service.
 */
const CONDITIONS: Record<number, string> = {
  2: '5 条解读被评过才上榜',
  3: '解读满 5 条才上榜',
};

/**
 * A type without an entry gives a row without a note, so a new tab in rankTypeArr needs its line
 * here too.
 */
const VALUES: Record<number, (value: number) => string> = {
  1: value => `收到 ${getNumText(value)} 次感谢`,
  // This value is already a percentage, so 87.5 shows as 87.5%; the rates in AccuracyPages are
  // fractions and are multiplied by 100 first.
  2: value => `准确率 ${value.toFixed(1)}%`,
  3: value => `解读 ${getNumText(value)} 卦`,
};

/**
 * The place is the row's index plus one and is not part of the reply, so the order of the list is
 * the ranking. Places 1 to 3 keep the gold, bold style; from 4 on the later style overrides its
 * weight and colour.
 */
const RankRow = ({rankType, ranked, place}: {rankType: number; ranked: Ranked; place: number}) => (
  <PersonRow
    left={<AdaptorText style={[styles.place, place > 3 && styles.later]}>{place}</AdaptorText>}
    name={ranked.nickName}
    picture={getAvatar(ranked.avatar)}
    emblem={ranked.emblem}
    mark={levelText(ranked.masterLevel)}
    note={VALUES[rankType]?.(ranked.value)}
    right={<AttentionButton userId={ranked.userId} isCloseModal />}
    onPress={() => void gotoCheck('UserDataPage', undefined, {userId: ranked.userId})}
  />
);

/** How the lists come about. */
export const RankExplain = () => (
  <Page title="榜单说明" name="榜单说明页">
    <Loaded load={() => ask('rank', 'getRankExplain')}>
      {({questionDetail}) => (
        <Card>
          <RichText byApp gap={8} html={questionDetail.firstPost.text} />
        </Card>
      )}
    </Loaded>
  </Page>
);

/**
 * later must come after place in the row's style array, since it changes only weight and colour
 * and leaves the width and figures alone.
 */
const styles = StyleSheet.create({
  hint: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 12,
    marginTop: space.margin,
    marginHorizontal: space.margin + space.padding,
  },
  side: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  place: {
    minWidth: 24,
    textAlign: 'center',
    fontSize: type.title,
    fontWeight: '600',
    fontVariant: ['tabular-nums'],
    color: colours.gold,
  },
  later: {fontWeight: '400', color: colours.faint},
});
