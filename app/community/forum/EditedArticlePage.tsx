/*
 * Shows an article from its saved drafts as readers will see it, and sends the change when the
 * user confirms. The drafts for subject and text are found by the topic's id, under names that
 * begin with DRAFT. Without a change in progress, loading hands over to the editor instead. The
 * drafts are marked as sent only after saving has succeeded, so a failed attempt can be repeated
 * from the same text.
 */
import {useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Lacking} from '../../ground/kit/Lacking.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {useOwnPage} from '../../ground/kit/useOwnPage.ts';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {MediaList} from '../../ground/media/index.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {DRAFT, editArticle, isBeingEdited, saveArticle} from './editArticle.ts';
import {Written} from '../../ground/editor/Written.tsx';

const TITLE = '编辑文章';

/** A changed article, as its readers will find it. Who comes here without having changed it gets to the editor. */
export function EditedArticlePage() {
  const topicId = Number(usePageData<'editedArticlePage'>().topicId);
  const page = useOwnPage();
  const load = async () => {
    const isEdited = await isBeingEdited(topicId);
    // Passing page.replace puts the editor in this page's place. The false result draws an empty
    // page in the meantime.
    if (!isEdited) await editArticle(topicId, {}, page.replace);
    return isEdited;
  };
  return (
    <LoadedPage title={TITLE} load={load}>
      {isEdited => (isEdited ? <Changed topicId={topicId} /> : <Page title={TITLE} />)}
    </LoadedPage>
  );
}

function Changed({topicId}: {topicId: number}) {
  const [subject, , subjectSent] = useDraft(`${DRAFT}Subject`, topicId);
  const [html, , sent] = useDraft(`${DRAFT}Content`, topicId);
  // Made once per mount, so a second attempt to save works with the same list of pictures.
  const [pictures] = useState(() => new MediaList());

  const page = useOwnPage();

  async function save() {
    try {
      // A false answer means that nothing was saved: the page stays, and so do the drafts.
      if (!(await saveArticle(topicId, subject, html, pictures))) return;
    } catch (failure) {
      // No message for a failure that carries told, nor for one that the user cancelled.
      const {message, told} = failure as Error & {told?: boolean};
      if (!told && !isCancelled(failure)) Toast.show(message || '上传失败，请重试');
      return;
    }
    subjectSent();
    sent();
    // The editor lies between it and the article.
    page.leave(2);
    Toast.show('已保存');
  }

  // The title is checked before the text. A subject of blanks asks for a title, an empty html asks
  // for the text, and with both present words is false.
  return (
    <Page
      title={TITLE}
      footer={
        <Button sends onPress={save}>
          保存修改
        </Button>
      }
    >
      <Lacking words={subject.trim() ? !html && '请输入文章正文' : '请写个标题'}>
        <Written subject={subject} html={html} />
      </Lacking>
    </Page>
  );
}
