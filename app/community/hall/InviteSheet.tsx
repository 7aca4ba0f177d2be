/*
 * Lets an asker pick masters for a question and sends them the invitation. The sheet holds the
 * picked ids and passes them down to the list, because its own button needs them too: it names
 * what is missing while none is picked. The list is loaded for the sheet and also tells who was
 * invited before. Once the request has succeeded, `PLACES_CHANGED` makes the card of the places
 * load anew, and the sheet closes with the service's message.
 */
import CircleHelp from 'lucide-react-native/icons/circle-question-mark';
import {useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {PersonRow} from '../../ground/kit/PersonRow.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {t} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';
import {PLACES_CHANGED} from './grabPlace.ts';

type Masters = Reply<'inviteMaster', 'getMasters'>;

/**
 * Puts the sheet's common prefix before a key: `text('left')` reads `bus.grab.invite.left`.
 */
const text = (key: string, values?: object) => t(`bus.grab.invite.${key}`, {...values});

export const showInviteSheet = (paipanId: number) => showSheet(<InviteSheet paipanId={paipanId} />);

/** Masters who could answer at once, for an asker who doesn't want to wait until one finds the question. */
function InviteSheet({paipanId}: {paipanId: number}) {
  // Only the ids picked in this sheet. Those invited before come with the loaded list and are
  // never added here.
  const [chosen, choose] = useState<number[]>([]);
  const overlay = useOverlay();
  async function send() {
    const asked = {paipanId, userIds: chosen};
    // A failure becomes `undefined`, which ends `send` before the event is emitted and the sheet
    // closed.
    const sent = await ask('inviteMaster', 'invite', asked, {busy: true}).catch(() => undefined);
    // The request has said why. The choice stays.
    if (!sent) return;
    emitter.emit(PLACES_CHANGED);
    overlay.close(() => Toast.show(sent.succText));
  }
  return (
    <Sheet title={text('title')} action={text('send')} missing={!chosen.length && '请选择大师'} flush onAction={send}>
      <Loaded load={() => ask('inviteMaster', 'getMasters', {paipanId})}>
        {masters => <Masters {...masters} chosen={chosen} onChoose={choose} />}
      </Loaded>
    </Sheet>
  );
}

/**
 * The topic's id is read from `Config` at the press, not when the module loads.
 */
const explain = () => leadTo('usualQuestionDetail', {qId: Config.page.usualPage.masterTopicId, title: text('open')});

/**
 * `chosen` belongs to the sheet. The list hands a new array to `onChoose` and never changes the
 * old one, since React may skip the render when it gets the same array.
 */
type Props = Masters & {chosen: number[]; onChoose(chosen: number[]): void};

function Masters({attentionUsers, inviteMasterIds, repIds, masterTotalNum, chosen, onChoose}: Props) {
  const overlay = useOverlay();
  // Counted anew on each render. With 5 masters in all, 2 invited before and 1 picked now, 2 are
  // left.
  const left = masterTotalNum - inviteMasterIds.length - chosen.length;
  const toggle = (id: number) => {
    // Taking a pick back comes first, so it works also when none is left. Only adding is bounded,
    // and the toast then names the whole number, not what remains.
    if (chosen.includes(id)) onChoose(chosen.filter(each => each !== id));
    else if (left > 0) onChoose([...chosen, id]);
    else Toast.show(text('full', {most: masterTotalNum}));
  };
  // Without anybody to pick, the way to the ranking and the help are left out too.
  if (!attentionUsers.length) return <AdaptorText style={styles.empty}>{text('none')}</AdaptorText>;
  return (
    <ScrollView style={styles.list} bounces={false}>
      <View style={styles.head}>
        <Press aria-label={text('help')} reach={8} style={styles.explained} onPress={() => overlay.close(explain)}>
          <AdaptorText style={styles.note}>{text('left', {left})}</AdaptorText>
          <Sign icon={CircleHelp} size={16} color={colours.faint} />
        </Press>
        <Press reach={12} onPress={() => overlay.close(() => void gotoCheck('rankPage'))}>
          <AdaptorText style={[styles.way, {color: colours.accentStrong}]}>{text('ranking')}</AdaptorText>
        </Press>
      </View>
      {attentionUsers.map(({id, name, headPhotoSource, levelName, accuracyRate}) => {
        // Somebody invited before looks chosen without being in `chosen`, so they are neither sent
        // again nor counted twice in `left`. Their row gets no `onPress`, and its words on the
        // right tell whether they are among `repIds`.
        const isInvited = inviteMasterIds.includes(id);
        return (
          <PersonRow
            key={id}
            name={name}
            picture={headPhotoSource}
            emblem="master"
            note={[levelName.replace(/^六爻/, ''), text('accuracy', {rate: Math.round(accuracyRate)})].join(' · ')}
            chosen={isInvited || chosen.includes(id)}
            right={
              isInvited ? (
                <AdaptorText style={styles.done}>{text(repIds.includes(id) ? 'come' : 'done')}</AdaptorText>
              ) : undefined
            }
            onPress={isInvited ? undefined : () => toggle(id)}
          />
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: {flexGrow: 0, flexShrink: 1},
  head: {flexDirection: 'row', gap: 12, paddingHorizontal: space.padding},
  explained: {flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start', gap: 4},
  note: {flexShrink: 1, fontSize: type.side, lineHeight: 20, color: colours.soft},
  way: {fontSize: type.side, lineHeight: 20, fontWeight: '500'},
  done: {fontSize: type.side, color: colours.faint},
  empty: {padding: 32, fontSize: type.text, lineHeight: 24, textAlign: 'center', color: colours.soft},
});
