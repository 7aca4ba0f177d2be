/*
 * Shows the user's tasks with the level they feed, and a separate paged record of the experience
 * they brought. TaskPage waits for the store to load, and Tasks then reads the list from the store
 * itself, not from what the load returned. That is why taking a reward needs no callback to the
 * page: the store reloads, and the observer draws the new level, progress and buttons. The record
 * page shares nothing with the store and asks the service for its own entries.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {Progress} from '../../ground/kit/Progress.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {type Task, taskStore} from './TaskStore.ts';

type Entry = Reply<'userTask', 'pointExpendRecord'>['data'][number];

/**
 * Also decides which tasks are listed at all: each section filters by its cycle, so a task with a
 * cycle other than 1 or 2 appears in neither.
 */
const cycles = [
  {cycle: 1, title: '每天'},
  {cycle: 2, title: '每周'},
];

/** Kinds of tasks that are done where people ask; the others belong to the circle. */
const IN_THE_HALL = new Set([8, 9, 10]);
/**
 * A task of type 9 leads to 悬赏, one of type 3 to 易圈; a new type goes to the circle unless it is
 * added to the set above.
 */
const go = ({type: kind}: Task) => void gotoNamed(IN_THE_HALL.has(kind) ? '悬赏' : '易圈');

export const TaskPage = () => (
  <LoadedPage fresh load={() => taskStore.load()} title="任务中心">
    {() => <Tasks />}
  </LoadedPage>
);

const Tasks = observer(function Tasks() {
  // The assertion holds only once a load has succeeded, as `load` sets `listed` before it
  // resolves. So Tasks must be mounted inside LoadedPage, not on its own.
  const {level, tasks} = taskStore.listed!;
  const {levelName, experience, levelObj} = level;
  return (
    <Page title="任务中心" right={<TitleButton onPress={() => router.push('pointRecordPage')}>明细</TitleButton>}>
      <Card style={styles.level}>
        <SectionHead title={levelName} note={`经验 ${experience} / ${levelObj.maxExperience}`} />
        <Progress part={experience / levelObj.maxExperience} label="经验" />
        <AdaptorText style={styles.note}>等级写在您的名字旁边，大家在易圈里看得到</AdaptorText>
      </Card>
      <Rows>
        <Row title="每日签到" note="得易币" onPress={() => void gotoNamed('signPage')} />
      </Rows>
      {cycles.map(({cycle, title}) => (
        <View key={cycle}>
          <SectionHead onGround title={title} />
          <Rows>
            {tasks
              .filter(task => task.cycle === cycle)
              .map(task => (
                <Row
                  key={task.id}
                  title={task.title}
                  note={`${task.progress} / ${task.goal} · ${task.points} 经验`}
                  right={<Act task={task} />}
                />
              ))}
          </Rows>
        </View>
      ))}
    </Page>
  );
});

/**
 * Picks one of three ends for a row. `isReceived` is asked first, so a reward already taken never
 * offers its button again, whatever `isDone` says. It is no observer itself: each reload brings
 * new task objects, which reach it as props from Tasks.
 */
function Act({task}: {task: Task}) {
  if (task.isReceived) return <AdaptorText style={styles.note}>已领取</AdaptorText>;
  if (!task.isDone) {
    return (
      <Button small kind="soft" onPress={() => go(task)}>
        去完成
      </Button>
    );
  }
  return (
    <Button small onPress={() => receive(task)}>
      领取
    </Button>
  );
}

async function receive(task: Task) {
  // The store reloads its list before this resolves, so the row already has its new state when the
  // message appears. If the request or the reload fails, neither message is shown.
  const {points, isRisen, level} = await taskStore.receive(task);
  // A rise in level replaces the toast with a dialog that has to be dismissed, and the points are
  // then not mentioned.
  if (!isRisen) return Toast.show(`经验 +${points}`);
  showCustomConfirm({
    title: `升到${level.levelName}`,
    content: '新的等级已经写在您的名字旁边',
    btnSource: [{text: '知道了'}],
  });
}

const record = ({title, points, at}: Entry) => (
  <Row title={title} note={timestampFormatForSystem(at)} value={`+${points}`} />
);

/** The deeds behind the user's experience. */
export function PointRecordPage() {
  // Kept in state so that one PagedList lives as long as the page; made anew on each render, it
  // would lose the pages it had fetched. The service counts pages one lower than the list does:
  // page 1 is asked for as 0, page 2 as 1.
  const [list] = useState(
    () =>
      new PagedList<Entry>(
        async ({page, limit}) => (await ask('userTask', 'pointExpendRecord', {page: page - 1, limit})).data,
        {limit: 20},
      ),
  );
  return (
    <Page title="经验明细" scrolls={false}>
      <PagedRows card list={list} row={record} empty="领取任务的奖励后，会记在这里" wayOn={['看看任务', 'taskIndex']} />
    </Page>
  );
}

const styles = StyleSheet.create({
  level: {gap: 12},
  note: {fontSize: type.side, lineHeight: 19, color: colours.faint},
});
