import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {Button} from '../../../ground/kit/Button.tsx';
import {Card} from '../../../ground/kit/Card.tsx';
import {Field} from '../../../ground/kit/Field.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {router} from '../../../ground/shell/router.ts';
import {QiguaStore} from '../QiguaStore.ts';
import {usePageData} from '../../../ground/kit/usePageData.ts';
import {QuestionField} from '../../inputs/index.ts';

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
        <QuestionField
          counts
          multiline
          value={title}
          placeholder={text('inputOccupationProblem')}
          onChangeText={setTitle}
        />
        <Field
          label={text('supplementaryDescription')}
          counts
          multiline
          value={myDescribe}
          maxLength={300}
          placeholder={text('myDescribePlaceholder')}
          onChangeText={setMyDescribe}
        />
      </Card>
    </Page>
  );
}

const styles = StyleSheet.create({card: {gap: 14}});
