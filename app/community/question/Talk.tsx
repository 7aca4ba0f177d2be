import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Lock from 'lucide-react-native/icons/lock';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {type HostInstance, StyleSheet, View} from 'react-native';
import {timestampFormat} from '../../charts/paipan/index.ts';
import {PersonName} from '../../ground/kit/person/PersonName.tsx';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Menu} from '../../ground/kit/Menu.tsx';
import {inFront, Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {readable, t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {FeedbackEvaluation} from './evaluations.ts';
import {wordEntries} from './floorMenu.tsx';
import {RuleLink} from './RuleLink.tsx';
import {type Floor, isPerson, MANAGER, talkOf, type Word} from './talk.ts';
import {tellShut} from './tellShut.ts';
import type {Thread} from './Thread.ts';

const {ACCURATE} = FeedbackEvaluation;

/** So much is read at a glance; a longer talk opens with a press. */
const SHORT = 4;

/** The words below an answer, between the asker, its author and others. */
export const Talk = observer(function Talk({thread, floor}: {thread: Thread; floor: Floor}) {
  const [isLong, setLong] = useState(false);
  const {words, withheld} = talkOf(floor, thread.reader);
  const [found] = useState(words.length);
  // The latest words, or those that a message has led to, are never behind a press.
  const isShort = words.length <= SHORT + 1 || words.length > found || words.some(word => isNewIn(thread, word));
  const shown = isLong || isShort ? words : words.slice(0, SHORT);
  const isSealed = floor.dataType === 2 && !!floor.decrypt && isPerson(floor.userId, thread.reader.userId);
  if (!words.length && !withheld && !isSealed) return null;
  return (
    <View style={styles.box}>
      {withheld > 0 && (
        <View style={styles.line}>
          <Sign icon={Lock} size={15} color={colours.soft} />
          <AdaptorText style={styles.note}>{t('bus.question.withheld', {count: withheld})}</AdaptorText>
        </View>
      )}
      {isSealed && (
        <View style={styles.line}>
          <Sign icon={Lock} size={15} color={colours.soft} />
          <AdaptorText style={styles.note}>
            {t('bus.question.sealed')}
            <AdaptorText style={styles.sealed}>{floor.decrypt}</AdaptorText>
          </AdaptorText>
        </View>
      )}
      {shown.map(word => (
        <Said key={`${word.type} ${word.record.id}`} thread={thread} floor={floor} word={word} />
      ))}
      {shown.length === words.length && floor.moreReplyData && (
        <Press reach={10} style={styles.more} onPress={() => void thread.readOn(floor).catch(() => {})}>
          <AdaptorText style={[styles.note, {color: colours.accentStrong}]}>{t('bus.question.readOn')}</AdaptorText>
        </Press>
      )}
      {shown.length < words.length && (
        <Press reach={10} style={styles.more} onPress={() => setLong(true)}>
          <AdaptorText style={[styles.note, {color: colours.accentStrong}]}>
            {t('bus.question.allWords', {count: words.length})}
          </AdaptorText>
        </Press>
      )}
    </View>
  );
});

const isNewIn = (thread: Thread, {record, head}: Word) => thread.isNew(record === head ? 'erIds' : 'srIds', record.id);

/** A date at the end of a line goes to the next one whole. */
const unbroken = (date: string) => date.replaceAll('-', '-\u2060');

type Props = {thread: Thread; floor: Floor; word: Word};

const Said = observer(function Said({thread, floor, word}: Props) {
  const {record, head, by, to, acts, type: kind} = word;
  const {userId, askerId} = thread.reader;
  const isManager = by.id === MANAGER;
  const nameOf = ({id, nickName}: Word['by']) => {
    if (isPerson(id, userId)) return readable(t('bus.question.you'));
    // People who hide have no id. Their name is a word such as 求测人, which is translated.
    return id ? nickName : readable(nickName);
  };
  const isHead = record === head;
  const isNew = isNewIn(thread, word);
  // In a talk of two everybody knows who is meant.
  const isAddressed = !isHead && to && kind !== 'pumpAsk_reply' && kind !== 'thanksReply' && !isPerson(to.id, by.id);
  const judgement = isHead && head.evaluation > 0 ? t(`bus.question.judgement.${head.evaluation}`) : '';
  const entries = wordEntries(thread, floor, word);
  const answer = (act: (typeof acts)[number]) => thread.pen.write({kind: act, to: by, floor, word});
  const isShut = thread.viewer.isOver && thread.isAsker && !isPerson(by.id, userId);
  const press = acts.length ? () => answer(acts[0]) : isShut ? () => tellShut(thread.chart.id) : undefined;
  // Others' remarks can be answered as well, but nobody waits for that: it stands in the menu.
  const expected = acts.filter(act => act !== 'srComment' && act !== 'reply');
  /** A message leads here. */
  const hold = (view: HostInstance) => {
    thread.word ??= view;
    return () => void (thread.word === view && (thread.word = undefined));
  };
  return (
    <View ref={isNew ? hold : undefined} collapsable={!isNew} style={!isHead && styles.below}>
      <View style={styles.word}>
        <AdaptorText
          byPeople
          // A press on what somebody has said answers it. Then the menu copies it.
          selectable={!press}
          {...byTouch}
          style={styles.text}
          onPress={press}
        >
          <PersonName
            inline
            name={isManager ? readable(t('bus.question.manager')) : nameOf(by)}
            // Nobody has to be led to themselves.
            userId={isPerson(by.id, userId) ? undefined : by.id}
            style={[styles.name, isManager && {color: colours.accentStrong}]}
          />
          {isPerson(by.id, askerId) && !isPerson(by.id, userId) && (
            <AdaptorText style={[styles.role, {color: colours.accentStrong}]}> {t('bus.question.asker')}</AdaptorText>
          )}
          {isAddressed && <AdaptorText style={styles.name}> 回复 {nameOf(to)}</AdaptorText>}
          <AdaptorText style={styles.time}>{` ${unbroken(timestampFormat(record.replyTime, true))}  `}</AdaptorText>
          {judgement && <AdaptorText style={styles.judgement}>{judgement} </AdaptorText>}
          {word.text}
          {isNew && <AdaptorText style={styles.new}>{`  ${t('bus.question.new')}`}</AdaptorText>}
        </AdaptorText>
        <Menu small label={t('bus.question.wordMenu', {name: by.nickName})} rows={entries}>
          <View style={styles.sign}>
            <Sign icon={Ellipsis} size={16} color={colours.outline} />
          </View>
        </Menu>
      </View>
      {isNew && record === head && head.evaluation === ACCURATE && isPerson(floor.userId, userId) && (
        <AdaptorText style={styles.note}>
          断准了！打赏怎么算，看
          <RuleLink rule="rewardRules" />
        </AdaptorText>
      )}
      {expected.length > 0 && (
        <View style={styles.acts}>
          {expected.map(act => {
            const press = () => answer(act);
            // The asker waits for this answer, so it gets a button. All others are plain words.
            return act === 'pumpAsk_reply' ? (
              <Button key={act} small kind="soft" onPress={press}>
                {t(`bus.question.act.${act}`)}
              </Button>
            ) : (
              <Press key={act} reach={10} onPress={press}>
                <AdaptorText style={[styles.act, {color: colours.accentStrong}]}>
                  {t(`bus.question.act.${act}`)}
                </AdaptorText>
              </Press>
            );
          })}
        </View>
      )}
    </View>
  );
});

/** Keys and screen readers find the act of a word in a button or its menu: a link can't hold that of the writer. */
const byTouch: object = {role: undefined, tabIndex: -1};

const styles = StyleSheet.create({
  box: {
    gap: 10,
    marginTop: 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 8,
    backgroundColor: colours.ground,
  },
  line: {flexDirection: 'row', alignItems: 'flex-start', gap: 6},
  note: {flexShrink: 1, fontSize: type.side, lineHeight: 20, color: colours.soft},
  sealed: {fontSize: type.side, color: colours.ink},
  more: {alignSelf: 'flex-start'},
  word: {flexDirection: 'row', alignItems: 'flex-start', gap: 8},
  // The reply to a word stands below it.
  below: {marginTop: -2, paddingLeft: 12},
  text: {flex: 1, fontSize: type.text, lineHeight: 23, color: colours.ink},
  // Grey alone wouldn't set a name apart from the words around it, so it is also bolder.
  name: {fontSize: type.text, fontWeight: '500', color: colours.soft},
  role: {fontSize: type.caption},
  judgement: {fontSize: type.text, fontWeight: '600', color: colours.ink},
  // As high as the first line of text, so that the sign stands in its middle.
  sign: {height: 23, justifyContent: 'center'},
  acts: {...inFront, flexDirection: 'row', alignItems: 'center', gap: 20, minHeight: 26, marginTop: 4},
  time: {fontSize: type.caption, color: colours.faint},
  new: {fontSize: type.caption, fontWeight: '600', color: colours.red},
  act: {fontSize: type.side, fontWeight: '500'},
});
