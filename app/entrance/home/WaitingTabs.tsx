import {Page} from '../../ground/kit/Page.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';

const tab = (title: string, text: string) =>
  function WaitingTab() {
    return (
      <Page title={title}>
        <EmptyState text={text} />
      </Page>
    );
  };

// Tabs whose features are still being built.
export const CirclePage = tab('易圈', '易圈正在准备中');
