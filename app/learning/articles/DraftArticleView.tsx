/*
 * Lists the drafts of one ArticleDrafts in two cards, first those kept on this device, then those
 * that the service keeps. The parent owns both the drafts and the selection, so a page around the
 * list can offer deletion of several at once, while a swipe deletes a single row through the same
 * delDraft. Waiting, failure and emptiness are shown only when neither card has a row. Pressing a
 * row hands it to goRichEditor.
 */
import {observer} from 'mobx-react-lite';
import {useEffect} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {useShown} from '../../ground/editor/useShown.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Hairline} from '../../ground/kit/Card.tsx';
import {MoreRows} from '../../ground/kit/MoreRows.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Selectable} from '../../ground/kit/Selectable.tsx';
import type {Selection} from '../../ground/kit/Selection.ts';
import {EmptyState, FailedState} from '../../ground/kit/States.tsx';
import {SwipeRow} from '../../ground/kit/SwipeRow.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {WaitingRows} from '../../ground/kit/Waiting.tsx';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {ArticleDraftRow, ArticleDrafts} from './ArticleDrafts.ts';
import {goRichEditor} from './goRichEditor.ts';

type Props = {
  vm: ArticleDrafts;
  selection: Selection<string>;
  /** The words, or the view, for an empty list. */
  empty?: string;
};

/** Articles that wait for their author: those that are still being written, and those that are ready. */
export const DraftArticleView = observer(function DraftArticleView({vm, selection, empty}: Props) {
  const {editing, publishing} = vm;
  // Loads for the first time and again if the parent passes another vm; the hook below asks for
  // the same load on a return, since the editor may have changed the drafts meanwhile.
  useEffect(() => void vm.load(), [vm]);
  useReturn(() => void vm.load());
  const {rows, state} = publishing;
  // No page and no failure counts as waiting even before a request has started, so the words for
  // an empty list don't flash up on the first render.
  const isWaiting = !publishing.page && state !== 'failed';
  // One draft on the phone is enough to skip these placeholders: with editing holding 1 row and
  // the service out of reach, that row still shows. Failure is tested before emptiness, because an
  // empty list after a failure says nothing about what the service holds.
  if (!editing.length && !rows.length) {
    if (isWaiting) return <WaitingRows picture="square" count={4} />;
    if (state === 'failed') return <FailedState text="草稿没有打开，请检查网络" onPress={() => vm.load()} />;
    return empty === undefined ? null : <EmptyState text={empty} action="写文章" onPress={() => void goRichEditor()} />;
  }
  return (
    <>
      <Part title="待编辑" note="只在这台设备上" rows={editing} vm={vm} selection={selection} />
      <Part title="待发布" note="换了手机也在" rows={rows} vm={vm} selection={selection}>
        {state !== 'end' && <MoreRows list={publishing} />}
      </Part>
    </>
  );
});

type PartProps = Props & {title: string; note: string; rows: readonly ArticleDraftRow[]; children?: React.ReactNode};

const Part = observer(function Part({title, note, rows, vm, selection, children}: PartProps) {
  // A part without rows stays as long as it has children. The second part thus keeps its card for
  // MoreRows until the state is 'end'; then its child is false, and with no rows the whole card
  // goes.
  if (!rows.length && !children) return null;
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <AdaptorText role="heading" style={styles.name}>
          {title}
        </AdaptorText>
        <AdaptorText style={styles.note}>{note}</AdaptorText>
      </View>
      {rows.map((row, index) => (
        <View key={row.key}>
          {index > 0 && <Hairline />}
          <Selectable selection={selection} id={row.key}>
            <SwipeRow
              acts={[{text: '删除', danger: true, asks: '确定删除', onPress: () => void vm.delDraft([row.key])}]}
            >
              <DraftRow row={row} />
            </SwipeRow>
          </Selectable>
        </View>
      ))}
      {children}
    </Card>
  );
});

/**
 * An empty title is replaced by the app's own words, and byPeople is off for them because nobody
 * wrote them. The beginning is left out when empty, so that it takes up no line.
 */
function DraftRow({row}: {row: ArticleDraftRow}) {
  const source = useShown(row.cover);
  return (
    <Press activeOpacity={0.7} style={styles.row} onPress={() => void goRichEditor(row)}>
      <View style={styles.texts}>
        <AdaptorText byPeople={!!row.title} numberOfLines={2} style={styles.title}>
          {row.title || '暂无标题'}
        </AdaptorText>
        {row.beginning !== '' && (
          <AdaptorText byPeople numberOfLines={1} style={styles.beginning}>
            {row.beginning}
          </AdaptorText>
        )}
        <AdaptorText style={styles.note}>{timestampFormat(row.at)}</AdaptorText>
      </View>
      {source && <Image aria-hidden source={{uri: source}} style={styles.cover} />}
    </Press>
  );
}

const styles = StyleSheet.create({
  card: {padding: 0},
  head: {flexDirection: 'row', alignItems: 'baseline', gap: 8, paddingHorizontal: space.padding, paddingTop: 14},
  name: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: space.padding, paddingVertical: 12},
  texts: {flex: 1, gap: 4},
  title: {fontSize: type.body, lineHeight: 23, color: colours.ink},
  beginning: {fontSize: type.text, lineHeight: 22, color: colours.soft},
  note: {fontSize: type.side, lineHeight: 18, color: colours.faint},
  cover: {width: 72, height: 54, borderRadius: 8, backgroundColor: colours.ground},
});
