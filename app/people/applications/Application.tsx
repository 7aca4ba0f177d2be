/*
 * Loads an application and chooses what to show by its status: a notice while it is under review,
 * a notice with an edit button once it has passed, and the caller's form in the remaining cases.
 * The form gets the data sent before and `onSent`, which it must call after a successful
 * submission. That starts a new load, whose status decides the next view.
 */
import {type ReactNode, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {colours, type} from '../../ground/skins/look.ts';

type Answer<Data> = {applyData?: Data; applyStatus: number; reason: string};

type Props<Data> = {
  title: string;
  load(): Promise<Answer<Data>>;
  /** The text once it has passed. */
  passed: string;
  /** The form, filled in with what was sent before. */
  form(data: Data | undefined, onSent: () => void, head: ReactNode): ReactNode;
};

/** The state of an application, by the numbers of the wire. */
const ADAPTING = 2;
const REJECT = 4;
const PASS = 5;

/** An application that the operator decides: its form, and after it what has become of it. */
export function Application<Data>({title, load, passed, form}: Props<Data>) {
  // Both states live outside `LoadedPage`, so they outlast its remount.
  const [sent, send] = useState(0);
  const [isEditing, edit] = useState(false);
  // Leaves editing too, or an answer that still says passed would open the form again instead of
  // the notice.
  const onSent = () => {
    edit(false);
    send(sent + 1);
  };
  // A new `key` makes React mount `LoadedPage` afresh, from 0 to 1 after the first submission, and
  // the form inside loses its old state with it.
  return (
    <LoadedPage key={sent} load={load} title={title}>
      {({applyData, applyStatus, reason}) => {
        // Comes before the check for editing, so no form is offered during a review.
        if (applyStatus === ADAPTING)
          return (
            <Page title={title}>
              <Card title="正在审核">
                <AdaptorText style={styles.text}>结果会发消息给您，一般需要 1 到 3 个工作日。</AdaptorText>
              </Card>
            </Page>
          );
        // Pressing the button only sets `isEditing`; the same answer then falls through to the
        // form, filled with `applyData`.
        if (applyStatus === PASS && !isEditing)
          return (
            <Page
              title={title}
              footer={
                <Button kind="soft" onPress={() => edit(true)}>
                  修改资料
                </Button>
              }
            >
              <Card title="已通过">
                <AdaptorText style={styles.text}>{passed}</AdaptorText>
              </Card>
            </Page>
          );
        // `false` for any status but a rejection, which React renders as nothing.
        const head = applyStatus === REJECT && (
          <Card title="上次没有通过">
            <AdaptorText style={styles.text}>{reason}</AdaptorText>
          </Card>
        );
        return form(applyData, onSent, head);
      }}
    </LoadedPage>
  );
}

const styles = StyleSheet.create({text: {fontSize: type.text, lineHeight: 24, color: colours.soft}});
