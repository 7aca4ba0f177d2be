import {type ReactNode, useState} from 'react';
import {StyleSheet, type TextInputProps, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Button} from './Button.tsx';
import {useBottomInset} from './frame/useBottomInset.ts';
import {Input} from './Input.tsx';
import {Lacking} from './Lacking.tsx';
import {Lacks, LacksInUse} from './lacks.ts';
import {useOverlay} from './overlay.tsx';
import {showSheet} from './Sheet.tsx';
import {inFront} from './Press.tsx';
import {useDraft} from './useDraft.ts';
import {growing} from './webStyle.ts';
import {readable} from '../shell/I18n.ts';

type Props = Pick<TextInputProps, 'placeholder' | 'maxLength'> & {
  /** Under this name and id the text waits for another time. */
  draft: readonly [name: string, id: string | number];
  /** What the button says that sends the text. */
  action?: string;
  /** Choices that go with the text, such as 匿名. They stand beside the button. */
  choices?: ReactNode;
  /** More to say, below the text. */
  children?: ReactNode;
  /** Whether the text has got through: until then the sheet stays, with everything in it. Tells by itself what went wrong. */
  onSend(text: string): Promise<boolean>;
};

/** So many signs before the end the writer learns of it. */
const NEAR = 50;

/** A few lines to write right above the keyboard: a message, a reply. */
export function WritingSheet({draft, action = '发送', choices, children, onSend, placeholder, maxLength}: Props) {
  const [text, write, sent] = useDraft(...draft);
  const overlay = useOverlay();
  const inset = useBottomInset();
  const [lacks] = useState(() => new Lacks());
  const send = async () => {
    if (!(await onSend(text))) return;
    sent();
    overlay.close();
  };
  const sheet = (
    <View role="dialog" aria-label={readable(placeholder, true)} style={[styles.sheet, {paddingBottom: inset + 8}]}>
      <Lacking words={!text.trim() && '请写点什么'}>
        <Input
          autoFocus
          multiline
          aria-label={placeholder}
          placeholder={placeholder}
          maxLength={maxLength}
          value={text}
          onChangeText={write}
          style={styles.input}
        />
      </Lacking>
      {children}
      <View style={styles.acts}>
        <View style={styles.choices}>{choices}</View>
        {maxLength !== undefined && text.length > maxLength - NEAR && (
          <AdaptorText style={styles.count}>
            {text.length}/{maxLength}
          </AdaptorText>
        )}
        <Button small sends onPress={send}>
          {action}
        </Button>
      </View>
    </View>
  );
  return <LacksInUse value={lacks}>{sheet}</LacksInUse>;
}

WritingSheet.show = (props: Props) => showSheet(<WritingSheet {...props} />);

const styles = StyleSheet.create({
  sheet: {
    gap: 6,
    padding: space.margin,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: colours.card,
  },
  acts: {...inFront, flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 4},
  choices: {flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 20},
  count: {fontSize: type.side, color: colours.faint, fontVariant: ['tabular-nums']},
  input: {
    minHeight: 96,
    maxHeight: 160,
    padding: 12,
    borderRadius: 10,
    fontSize: type.body,
    lineHeight: 24,
    textAlignVertical: 'top',
    backgroundColor: colours.ground,
    ...growing,
  },
});
