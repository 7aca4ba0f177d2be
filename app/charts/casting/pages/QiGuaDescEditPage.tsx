import {observer} from 'mobx-react-lite';
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, type TextInputInstance, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Field} from '../../../ground/kit/Field.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {router} from '../../../ground/shell/router.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {QiguaStore} from '../QiguaStore.ts';
import {usePageData} from '../../../ground/kit/usePageData.ts';

type Store = Pick<
  typeof QiguaStore,
  'description' | 'myDescribe' | 'get' | 'set' | 'setMyDescribe' | 'getHePanTitle' | 'setHePanTitle'
>;
export type DescriptionPageData = {
  /** Another kind of chart has a question of its own. */
  qiguaStore?: Store;
  /** The title of a chart of two people is edited in place of the question. */
  isHePan?: boolean;
};

const text = (name: string) => t(`bus.qiGuaDescEdit.${name}`);

/** The question, and what there is to say about it. Forms see every change at once; leaving without saving takes it back. */
export const QiGuaDescEditPage = observer(function QiGuaDescEditPage() {
  const {qiguaStore: store = QiguaStore, isHePan = false} = usePageData<'qiGuaDescEditPage'>();
  const title = isHePan ? store.getHePanTitle() : store.get();
  const setTitle = (next: string) => (isHePan ? store.setHePanTitle(next) : store.set(next));
  const [before] = useState({title, myDescribe: store.myDescribe});
  const isSaved = useRef(false);
  useEffect(
    () => () => {
      if (isSaved.current) return;
      if (isHePan) store.setHePanTitle(before.title);
      else store.set(before.title);
      store.setMyDescribe(before.myDescribe);
    },
    [store, isHePan, before],
  );
  const save = () => {
    isSaved.current = true;
    router.goBack();
  };
  return (
    <Page
      title={text('supplementaryDescription')}
      right={
        <Press style={styles.save} onPress={save}>
          <AdaptorText style={styles.saveText}>{text('save')}</AdaptorText>
        </Press>
      }
    >
      <View style={styles.card}>
        <Entry value={title} longest={30} placeholder={text('inputOccupationProblem')} onChangeText={setTitle} />
        <Entry
          value={store.myDescribe}
          longest={300}
          placeholder={text('myDescribePlaceholder')}
          onChangeText={next => store.setMyDescribe(next)}
        />
      </View>
    </Page>
  );
});

type EntryProps = {value: string; longest: number; placeholder: string; onChangeText(text: string): void};

function Entry({longest, ...field}: EntryProps) {
  const input = useRef<TextInputInstance>(null);
  return (
    <View>
      <Field ref={input} multiline maxLength={longest} {...field} />
      <Press reach={8} style={styles.counter} onPress={() => input.current?.focus()}>
        <AdaptorText style={styles.count}>
          {field.value.length}/{longest}
        </AdaptorText>
      </Press>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    margin: space.margin,
    borderRadius: space.radius,
    padding: space.padding,
    gap: 12,
    backgroundColor: colours.card,
  },
  save: {alignItems: 'flex-end'},
  saveText: {fontSize: type.text, fontWeight: '600', color: colours.accent},
  counter: {alignSelf: 'flex-end', marginTop: 6},
  count: {fontSize: type.side, color: colours.faint},
});
