/*
 * Shows a master's experience: the level, the distance to the next one, and below it the log of
 * gains and losses. One request serves both parts. The first load brings the figures for the head,
 * while the list fetches its pages by itself through the same function and keeps only their
 * logList. The head is handed to the list as its header, so both scroll together.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Progress} from '../../ground/kit/Progress.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {leadTo} from '../../ground/shell/powers.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Figure, Tiles} from '../../ground/kit/Tiles.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {levelText} from '../../ground/kit/person/Avatar.tsx';
import {LevelSeal} from './LevelSeal.tsx';

type History = Reply<'userLevel', 'getExperienceHistory'>;
type Entry = History['logList'][number];

/**
 * The size of a page as the list is told it. It isn't part of the request, so a change here
 * doesn't alter how many entries the service sends.
 */
const PAGE = 20;
const fetchPage = (currentPage: number) => ask('userLevel', 'getExperienceHistory', {currentPage});

/** How far a master has come by answering. */
export const ExperiencePage = () => (
  <LoadedPage load={() => fetchPage(1)} title="我的经验">
    {history => <Experience {...history} />}
  </LoadedPage>
);

function Experience(history: History) {
  // Made in the initialiser of useState, so one list lives as long as the component. Built in the
  // body, it would be a new one at each render and lose the pages already fetched.
  const [list] = useState(() => new PagedList<Entry>(async ({page}) => (await fetchPage(page)).logList, {limit: PAGE}));
  return (
    <Page
      title="我的经验"
      scrolls={false}
      right={<TitleButton onPress={() => leadTo('certificationRecordPage')}>认证记录</TitleButton>}
    >
      <PagedRows
        card
        list={list}
        row={entryRow}
        ListHeaderComponent={<Head {...history} />}
        empty="解读别人的占问，就会积累经验"
        wayOn={['看看悬赏', 'offerPaipanPage']}
      />
    </Page>
  );
}

/**
 * Gains get a plus, and losses a true minus sign before the positive number, in a softer colour:
 * 20 shows as +20 and -5 as −5.
 */
const entryRow = ({remarks, date, experience}: Entry) => (
  <Row
    title={remarks}
    note={timestampFormat(date)}
    value={
      <AdaptorText style={[styles.change, experience < 0 && {color: colours.soft}]}>
        {experience > 0 ? `+${experience}` : `−${-experience}`}
      </AdaptorText>
    }
  />
);

function Head({level, levelName, experience, levelList}: History) {
  // Found by its level number and not by its position, so the order of levelList doesn't matter
  // here. At the highest level nothing is found, and next being undefined hides the progress bar,
  // the second figure and the button.
  const next = levelList.find(each => each.level === level + 1);
  // Never below 0. With 120 of 300 points, missing is 180 and part is 0.4; with 350 they are 0 and
  // 1, and the figure reads "已够".
  const missing = next && Math.max(0, next.minExperience - experience);
  // The first one takes no experience.
  const part = next?.minExperience ? Math.min(1, experience / next.minExperience) : 1;
  // Missing experience doesn't block the exam: the button leads to the levels either way, and only
  // its look and words change. Level 0 has no name to show and gets a text of its own.
  return (
    <>
      <View style={styles.card}>
        <View style={styles.person}>
          <LevelSeal level={level} size={52} />
          <View style={styles.names}>
            <AdaptorText role="heading" style={styles.name}>
              {level ? levelName : '还没有等级'}
            </AdaptorText>
            <AdaptorText style={styles.note}>
              {next ? `下一级：${levelText({levelName: next.name})}` : '已是最高等级'}
            </AdaptorText>
          </View>
        </View>
        {next && <Progress part={part} label="经验" />}
        <Tiles columns={next ? 2 : 1}>
          <Figure value={experience} label="总经验" />
          {next && <Figure value={missing ? missing : '已够'} label={`距${levelText({levelName: next.name})}`} />}
        </Tiles>
        {next && (
          <Button
            kind={missing ? 'soft' : 'main'}
            style={styles.button}
            onPress={() => void gotoCheck('levelProloguePage')}
          >
            {missing ? '有把握，现在就考' : '参加认证'}
          </Button>
        )}
      </View>
      <SectionHead onGround title="经验记录" note="解读 +5，反馈准确 +20，反馈不准 −5" />
    </>
  );
}

/**
 * Tabular figures give all digits the same width, so the changes line up from row to row.
 */
const styles = StyleSheet.create({
  card: {
    gap: 16,
    margin: space.margin,
    marginBottom: 0,
    padding: space.padding,
    borderRadius: space.radius,
    backgroundColor: colours.card,
  },
  person: {flexDirection: 'row', alignItems: 'center', gap: 14},
  names: {flex: 1, gap: 2},
  name: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  button: {alignSelf: 'stretch'},
  change: {fontSize: type.body, fontWeight: '600', color: colours.ink, fontVariant: ['tabular-nums']},
});
