import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Field} from '../../ground/kit/Field.tsx';
import {Overlaid} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {ResultPageHandler} from './ResultPageHandler.ts';

const LONGEST = 1000;

/** The owner's notes on a chart. */
export const EditDescription = observer(function EditDescription({page}: {page: ResultPageHandler}) {
  const {myDescribe} = page.paipan;
  const canEdit = page.isSave && page.isOwner;
  // Notes on a plain chart are its owner's alone: others get nothing to read here.
  if (!myDescribe && !canEdit) return null;
  return (
    <Card>
      <View style={styles.head}>
        <AdaptorText style={styles.title}>详细描述</AdaptorText>
        {canEdit && (
          <Press reach={12} onPress={page.checkSetDesc}>
            <AdaptorText style={styles.edit}>{myDescribe ? '修改' : '填写'}</AdaptorText>
          </Press>
        )}
      </View>
      <AdaptorText style={[styles.text, !myDescribe && styles.empty]}>{myDescribe || '卦主尚未填写'}</AdaptorText>
      {page.isEditModal && (
        <Overlaid place="bottom" onDismiss={page.closeEdit}>
          <Editor page={page} />
        </Overlaid>
      )}
    </Card>
  );
});

const Editor = observer(function Editor({page}: {page: ResultPageHandler}) {
  const {bottom} = useSafeAreaInsets();
  return (
    <View role="dialog" aria-label="详细描述" style={[styles.sheet, {paddingBottom: space.padding + bottom}]}>
      <AdaptorText role="heading" style={[styles.title, styles.sheetTitle]}>
        详细描述
      </AdaptorText>
      <Field
        autoFocus
        multiline
        maxLength={LONGEST}
        value={page.text}
        onChangeText={page.setText}
        placeholder="说说事情的来龙去脉"
      />
      <View style={styles.buttons}>
        <Button kind="soft" style={styles.button} onPress={page.closeEdit}>
          {t('public.confirm.cancel')}
        </Button>
        <Button style={styles.button} onPress={page.saveEdit}>
          保存
        </Button>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  head: {flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', marginBottom: 6},
  title: {fontSize: type.text, fontWeight: '600', color: colours.ink},
  edit: {fontSize: type.side, color: colours.accent},
  text: {fontSize: type.text - 1, lineHeight: 22, color: colours.soft},
  empty: {color: colours.faint},
  sheet: {
    backgroundColor: colours.card,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    padding: space.padding,
    gap: space.padding,
  },
  sheetTitle: {textAlign: 'center'},
  buttons: {flexDirection: 'row', gap: 12},
  button: {flex: 1, justifyContent: 'center'},
});
