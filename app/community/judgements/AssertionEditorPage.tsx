/*
 * Lets a master write conclusion, grounds and an optional suggestion for one aspect. Each accepted
 * change goes straight into the AssertionStore that assertionsOf shares under one name, so the
 * list of aspects shows it without a save step here. The footer button only checks and goes back;
 * sending is done elsewhere.
 */
import Plus from 'lucide-react-native/icons/plus';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {isEncodable} from '../../charts/paipan/index.ts';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {t} from '../../ground/shell/I18n.ts';
import {router} from '../../ground/shell/router.ts';
import {type Assertion, assertionsOf} from './AssertionStore.ts';
import {ChartHead} from './ChartHead.tsx';

const MOST = 200;

/**
 * A master's judgement on one side of the asker's life. It is kept while it is written; "done" only looks whether it is complete.
 */
export const AssertionEditorPage = observer(function AssertionEditorPage() {
  const {paiPanId = 0, type1 = 0, type2 = 0, answer, labelId = ''} = usePageData<'AssertionEditorPage'>();
  // The initialiser runs on the first render only, so the page keeps its store even after a send
  // has dropped it from the shared map.
  const [store] = useState(() => assertionsOf({paiPanId, type1, type2, answer}));
  const [hasSuggestion, addSuggestion] = useState(false);
  const [isChecked, check] = useState(false);
  const said = store.of(labelId);
  const has = (part: keyof Assertion) => said[part].trim() !== '';
  // Three empty texts take the judgement back.
  const errors = {
    assertion: !has('assertion') && (has('inference') || has('suggestion')) ? t('bus.judgement.saveWarn') : '',
    inference: has('assertion') && !has('inference') ? t('bus.judgement.inferenceWarn') : '',
    suggestion: '',
  };
  // Errors are worked out on every render but stay hidden until a press fails. With a conclusion
  // and no grounds the first press shows the warning; once grounds are typed it vanishes, and the
  // next press leaves.
  const done = () => {
    if (errors.assertion || errors.inference) check(true);
    else router.goBack();
  };
  // Text that isEncodable refuses is not written, so the field's value stays as the store has it.
  const field = (part: keyof Assertion) => (
    <Field
      multiline
      counts
      maxLength={MOST}
      label={t(`bus.judgement.${part}`)}
      placeholder={t(`bus.judgement.${part}Hint`)}
      value={said[part]}
      onChangeText={text => isEncodable(text) && store.write(labelId, {[part]: text})}
      error={isChecked ? errors[part] : ''}
    />
  );
  return (
    <Page
      title={store.aspects.find(({id}) => id === labelId)?.name ?? ''}
      footer={<Button onPress={done}>{t('bus.judgement.done')}</Button>}
    >
      <ChartHead paiPanId={paiPanId} />
      <Card style={styles.form}>
        {field('assertion')}
        {field('inference')}
        {hasSuggestion || has('suggestion') ? (
          field('suggestion')
        ) : (
          <Button kind="plain" icon={Plus} onPress={() => addSuggestion(true)}>
            {t('bus.judgement.addSuggestion')}
          </Button>
        )}
      </Card>
    </Page>
  );
});

const styles = StyleSheet.create({form: {gap: 16}});
