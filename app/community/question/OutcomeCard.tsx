/*
 * Draws one asker's verdict on a reading: who gave it and when, the text of the reading with a
 * stamp for the evaluation, and the reason if there is one. The card itself leads to the reading
 * below the question, by the ids of the chart and of the reading. With toOthers set, a second
 * press at its foot leads to the page of the same reading's outcomes instead, by labId. It holds
 * no state; everything comes from the outcome passed in.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import type {Reply} from '../../ground/network/contract.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Stamp} from './Stamp.tsx';
import {reasonOf} from './talk.ts';

/**
 * Taken from the reply type of the endpoint, so a change to the contract shows up here as a type
 * error instead of drifting apart.
 */
export type Outcome = Reply<'publicPaiPan', 'getLabData'>['exprInfoArr'][number];

type Props = {
  outcome: Outcome;
  /** Leads to how the same reading has done for others; not on the page that shows it. */
  toOthers?: boolean;
};

/** How a reading has come true for an asker. It leads to the reading below their question. */
export const OutcomeCard = ({outcome, toOthers = false}: Props) => {
  const {paiPanId, addTime, evaluation, lySubExpr, exprReply} = outcome;
  // The id here belongs to the reading, not to the outcome or the chart. It is renamed to the name
  // under which the floor page expects it.
  const {id: lySubExprId, srcTrueResult, labelName, labId} = lySubExpr;
  const {user} = exprReply;
  // An empty reason leaves out its whole box, which would otherwise stand as a blank coloured
  // strip because of its padding.
  const reason = reasonOf(exprReply.exprReply);
  // Without toOthers the foot is false, so no second press is drawn.
  return (
    <Card
      onPress={() => void gotoCheck('floorDetailPage', undefined, {paiPanId, lySubExprId})}
      foot={
        toOthers && (
          <Press reach={8} style={styles.more} onPress={() => void gotoCheck('labDetailPage', undefined, {labId})}>
            <AdaptorText style={[styles.moreText, {color: colours.accentStrong}]}>
              {`${labelName}：别人应验了吗？`}
            </AdaptorText>
          </Press>
        )
      }
    >
      <View style={styles.head}>
        <Avatar source={{uri: user.headPhotoSource}} name={user.name} emblem={user.emblem} size={24} />
        <AdaptorText asWritten numberOfLines={1} style={styles.name}>
          {user.name}
        </AdaptorText>
        <AdaptorText style={styles.time}>{timestampFormat(addTime)}</AdaptorText>
      </View>
      <View style={styles.reading}>
        <AdaptorText style={styles.text}>{srcTrueResult}</AdaptorText>
        <Stamp evaluation={evaluation} />
      </View>
      {reason !== '' && (
        <AdaptorText byPeople style={styles.reason}>
          {reason}
        </AdaptorText>
      )}
    </Card>
  );
};

/**
 * The name takes the free width and is cut after one line, which keeps the time in sight at the
 * end of the row.
 */
const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', gap: 8},
  name: {flex: 1, fontSize: type.side, color: colours.soft},
  time: {fontSize: type.side, color: colours.faint},
  reading: {flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 8},
  text: {flex: 1, fontSize: type.body, lineHeight: 26, color: colours.ink},
  reason: {
    marginTop: 10,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: type.text,
    lineHeight: 22,
    color: colours.soft,
    backgroundColor: colours.ground,
  },
  more: {alignSelf: 'flex-start', marginTop: 12},
  moreText: {fontSize: type.side},
});
