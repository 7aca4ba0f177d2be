import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {TO_ONE_MASTER} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {Avatar} from '../../ground/kit/person/Avatar.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {colours, type} from '../../ground/skins/look.ts';

/** The state of a question that somebody is paid to answer. */
const OFFERING = 1;

type Progress = Reply<'dovAroZevoint', 'getOneToOne'>;

/** How far a reading by one master has come, for its buyer and the master. */
export const OneToOne = observer(function OneToOne({page}: {page: ResultPageHandler}) {
  const {paipanId, paipan} = page;
  const isToOne = paipan.paipantype === TO_ONE_MASTER;
  const [progress, setProgress] = useState<Progress>();
  useEffect(() => {
    if (!isToOne) return;
    // The service refuses others to whom the asker has shown their chart, and they see no panel.
    const look = async () => {
      const now = await ask('dovAroZevoint', 'getOneToOne', {paiPanId: paipanId});
      setProgress(now);
      // It may have ended before its time. Below it nobody should read that an answer is still to come.
      if (now.isOver && page.paipan.offerState === OFFERING) await page.refresh();
    };
    const load = () => void look().catch(() => {});
    load();
    const {oneToOnePaySuccess, offerPaiPanPar} = ListenerManager.NAME;
    const changes = ['newsArrived', oneToOnePaySuccess, `${offerPaiPanPar}${paipanId}`] as const;
    const heard = changes.map(name => emitter.addListener(name, load));
    return () => heard.forEach(each => each.remove());
  }, [isToOne, paipanId, page]);
  if (!isToOne || !progress) return null;

  const {isReplied, isOver, masterId, master, avatar, emblem, until} = progress;
  return (
    <Card style={styles.card}>
      <View style={styles.seat}>
        <Avatar userId={masterId} source={avatar} name={master} emblem={emblem} size={32} />
        <View style={styles.words}>
          <AdaptorText asWritten style={styles.title}>
            {master}
          </AdaptorText>
          <AdaptorText style={styles.note}>{stateOf(progress)}</AdaptorText>
        </View>
        {/* Its buyer reads it beside the question. */}
        {!page.isOwner && !isReplied && !isOver && <TimeLeft calm until={until} style={styles.note} />}
      </View>
      <AdaptorText style={styles.next}>{nextOf(progress)}</AdaptorText>
    </Card>
  );
});

function stateOf({isReplied, isOver, isMaster}: Progress) {
  if (isReplied) return '已解读';
  if (isOver) return '没有解读';
  return isMaster ? '等您解读' : '等待解读';
}

/** The next step, for either of them. */
function nextOf({isReplied, isOver, isMaster, leastWords, price, advice}: Progress) {
  if (!isReplied && isOver) return '付过的易币已经全额退回';
  if (!isReplied)
    return isMaster
      ? `至少写 ${leastWords} 字，可得 ${coinText(price)}`
      : '只有你们两人能看到。过时没有解读，全额退回易币';
  if (advice === 'given') return '改运建议就在解读的下面';
  if (advice === 'sought') return isMaster ? '求测人在等您的建议' : '已请教改运建议，有了会通知您';
  return isMaster ? '求测人请教改运建议时会通知您' : '想知道怎么做，点解读右下的“更多”请教';
}

const styles = StyleSheet.create({
  card: {paddingVertical: 12},
  seat: {flexDirection: 'row', alignItems: 'center', gap: 8},
  words: {flex: 1},
  title: {fontSize: type.text, lineHeight: 20, color: colours.ink},
  note: {fontSize: type.side, lineHeight: 18, color: colours.faint},
  next: {marginTop: 10, fontSize: type.side, lineHeight: 20, color: colours.soft},
});
