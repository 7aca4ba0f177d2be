/*
 * Draws one answer as a row that opens its chart when pressed. The question and the time stand on
 * top, at most three lines of the answer below, and the subject with the asker's verdict at the
 * end. A chart without a question gets a substitute text, which is then not marked as written by
 * people.
 */
import {StyleSheet, View} from 'react-native';
import {PaiPanService, timestampFormat} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {colours, space, type} from '../../ground/skins/look.ts';
import type {UserReply} from './UserPageStore.ts';

/**
 * Keyed by the evaluation of the reply. Only 1 is drawn in the accent colour below.
 */
const VERDICTS: Record<number, string> = {1: '求测人评：准', 2: '求测人评：不准'};

/** An answer below the question that it belongs to, with what the asker has said of it. */
export function ReplyRow({reply}: {reply: UserReply}) {
  // A missing evaluation counts as 0. Neither 0 nor another number without an entry gives a
  // verdict, and the last line then ends after the subject.
  const verdict = VERDICTS[reply.evaluation ?? 0];
  return (
    <Press
      style={styles.row}
      pressedStyle={styles.pressed}
      onPress={() => void PaiPanService.goPaiPanPage(reply.paipanId)}
    >
      <View style={styles.head}>
        <AdaptorText byPeople={!!reply.paiPanName} numberOfLines={1} style={styles.question}>
          {reply.paiPanName || '没有写占问'}
        </AdaptorText>
        <AdaptorText style={styles.side}>{timestampFormat(reply.repTime, true)}</AdaptorText>
      </View>
      <AdaptorText byPeople numberOfLines={3} style={styles.text}>
        {reply.repText}
      </AdaptorText>
      <AdaptorText numberOfLines={1} style={styles.side}>
        {reply.type1Name}
        {verdict && (
          <AdaptorText style={reply.evaluation === 1 && {color: colours.accentStrong}}>{` · ${verdict}`}</AdaptorText>
        )}
      </AdaptorText>
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {alignItems: 'stretch', gap: 6, paddingHorizontal: space.padding, paddingVertical: 14},
  pressed: {backgroundColor: colours.ground},
  head: {flexDirection: 'row', alignItems: 'center', gap: 12},
  question: {flex: 1, fontSize: type.text, lineHeight: 22, fontWeight: '600', color: colours.ink},
  text: {fontSize: type.text, lineHeight: 23, color: colours.soft},
  side: {fontSize: type.side, lineHeight: 18, color: colours.faint},
});
