/*
 * Shows the notes on a chart and the sheet in which they are written. Both parts read the same
 * page handler: the edit button calls its checkSetDesc, isEditModal opens the editor, and typing
 * goes through setText until saveEdit is called. As observers they draw anew when the handler's
 * observable state changes.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Overlaid} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sheet} from '../../ground/kit/Sheet.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import type {ResultPageHandler} from './ResultPageHandler.ts';

/**
 * The most characters that the field takes; it shows the count as well.
 */
const LONGEST = 300;

type Props = {page: ResultPageHandler};

/** The owner's notes on a chart. Those on a plain chart are the owner's alone: others get nothing to read here. */
export const Notes = observer(function Notes({page}: Props) {
  const {myDescribe} = page.paipan;
  // Empty notes leave no card, and so no edit button either: first notes have to be begun from
  // elsewhere.
  if (!myDescribe) return null;
  // The edit button needs a saved chart and the right to describe it. Readers without that right
  // see the text alone.
  return (
    <Card>
      <View style={styles.head}>
        <AdaptorText role="heading" style={styles.title}>
          补充说明
        </AdaptorText>
        {page.isSave && page.canDescribe && (
          <Press aria-label="修改补充说明" reach={12} onPress={page.checkSetDesc}>
            <AdaptorText style={[styles.edit, {color: colours.accentStrong}]}>修改</AdaptorText>
          </Press>
        )}
      </View>
      <AdaptorText byPeople style={styles.text}>
        {myDescribe}
      </AdaptorText>
    </Card>
  );
});

/** The place to write it, while it is open. */
export const DescriptionEditor = observer(function DescriptionEditor({page}: Props) {
  // The handler alone decides whether the editor is open. Dismissing the overlay calls closeEdit
  // instead of hiding anything here.
  if (!page.isEditModal) return null;
  return (
    <Overlaid place="bottom" onDismiss={page.closeEdit}>
      <Editor page={page} />
    </Overlaid>
  );
});

const Editor = observer(function Editor({page}: Props) {
  // The field holds no text of its own: it shows page.text, so a draft that the handler brings
  // back appears at once.
  return (
    <Sheet title="补充说明" action="保存" onAction={page.saveEdit}>
      <Field
        autoFocus
        multiline
        counts
        maxLength={LONGEST}
        value={page.text}
        onChangeText={page.setText}
        placeholder="说说事情的来龙去脉"
      />
    </Sheet>
  );
});

const styles = StyleSheet.create({
  head: {flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center'},
  title: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  edit: {fontSize: type.text},
  text: {fontSize: type.text, lineHeight: 24, color: colours.soft, marginTop: 8},
});
