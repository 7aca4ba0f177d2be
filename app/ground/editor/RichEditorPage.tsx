/*
 * Lets the user write a title and a rich text, and keeps both as drafts while they do. Each change
 * that the editor reports goes through the view model into the content draft, and a stored draft
 * comes back the same way into an editor that is still empty. Going on and going back both ask the
 * editor for its last words first. The editor is mounted only where no other window holds the same
 * draft, so two of them don't write over each other.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Field} from '../kit/Field.tsx';
import {useLate} from '../kit/frame/useLate.ts';
import {Fault} from '../kit/Lacking.tsx';
import {Page} from '../kit/Page.tsx';
import {EmptyState} from '../kit/States.tsx';
import {TitleButton} from '../kit/Title.tsx';
import {useAlone} from '../kit/useAlone.ts';
import {useDraft} from '../kit/useDraft.ts';
import {usePageData} from '../kit/usePageData.ts';
import {choosePictures} from '../media/index.ts';
import {smallerPicture} from '../platform/smallerPicture';
import {t} from '../shell/I18n.ts';
import {Log} from '../shell/Log.ts';
import {Draft, drafts} from '../shell/drafts.ts';
import {gotoNamed} from '../shell/powers.ts';
import {router} from '../shell/router.ts';
import {colours, space} from '../skins/look.ts';
import {picturesIn} from './keptPictures.ts';
import {RichEditorVm} from './RichEditorVm.ts';
import {RNRichEditor} from './RNRichEditor.tsx';
import {RNRichToolbar} from './RNRichToolbar.tsx';

const LONGEST_TITLE = 30;
const SHORTEST_TITLE = 5;
const MOST_PICTURES = 30;
/** As wide as phones show it. */
const PICTURE = 1080;
/** So long a page waits for its editor before it closes all the same, in ms. */
const LAST_WORDS = 300;
/** Within this time, in ms, a browser says whether another tab is there. */
const USUAL = 500;
const pause = (span: number) => new Promise(resolve => setTimeout(resolve, span));

/** The page for writing a text with a title. Both are drafts of the given name, which the next page reads. */
export function RichEditorPage() {
  const {draft = '', id = '', titleText} = usePageData<'richEditorPage'>();
  // The name contains draft and id, so different texts can be open side by side.
  const isAlone = useAlone(`writing ${draft} ${id}`);
  return isAlone ? (
    <Writing />
  ) : (
    <Page title={titleText || t('richEditor.common.title')} ground={colours.card}>
      <OpenElsewhere />
    </Page>
  );
}

const OpenElsewhere = () => useLate(USUAL) && <EmptyState text="这篇文章在另一个窗口里开着，在那里关掉后就能接着写" />;

const Writing = observer(function Writing() {
  const {draft = '', id = '', titleText, titlePlaceholder, contentPlaceholder, next} = usePageData<'richEditorPage'>();
  // With the draft name 'post' the title is kept under 'postSubject' and the text under
  // 'postContent', both for the same id. goOn saves the title under this very name.
  const [title, setTitle] = useDraft(`${draft}Subject`, id);
  const [titleErrorMsg, setError] = useState('');
  const [isTried, setTried] = useState(false);
  // A ref, because the view model is made once and its callback has to reach whichever draft the
  // effect opened last.
  const text = useRef<Draft<string>>(undefined);
  const [vm] = useState(
    () =>
      new RichEditorVm(
        // It is told when its writer pauses.
        html => {
          text.current?.write(html);
          text.current?.keep();
        },
        () => Log.warn('列表中不能插入图片'),
      ),
  );
  useEffect(() => {
    const kept = new Draft<string>(`${draft}Content`, id, html => {
      // Reading the draft takes a while. If something has been written by then, it stays and the
      // stored text is dropped.
      if (!vm.isEmpty) return;
      vm.open(html);
      kept.keepOnly(picturesIn(html));
    });
    text.current = kept;
    return () => kept.close();
  }, [vm, draft, id]);

  const isLeaving = useRef(false);
  /** The last words may still be on their way here. */
  const leave = () => {
    // An editor that hasn't started can't answer, so the wait is cut off after LAST_WORDS. The
    // flag keeps a second press from going back two pages.
    if (!isLeaving.current) void Promise.race([vm.finished(), pause(LAST_WORDS)]).then(() => router.goBack());
    isLeaving.current = true;
    return true;
  };
  const goOn = async () => {
    // Blanks don't count: '今天 很好' has 4 signs and is refused, as 5 are needed.
    const {length} = title.replace(/\s/g, '');
    if (length < SHORTEST_TITLE) return setError(`标题至少 ${SHORTEST_TITLE} 个字`);
    // By the time this is done, the last change has already passed through the callback into the
    // draft, and isEmpty is up to date for the check below.
    await vm.finished();
    if (vm.isEmpty) return setTried(true);
    // The next page reads it, however quickly its writer went on.
    drafts.save(`${draft}Subject`, title, id);
    if (next) void gotoNamed(next.page, next.data);
  };
  const addPictures = async () => {
    // With 28 pictures in the text there is room for 2 more.
    const room = MOST_PICTURES - (vm.contentHtml.match(/<img\b/g)?.length ?? 0);
    if (room <= 0) return Log.warn(`一篇文章最多 ${MOST_PICTURES} 张图片`);
    for (const picked of await choosePictures({most: room})) {
      // A picture that can't be opened is skipped and the others go on, but one that can't be
      // stored ends the round. Each is awaited before the next, which keeps the chosen order.
      const picture = await smallerPicture(picked, PICTURE).catch(() => Log.warn('这张图片打不开，请换一张'));
      if (!picture) continue;
      const address = await text.current?.keepFile(picture).catch(() => undefined);
      if (!address) return Log.warn('存储空间不足，图片没有放进去');
      await vm.addPicture(address);
    }
  };
  return (
    <Page
      title={titleText || t('richEditor.common.title')}
      scrolls={false}
      onBack={leave}
      ground={colours.card}
      right={
        <TitleButton missing={vm.isEmpty} onPress={goOn}>
          下一步
        </TitleButton>
      }
    >
      <View style={styles.title}>
        <Field
          heads
          value={title}
          maxLength={LONGEST_TITLE}
          placeholder={titlePlaceholder || t('richEditor.common.titlePlaceholder')}
          error={titleErrorMsg}
          onChangeText={text => {
            setError('');
            setTitle(text);
          }}
        />
        <Fault>{isTried && vm.isEmpty ? '请输入文章正文' : undefined}</Fault>
      </View>
      <RNRichEditor vm={vm} placeholder={contentPlaceholder || t('richEditor.common.contentPlaceholder')} />
      <RNRichToolbar vm={vm} onPicture={() => void addPictures()} />
    </Page>
  );
});

const styles = StyleSheet.create({title: {marginBottom: space.margin, marginHorizontal: space.padding}});
