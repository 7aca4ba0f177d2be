import {useRef, useState} from 'react';
import {StyleSheet, type TextInputInstance, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Button} from '../../../ground/kit/Button.tsx';
import {Card} from '../../../ground/kit/Card.tsx';
import {Field} from '../../../ground/kit/Field.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {router} from '../../../ground/shell/router.ts';
import {colours, type} from '../../../ground/skins/look.ts';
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

/** The question, and what there is to say about it. Both count once they are saved. */
export function QiGuaDescEditPage() {
  const {qiguaStore: store = QiguaStore, isHePan = false} = usePageData<'qiGuaDescEditPage'>();
  const [title, setTitle] = useState(() => (isHePan ? store.getHePanTitle() : store.get()));
  const [myDescribe, setMyDescribe] = useState(store.myDescribe);
  const save = () => {
    if (isHePan) store.setHePanTitle(title);
    else store.set(title);
    store.setMyDescribe(myDescribe);
    router.goBack();
  };
  return (
    <Page title={text('supplementaryDescription')} footer={<Button onPress={save}>{text('save')}</Button>}>
      <Card style={styles.card}>
        <Entry
          label="占问"
          value={title}
          longest={30}
          placeholder={text('inputOccupationProblem')}
          onChangeText={setTitle}
        />
        <Entry
          label={text('supplementaryDescription')}
          value={myDescribe}
          longest={300}
          placeholder={text('myDescribePlaceholder')}
          onChangeText={setMyDescribe}
        />
      </Card>
    </Page>
  );
}

type EntryProps = {
  label: string;
  value: string;
  longest: number;
  placeholder: string;
  onChangeText(text: string): void;
};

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
  card: {gap: 8},
  counter: {alignSelf: 'flex-end', marginTop: 6},
  count: {fontSize: type.side, color: colours.faint},
});
