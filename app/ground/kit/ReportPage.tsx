import {type ReactNode, useState} from 'react';
import {StyleSheet} from 'react-native';
import {router} from '../shell/router.ts';
import {colours, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Button} from './Button.tsx';
import {Card} from './Card.tsx';
import {Chips} from './Chips.tsx';
import {Field} from './Field.tsx';
import {Lacking} from './Lacking.tsx';
import {Page} from './Page.tsx';

type Props = {
  title?: string;
  /** What is reported. */
  about: ReactNode;
  reasons: readonly string[];
  /** What the report still lacks in reasons and in words. */
  lacks(hasReason: boolean, hasWords: boolean): {reason?: string; words?: string};
  placeholder: string;
  /** Below the words. */
  children?: ReactNode;
  /** Tells how it went. The page is left unless this is false or fails. */
  send(reasons: string, words: string): Promise<boolean | void>;
};

const MOST = 300;

/** Tells the operator of something that shouldn't be there. */
export function ReportPage({title = '举报', about, reasons, lacks, placeholder, children, send}: Props) {
  /** The reasons in the order in which they were chosen. */
  const [chosen, setChosen] = useState<number[]>([]);
  const [words, setWords] = useState('');
  const choose = (index: number) =>
    setChosen(chosen.includes(index) ? chosen.filter(other => other !== index) : [...chosen, index]);
  const submit = async () => {
    if ((await send(chosen.map(index => reasons[index]).join(), words)) !== false) router.goBack();
  };
  const missing = lacks(chosen.length > 0, words.trim() !== '');
  return (
    <Page
      title={title}
      footer={
        <Button sends onPress={submit}>
          提交举报
        </Button>
      }
    >
      <Card title="举报的内容">
        <AdaptorText numberOfLines={4} style={styles.about}>
          {about}
        </AdaptorText>
      </Card>
      <Card title="原因">
        <Lacking words={missing.reason}>
          <Chips names={reasons} chosen={chosen} onChoose={choose} />
        </Lacking>
      </Card>
      <Card title="补充说明" style={styles.more}>
        <Field
          aria-label="补充说明"
          placeholder={placeholder}
          multiline
          maxLength={MOST}
          value={words}
          onChangeText={setWords}
          lacks={missing.words}
        />
        {children}
      </Card>
    </Page>
  );
}

const styles = StyleSheet.create({
  about: {fontSize: type.text, lineHeight: 23, color: colours.soft},
  more: {gap: 12},
});
