import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {isBzPaiPan, isLyPaiPan, timestampFormat} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {getLength} from '../../ground/shell/textLength.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Avatar, levelText} from '../../ground/kit/person/Avatar.tsx';
import {PersonName} from '../../ground/kit/person/PersonName.tsx';
import {Judgements} from '../judgements/index.ts';
import {Acts} from './Acts.tsx';
import {FateAdvice} from './FateAdvice.tsx';
import {isDivine, markOf} from './floors.ts';
import {Reasoning} from './Reasoning.tsx';
import type {MasterReply} from './records.ts';
import {Rewards} from './Rewards.tsx';
import {Stamp} from './Stamp.tsx';
import {isPerson} from './talk.ts';
import {Talk} from './Talk.tsx';
import type {Thread} from './Thread.ts';

/** Of their answers to charts of this type. */
function accuracyOf({zyData}: MasterReply, paiPanTypeId: number) {
  if (isLyPaiPan(paiPanTypeId)) return zyData?.accuracyRate;
  return isBzPaiPan(paiPanTypeId) ? zyData?.bzAccuracyRate : undefined;
}

/** What makes somebody's answer worth reading, in a line. */
function standingOf(answer: MasterReply, paiPanTypeId: number) {
  const {zyData, isNewUser} = answer;
  const rate = accuracyOf(answer, paiPanTypeId);
  const parts = [
    levelText(zyData?.levels?.masterLevel) ?? (isNewUser && t('bus.question.newcomer')),
    rate ? `${t('bus.question.accuracy')} ${Math.round(rate)}%` : '',
  ];
  return parts.filter(Boolean).join(' · ');
}

/** A master's answer to the question, with all that was said about it. */
export const Answer = observer(function Answer({thread, answer}: {thread: Thread; answer: MasterReply}) {
  const {user, replyContent, judgements, replyTime, floorNum} = answer;
  const isOwn = isPerson(user.id, thread.reader.userId);
  return (
    <View style={[styles.card, thread.isNew('pprIds', answer.id) && {borderColor: colours.accent}]}>
      <View style={styles.head}>
        <Avatar emblem={user.emblem} source={user.headPhotoSource} name={user.nickName} userId={user.id} />
        <View style={styles.person}>
          <View style={styles.line}>
            <PersonName name={user.nickName} userId={user.id} style={styles.name} />
            {(isOwn || answer.isInviteMaster) && (
              <AdaptorText style={[styles.own, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
                {t(`bus.question.${isOwn ? 'mine' : 'invited'}`)}
              </AdaptorText>
            )}
            <AdaptorText style={styles.note}>
              {t('bus.question.floor', {number: floorNum})} · {timestampFormat(replyTime, true)}
            </AdaptorText>
          </View>
          <AdaptorText numberOfLines={1} style={styles.note}>
            {standingOf(answer, thread.chart.paiPanTypeId)}
          </AdaptorText>
        </View>
        <Stamp evaluation={markOf(answer.exprReplys)} isDivine={isDivine(answer.exprReplys, thread.viewer.askerId)} />
      </View>
      {judgements?.length ? (
        <Judgements judgements={judgements} />
      ) : (
        <Words text={replyContent} isWhole={thread.isPictured || thread.isAsker || isOwn || thread.total < MANY} />
      )}
      <Reasoning thread={thread} answer={answer} />
      <FateAdvice thread={thread} answer={answer} />
      <Talk thread={thread} floor={answer} />
      <Rewards rewards={answer.rewards} viewerId={thread.reader.userId} isNew={id => thread.isNew('rewardIds', id)} />
      <Acts thread={thread} floor={answer} />
    </View>
  );
});

/** From so many signs on only the beginning of an answer is shown. */
const LONG = 260;
const BEGINNING = 9;
const MANY = 4;

/** Among many answers a long one leaves the next in reach. Its asker, who has waited for it, reads it whole, and so does whoever gets a picture of it. */
function Words({text, isWhole}: {text: string; isWhole: boolean}) {
  const [isOpen, open] = useState(false);
  const isCut = !isWhole && !isOpen && getLength(text) > LONG;
  return (
    <>
      <AdaptorText byPeople selectable numberOfLines={isCut ? BEGINNING : undefined} style={styles.text}>
        {text}
      </AdaptorText>
      {isCut && (
        <Press reach={10} style={styles.more} onPress={() => open(true)}>
          <AdaptorText style={[styles.moreText, {color: colours.accentStrong}]}>{t('bus.question.whole')}</AdaptorText>
        </Press>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    margin: space.margin,
    marginBottom: 0,
    padding: space.padding,
    paddingBottom: 6,
    borderRadius: space.radius,
    borderWidth: 1,
    borderColor: colours.card,
    backgroundColor: colours.card,
  },
  head: {flexDirection: 'row', alignItems: 'center', gap: 10},
  person: {flex: 1},
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8},
  name: {flexShrink: 1, fontSize: type.body, lineHeight: 23, fontWeight: '600', color: colours.ink},
  own: {paddingHorizontal: 5, borderRadius: 4, fontSize: type.caption, lineHeight: 16, overflow: 'hidden'},
  note: {fontSize: type.side, lineHeight: 19, color: colours.faint},
  more: {alignSelf: 'flex-start', marginTop: 2},
  moreText: {fontSize: type.text, lineHeight: 24},
  text: {marginTop: 10, fontSize: type.body, lineHeight: 27, color: colours.ink},
});
