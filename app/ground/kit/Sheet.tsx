import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {type ReactElement, type ReactNode, useState} from 'react';
import {ActivityIndicator, ScrollView, StyleSheet, View} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {Recovering} from './frame/Recovering.tsx';
import {useBottomInset} from './frame/useBottomInset.ts';
import {LacksOfButton} from './Lacking.tsx';
import {Lacks, LacksInUse, type Sending, useSending} from './lacks.ts';
import {type OverlayOptions, showOverlay, useOverlay} from './overlay.tsx';
import {Press} from './Press.tsx';
import {askedUntil} from './press/asking.ts';
import {useRunning} from './press/useRunning.ts';
import {Sign} from './Sign.tsx';
import {Meanwhile} from './Meanwhile.tsx';

type SheetProps = {
  title?: string;
  /** Names the act at the right end of the head. */
  action?: string;
  /** Closes the sheet itself, with `useOverlay().close()`. While a promise that it returns is open, it takes no further press. */
  onAction?(): unknown;
  disabled?: boolean;
  /** As on a `Button`. What the sheet's fields lack it knows without. */
  missing?: Sending['missing'];
  /** A list of choices: it closes on the choice and has only a mark to close it without one. */
  choices?: boolean;
  /** The content reaches the edges and scrolls by itself, such as a list. */
  flush?: boolean;
  /** Stays in sight below the content while that scrolls. */
  footer?: ReactNode;
  children: ReactNode;
};

/** A sheet that rises from the bottom edge: `showSheet(<Sheet title="评价回答" action="提交" onAction={…}>…</Sheet>)`. */
export function Sheet({
  title = '',
  action,
  onAction,
  disabled,
  missing,
  choices = false,
  flush = choices,
  footer,
  children,
}: SheetProps) {
  const overlay = useOverlay();
  const inset = useBottomInset();
  const [lacks] = useState(() => new Lacks());
  // Content that needs code of its own is waited for, and asked for again, on the open sheet.
  const content = (
    <Recovering frame={failure => failure}>
      <Meanwhile
        fallback={
          <ActivityIndicator
            aria-label={readable('加载中', true)}
            style={styles.waiting}
            color={colours.accentStrong}
          />
        }
      >
        {children}
      </Meanwhile>
    </Recovering>
  );
  const sheet = (
    <View role="dialog" aria-label={readable(title, true)} style={[styles.sheet, {paddingBottom: inset + 8}]}>
      <View style={styles.head}>
        <View style={styles.side}>
          {!choices && (
            <Press style={styles.button} onPress={() => overlay.close()}>
              <AdaptorText numberOfLines={1} style={styles.cancel}>
                取消
              </AdaptorText>
            </Press>
          )}
        </View>
        <AdaptorText byApp role="heading" numberOfLines={2} style={styles.title}>
          {title}
        </AdaptorText>
        <View style={[styles.side, styles.end]}>
          {choices && (
            <Press aria-label="关闭" style={styles.button} onPress={() => overlay.close()}>
              <Sign icon={X} size={22} color={colours.soft} />
            </Press>
          )}
          {action !== undefined && (
            <Action disabled={disabled} missing={missing} onPress={onAction}>
              {action}
            </Action>
          )}
        </View>
      </View>
      <View style={styles.lacks}>
        <LacksOfButton lacks={lacks} />
      </View>
      {flush ? (
        content
      ) : (
        <ScrollView
          ref={lacks.scroll}
          style={styles.scroll}
          bounces={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.content}
        >
          {content}
        </ScrollView>
      )}
      {footer !== undefined && <View style={styles.footer}>{footer}</View>}
    </View>
  );
  return <LacksInUse value={lacks}>{sheet}</LacksInUse>;
}

type ActionProps = Pick<SheetProps, 'disabled' | 'missing'> & {children: string; onPress?(): unknown};

/** Sends what the sheet's fields say. */
const Action = observer(function Action({disabled = false, missing, onPress, children}: ActionProps) {
  const {isOff, press} = useSending({sends: true, missing, onPress});
  const {running, run} = useRunning(press);
  const off = disabled || running || isOff;
  return (
    <Press disabled={disabled} resting={running} aria-busy={running} style={styles.button} onPress={() => void run()}>
      <AdaptorText numberOfLines={1} style={[styles.action, {color: off ? colours.faint : colours.accentStrong}]}>
        {children}
      </AdaptorText>
    </Press>
  );
});

/**
 * Shows a sheet from the bottom edge. The back key and a press beside it close it without a choice. If its code comes with the
 * first use, `await waitedFor(import(…))` shows that the press was heard.
 */
export function showSheet(sheet: ReactElement, options?: Omit<OverlayOptions, 'place'>) {
  const shown = showOverlay(sheet, {...options, place: 'bottom'});
  askedUntil(shown.closed);
  return shown;
}

const styles = StyleSheet.create({
  waiting: {padding: 48},
  sheet: {
    flexShrink: 1,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  lacks: {paddingHorizontal: space.padding},
  head: {flexDirection: 'row', alignItems: 'center', minHeight: 56, paddingVertical: 8},
  // The same on both sides of the title, unless the act needs more: its words never break.
  side: {flexGrow: 1, minWidth: 88, alignItems: 'flex-start'},
  end: {alignItems: 'flex-end'},
  button: {paddingHorizontal: space.padding},
  title: {flexShrink: 1, fontSize: type.bar, fontWeight: '600', color: colours.ink, textAlign: 'center'},
  cancel: {fontSize: type.body, color: colours.soft},
  action: {fontSize: type.body, fontWeight: '600'},
  scroll: {flexGrow: 0, flexShrink: 1},
  content: {gap: 12, paddingHorizontal: space.padding, paddingTop: 4, paddingBottom: 8},
  footer: {gap: 8, paddingHorizontal: space.padding, paddingTop: 8},
});
