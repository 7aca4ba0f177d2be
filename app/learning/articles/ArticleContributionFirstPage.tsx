import {useEffect, useEffectEvent} from 'react';
import {Page} from '../../ground/kit/Page.tsx';
import {LoadingState} from '../../ground/kit/States.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {router} from '../../ground/shell/router.ts';
import {goRichEditor} from './goRichEditor.ts';

/** The name by which links, and pages of the circle, lead to the editor. It gives way to that. */
export function ArticleContributionFirstPage() {
  const draft = usePageData<'ArticleContributionFirstPage'>();
  const begin = useEffectEvent(async () => {
    if (!(await goRichEditor(draft, router.replace))) router.goBack();
  });
  useEffect(() => void begin(), []);
  return (
    <Page title="文章投稿">
      <LoadingState />
    </Page>
  );
}
