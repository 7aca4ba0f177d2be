/*
 * Takes a typed number and casts a chart from it. The page data becomes an entity, one action
 * object is built on that entity, and the footer button hands the typed text to the action's
 * skipPage. The question, its error and the busy flag are read from the action, which observer
 * follows, while the number itself stays in local state.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {useEntryEnds} from '../../paipan/index.ts';
import {qiguaEntity} from '../QiguaEntity.ts';
import {ResultPageAction} from '../ResultPageAction.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Button} from '../../../ground/kit/Button.tsx';
import {Card} from '../../../ground/kit/Card.tsx';
import {Field} from '../../../ground/kit/Field.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {usePageData} from '../../../ground/kit/usePageData.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {QuestionField} from '../../inputs/index.ts';

/** Casts with a number that somebody has in mind, or asks about. */
export const NumberQiuCe = observer(function NumberQiuCe() {
  const entity = qiguaEntity(usePageData<'page_numberQiuCe'>());
  // Built once by the initialiser. A new action on each render would lose the question typed so
  // far.
  const [action] = useState(() => new ResultPageAction(entity));
  // Kept as text, so leading zeros survive: "007" reaches skipPage with its three characters.
  const [typed, setTyped] = useState('');
  useEntryEnds();
  const {type1Name, type2Name, text} = entity;
  // Empty names drop out before the join, so a lone type1Name stands without a dash.
  const title = [type1Name, type2Name].filter(Boolean).join('-') || '数字起卦';
  return (
    <Page
      title={title}
      name="数字起卦页"
      footer={
        <Button busy={action.isQiguaing} onPress={() => action.skipPage(typed)}>
          开始起卦
        </Button>
      }
    >
      <Card>
        <QuestionField value={action.desc} onChangeText={action.setDesc} error={action.descError} />
        <AdaptorText style={styles.advice}>
          {text ? '静下心来，想着要问的事，输入要预测的号码' : '静下心来，想着这件事，写下心里出现的第一串数字'}
        </AdaptorText>
        <Field
          aria-label="数字"
          inputMode="numeric"
          maxLength={12}
          placeholder={text || '1 到 12 位数字'}
          value={typed}
          onChangeText={setTyped}
        />
      </Card>
    </Page>
  );
});

const styles = StyleSheet.create({
  advice: {marginVertical: 16, fontSize: type.side, lineHeight: 20, textAlign: 'center', color: colours.soft},
});
