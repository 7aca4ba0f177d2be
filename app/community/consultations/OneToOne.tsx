import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {TO_ONE_MASTER} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {CheckMark} from '../../ground/kit/CheckMark.tsx';
import {coinText} from '../../ground/kit/money.ts';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {colours, type} from '../../ground/skins/look.ts';

type Progress = Reply<'dovAroZevoint', 'getOneToOne'>;

/** How far a reading has come that somebody has bought from one master, for the two of them. */
export const OneToOne = observer(function OneToOne({page}: {page: ResultPageHandler}) {
  const {paipanId, paipan} = page;
  const isToOne = paipan.paipantype === TO_ONE_MASTER;
  const [progress, setProgress] = useState<Progress>();
  useEffect(() => {
    if (!isToOne) return;
    // Others whom the asker shows their chart are refused, and see no panel.
    const load = () => void ask('dovAroZevoint', 'getOneToOne', {paiPanId: paipanId}).then(setProgress, () => {});
    load();
    const {oneToOnePaySuccess, offerPaiPanPar} = ListenerManager.NAME;
    const changes = ['newsArrived', oneToOnePaySuccess, `${offerPaiPanPar}${paipanId}`] as const;
    const heard = changes.map(name => emitter.addListener(name, load));
    return () => heard.forEach(each => each.remove());
  }, [isToOne, paipanId]);
  if (!isToOne || !progress) return null;

  const {isReplied, isOver, isMaster, master, until, advice} = progress;
  const isMissed = isOver && !isReplied;
  return (
    <Card>
      <SectionHead title="一对一解读" note="只有你们两人能看到" />
      <Step isDone title={isMaster ? '求测人已交给您' : `已交给 ${master}`} />
      <Step isDone={isReplied} {...readingOf(progress)}>
        {!isReplied && !isOver && <TimeLeft calm until={until} style={styles.note} />}
      </Step>
      {!isMissed && <Step isDone={advice === 'given'} title="改运建议" note={adviceNote(progress)} />}
    </Card>
  );
});

function readingOf({isReplied, isOver, isMaster, master, leastWords, price}: Progress) {
  if (isReplied) return {title: '已解读', note: '就在这一卦的下面'};
  if (isOver) return {title: '没有解读', note: '付过的易币已经全额退回'};
  if (isMaster) return {title: '等您解读', note: `至少写 ${leastWords} 字，可得 ${coinText(price)}`};
  return {title: `等待 ${master} 解读`, note: '过时没有解读，全额退回易币'};
}

function adviceNote({isReplied, isMaster, advice}: Progress) {
  if (!isReplied) return '解读之后可以请教';
  if (advice === 'given') return '就在解读的下面';
  if (advice === 'sought') return isMaster ? '求测人在等您的建议' : '已请教，有了建议会通知您';
  return isMaster ? '求测人请教时会通知您' : '想知道怎么做，点解读右下的“更多”请教';
}

type StepProps = {isDone: boolean; title: string; note?: string; children?: ReactNode};

const Step = ({isDone, title, note, children}: StepProps) => (
  <View style={styles.step}>
    <CheckMark checked={isDone} />
    <View style={styles.words}>
      <AdaptorText style={styles.title}>{title}</AdaptorText>
      {!!note && <AdaptorText style={styles.note}>{note}</AdaptorText>}
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  step: {flexDirection: 'row', gap: 12, marginTop: 12},
  words: {flex: 1},
  title: {fontSize: type.body, lineHeight: 22, color: colours.ink},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
});
