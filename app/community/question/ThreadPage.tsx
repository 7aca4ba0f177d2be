import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useState} from 'react';
import type {PaiPanPage} from '../../charts/paipan/index.ts';
import {FoldGuaxiang} from '../../charts/result/index.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {router} from '../../ground/shell/router.ts';
import {takeWritten} from './followQuestion.ts';
import type {Thread} from './Thread.ts';
import {WritingPanel} from './WritingPanel.tsx';
import {draftOf} from './writing.ts';

type Found = {thread: Thread; chart: PaiPanPage};

type Props = {
  title: string;
  load(): Promise<Found>;
  children(thread: Thread): ReactNode;
};

/** Part of what is said about a chart, on a page of its own: the chart is folded above it, and it can be answered there. */
export const ThreadPage = observer(function ThreadPage({title, load, children}: Props) {
  const [thread, setThread] = useState<Thread>();
  // One of these pages may lie below another.
  useEffect(() => thread && takeWritten(thread), [thread]);
  const writing = thread?.pen.writing;
  const loadThread = async () => {
    const found = await load();
    setThread(found.thread);
    return found;
  };
  return (
    <Page
      title={title}
      footer={writing && <WritingPanel key={draftOf(writing)} thread={thread} writing={writing} phrases={[]} />}
    >
      <Loaded load={loadThread} onLeave={() => router.goBack()}>
        {found => (
          <>
            <FoldGuaxiang data={found.chart} reward={!found.thread.isAsker && userZyDataStore.isPassExam()} />
            <Content thread={found.thread}>{children}</Content>
          </>
        )}
      </Loaded>
    </Page>
  );
});

const Content = observer(function Content({thread, children}: Pick<Props, 'children'> & {thread: Thread}) {
  return children(thread);
});
