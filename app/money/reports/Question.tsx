/*
 * Shows the two parts of a report that don't depend on its being bought: the question with figures
 * on its answers, and the masters to ask next. Both only read what they are given. A question
 * without replies gets a single line in place of the figures, and an empty list of masters draws
 * nothing.
 */
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Figure, Tiles} from '../../ground/kit/Tiles.tsx';
import {getAvatar} from '../../ground/network/getAvatar.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {AttentionButton} from '../../people/relations/index.ts';
import type {Report} from './Report.ts';

/** An answer within so many minutes is worth a word. */
const FAST = 30;

/** What was asked, and how much has been said about it. */
export const Question = ({report}: {report: Report}) => {
  // `textCount` comes in thousands: 1.234 is shown as 1234 字, rounded because the product may not
  // be whole. `fastReplyTime` is in minutes and looked at only when there are replies: 29 is
  // mentioned, 30 is not, and 0 is raised to 1 so that nobody reads of an answer in 0 minutes.
  const {desc, replyCount, textCount, exchanges, rewardCount, fastReplyTime} = report;
  return (
    <Card>
      <AdaptorText byPeople style={styles.question}>
        {desc}
      </AdaptorText>
      {replyCount > 0 ? (
        <>
          <Tiles>
            <Figure value={replyCount} unit=" 位" label="大师解读" />
            <Figure value={Math.round(textCount * 1000)} unit=" 字" label="一共写了" />
            <Figure value={exchanges} unit=" 次" label="来回交流" />
            <Figure value={rewardCount} unit=" 次" label="获得打赏" />
          </Tiles>
          {fastReplyTime < FAST && (
            <AdaptorText style={styles.note}>最快的一位 {Math.max(1, fastReplyTime)} 分钟就回答了</AdaptorText>
          )}
        </>
      ) : (
        <AdaptorText style={styles.note}>这一问没有等到大师解读，报告只从卦象来写</AdaptorText>
      )}
    </Card>
  );
};

/** The masters to turn to with the next question of this kind. */
export const Masters = ({masters}: {masters: Report['master']}) =>
  masters.length > 0 && (
    <Rows>
      <Card style={styles.head}>
        <SectionHead title="可以再请教" note="同类占问说得准的大师" />
      </Card>
      {masters.map(({id, nickName, avatar, desc}) => (
        <PersonRow
          key={id}
          name={nickName}
          picture={getAvatar(avatar)}
          note={desc}
          right={<AttentionButton userId={id} />}
          onPress={() => void gotoCheck('UserDataPage', undefined, {userId: id})}
        />
      ))}
    </Rows>
  );

/**
 * `head` drops the card's own margin, since it stands inside `Rows` with the people below it.
 */
const styles = StyleSheet.create({
  question: {marginBottom: 16, fontSize: type.title, lineHeight: 28, fontWeight: '600', color: colours.ink},
  note: {marginTop: 12, fontSize: type.side, lineHeight: 20, color: colours.soft},
  head: {margin: 0, paddingBottom: space.margin},
});
