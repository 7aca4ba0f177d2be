import {observer} from 'mobx-react-lite';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {Row} from '../../ground/kit/Row.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import type {Board} from './records.ts';
import type {TopicForm} from './TopicForm.ts';

const PAID = 5000;
const BEGINNING = '付费前，大家只看得到标题和开头';
/** In tenths of a coin. */
const PRICES = [0, 10, 30, 60, 100];

type Paid = {text: string; onChange(text: string): void};

type Props = {
  form: TopicForm;
  forums: Board['forums'];
  tags: readonly string[];
  /** What only those read who have paid. Without it they pay for all but the beginning. */
  paid?: Paid;
};

/** Where a topic stands, what marks it, what it costs, and whether it bears a name. */
export const TopicChoices = observer(function TopicChoices({form, forums, tags, paid}: Props) {
  return (
    <>
      {forums.length > 1 && (
        <Card title="放在哪里">
          <Chips
            names={forums.map(({name}) => name)}
            chosen={forums.findIndex(({id}) => id === form.forumId)}
            onChoose={index => (form.forumId = forums[index].id)}
          />
        </Card>
      )}
      {tags.length > 0 && (
        <Card title="标签">
          <Chips
            names={tags}
            chosen={form.tags.map(tag => tags.indexOf(tag))}
            onChoose={index => form.toggleTag(tags[index])}
          />
        </Card>
      )}
      <Card title="读全文">
        <Chips
          names={PRICES.map(price => (price ? coinText(price) : '免费'))}
          chosen={PRICES.indexOf(form.price)}
          onChoose={index => form.setPrice(PRICES[index])}
        />
        {form.price > 0 && <Sold paid={paid} />}
      </Card>
      <Rows>
        <Row title="匿名发布" note="不显示您的头像和昵称" on={form.isAnonymous} onToggle={on => form.hide(on)} />
      </Rows>
    </>
  );
});

const Sold = ({paid}: Pick<Props, 'paid'>) => (
  <>
    {paid && (
      <Input
        multiline
        value={paid.text}
        onChangeText={paid.onChange}
        placeholder="付费后才能读的部分，可以不写"
        aria-label="付费内容"
        maxLength={PAID}
        style={styles.paid}
      />
    )}
    <AdaptorText style={styles.note}>
      {paid?.text.trim() ? '上面的正文大家都能读，这一段付费后才看得到' : BEGINNING}
    </AdaptorText>
  </>
);

const styles = StyleSheet.create({
  paid: {minHeight: 110, marginTop: 12, paddingVertical: 12, lineHeight: 26, textAlignVertical: 'top'},
  note: {marginTop: 12, fontSize: type.side, color: colours.faint},
});
