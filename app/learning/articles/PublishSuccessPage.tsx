/*
 * Tells the author that the article was handed in, and replaces the usual way back, so that nobody
 * returns to the editor they came from.
 */
import {Button} from '../../ground/kit/Button.tsx';
import {Buttons} from '../../ground/kit/Buttons.tsx';
import {DoneCard} from '../../ground/kit/DoneCard.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';

/** An article is with the operator now. Every way out leads to the first page. */
export function PublishSuccessPage() {
  const leave = () => {
    router.popToTop();
    return true;
  };
  const showOwn = () => {
    // The stack is cleared first, so the contributions open above the first page and going back
    // from them doesn't lead here again.
    leave();
    leadTo('MyContribution', {tab: 'articles'});
  };
  return (
    <Page
      title="发布"
      onBack={leave}
      footer={
        <Buttons>
          <Button kind="soft" onPress={showOwn}>
            查看我的投稿
          </Button>
          <Button onPress={leave}>完成</Button>
        </Buttons>
      }
    >
      <DoneCard title="您的文章已提交管理员审核">审核结果将以易圈消息形式发送给您，请注意查收</DoneCard>
    </Page>
  );
}
