import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Field} from '../kit/Field.tsx';
import {Loaded} from '../kit/Loaded.tsx';
import {Page} from '../kit/Page.tsx';
import {TitleButton} from '../kit/Title.tsx';
import {useDraft} from '../kit/useDraft.ts';
import {usePageData} from '../kit/usePageData.ts';
import {choosePictures} from '../media/index.ts';
import {pictureText} from '../platform/dataPicture';
import {t} from '../shell/I18n.ts';
import {Log} from '../shell/Log.ts';
import {drafts} from '../shell/drafts.ts';
import {gotoNamed} from '../shell/powers.ts';
import {colours, space} from '../skins/look.ts';
import {RichEditorVm} from './RichEditorVm.ts';
import {RNRichEditor} from './RNRichEditor.tsx';
import {RNRichToolbar} from './RNRichToolbar.tsx';

const LONGEST_TITLE = 30;
const SHORTEST_TITLE = 5;
/** As wide as phones show it; drafts have to find room for them. */
const PICTURE = 1080;

/** Where a titled text is written. Both are drafts of the given name, which the page that comes next reads. */
export function RichEditorPage() {
  const {draft, id = ''} = usePageData<'richEditorPage'>();
  return (
    <Loaded load={async () => (await drafts.get<string>(`${draft}Content`, id)) ?? ''}>
      {written => <Editor written={written} />}
    </Loaded>
  );
}

const Editor = observer(function Editor({written}: {written: string}) {
  const {draft, id = '', titleText, titlePlaceholder, contentPlaceholder, next} = usePageData<'richEditorPage'>();
  const [title, setTitle] = useDraft(`${draft}Subject`, id);
  const [titleErrorMsg, setError] = useState('');
  const [{vm, close}] = useState(() => {
    let latest = written;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const keep = () => {
      clearTimeout(timer);
      timer = undefined;
      drafts.firmWind(`${draft}Content`, latest, id);
    };
    const change = (html: string) => {
      latest = html;
      clearTimeout(timer);
      timer = setTimeout(keep, 300);
    };
    return {
      vm: new RichEditorVm(written, change, () => Log.warn('列表中不能插入图片')),
      // What has been kept may have been published since, and doesn't come back.
      close: () => void (timer !== undefined && keep()),
    };
  });
  useEffect(() => close, [close]);

  const goOn = () => {
    const {length} = title.replace(/\s/g, '');
    if (length < SHORTEST_TITLE) return setError(`标题至少 ${SHORTEST_TITLE} 个字`);
    drafts.firmWind(`${draft}Content`, vm.contentHtml, id);
    if (next) void gotoNamed(next.page, next.data);
  };
  const addPictures = async () => {
    for (const {path} of await choosePictures({most: 9})) {
      const number = (vm.contentHtml.match(/type="attachment_/g) ?? []).length + 1;
      vm.send('picture', `<img src="${await pictureText(path, PICTURE)}" type="attachment_${number}">`);
      // The editor tells of each before the next is counted.
      await new Promise(resolve => setTimeout(resolve, 50));
    }
  };
  return (
    <Page
      title={titleText || t('richEditor.common.title')}
      scrolls={false}
      ground={colours.card}
      right={
        <TitleButton disabled={vm.isEmpty} onPress={goOn}>
          下一步
        </TitleButton>
      }
    >
      <View style={styles.title}>
        <Field
          value={title}
          maxLength={LONGEST_TITLE}
          placeholder={titlePlaceholder || t('richEditor.common.titlePlaceholder')}
          error={titleErrorMsg}
          onChangeText={text => {
            setError('');
            setTitle(text);
          }}
        />
      </View>
      <RNRichEditor vm={vm} placeholder={contentPlaceholder || t('richEditor.common.contentPlaceholder')} />
      <RNRichToolbar vm={vm} onPicture={() => void addPictures()} />
    </Page>
  );
});

const styles = StyleSheet.create({title: {padding: space.margin}});
