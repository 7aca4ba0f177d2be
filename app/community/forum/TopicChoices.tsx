/*
 * Lets the writer set the place, tags, price and name of a `TopicForm` by controls that read the
 * form and write straight back to it, with no state of their own here. Price and hidden name both
 * live in `form.terms`, whose setters clear the one when the other is chosen, so a touch on the
 * price card can switch the name row off, and the reverse.
 */
import {observer} from 'mobx-react-lite';
import type {ComponentProps} from 'react';
import {StyleSheet} from 'react-native';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Segments} from '../../ground/kit/Segments.tsx';
import {PriceChoice} from './PriceChoice.tsx';
import type {Board} from './records.ts';
import {forumsOf, type TopicForm} from './TopicForm.ts';

type Props = {
  form: TopicForm;
  boards: readonly Board[];
  tags: readonly string[];
  /** The part that only buyers read. Without it they pay for all but the beginning. */
  paid?: ComponentProps<typeof PriceChoice>['paid'];
};

/** Chooses where a topic stands, what marks it, what it costs, and whether it bears a name. */
export const TopicChoices = observer(function TopicChoices({form, boards, tags, paid}: Props) {
  // `indexOf` below finds the board by identity, which works because the form holds it by
  // reference and not as a deep observable.
  const {terms, board} = form;
  // With a single part the whole card for the place is missing, the choice of board included.
  // Moving to another board also sets the form to that board's first part.
  const forums = forumsOf(board);
  return (
    <>
      {forums.length > 1 && (
        <Card title="放在哪里" style={styles.places}>
          {boards.length > 1 && (
            <Segments
              label="板块"
              names={boards.map(({name}) => name)}
              chosen={boards.indexOf(board)}
              onChoose={index => form.moveTo(boards[index])}
            />
          )}
          <Chips
            label="放在哪里"
            names={forums.map(({name}) => name)}
            chosen={forums.findIndex(({id}) => id === form.forumId)}
            onChoose={index => (form.forumId = forums[index].id)}
          />
        </Card>
      )}
      {tags.length > 0 && (
        <Card title="标签">
          <Chips
            label="标签"
            names={tags}
            chosen={form.tags.map(tag => tags.indexOf(tag))}
            onChoose={index => form.toggleTag(tags[index])}
          />
        </Card>
      )}
      <Card title="读全文">
        <PriceChoice terms={terms} paid={paid} taste="付费前，大家只看得到标题和开头" />
      </Card>
      <Rows>
        <Row title="匿名发布" note="不显示您的头像和昵称" on={terms.isAnonymous} onToggle={on => terms.hide(on)} />
      </Rows>
    </>
  );
});

const styles = StyleSheet.create({places: {gap: 12}});
