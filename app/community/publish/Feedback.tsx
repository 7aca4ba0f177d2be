import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {minuteText, toMoment} from '../../../almanac/calendar/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {PicturesView} from '../../ground/kit/PicturesView.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {showSheet} from '../../ground/kit/Sheet.tsx';
import {getGregorianCalendar} from '../../ground/shell/dates.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {promptForFeedback} from './feedbackPrompts.tsx';
import {FeedbackSheet, VERIFIED} from './FeedbackSheet.tsx';

const dayText = (time: number) => getGregorianCalendar(minuteText(toMoment(time)));

type Told = Reply<'publicPaiPan', 'getUnifyFb'>;

/** How things turned out, below the chart. Its asker tells; the masters learn from it. */
export const Feedback = observer(function Feedback({page}: {page: ResultPageHandler}) {
  const {paipanId, isOwner, isSave, paipan} = page;
  const {offerState} = paipan;
  const [told, setTold] = useState<Told>();
  // Whoever has followed a message wants to read what it is about: nothing lies over that.
  const isLed = Object.values(page.data.unReads ?? {}).some(ids => ids?.length);
  useEffect(() => {
    const take = (next: Told) => {
      setTold(next);
      if (!isLed) promptForFeedback(paipanId, next, () => write(paipanId, next, setTold));
    };
    if (isSave) void ask('publicPaiPan', 'getUnifyFb', {paiPanId: paipanId}).then(take, () => {});
  }, [isSave, paipanId, offerState, isLed]);
  if (!told) return null;

  const {unifyFb, isHidden} = told;
  if (isHidden)
    return (
      <Rows>
        <Row title="求测人已经反馈" note="悬赏结束后可以看到" />
      </Rows>
    );
  if (!unifyFb.length)
    return isOwner && (offerState || paipan.desc) ? (
      <Rows>
        <Row
          title="事情后来怎样了？"
          note={offerState ? '告诉大师结果，也帮到问同样事情的人' : '记下结果，以后翻看就知道断得准不准'}
          onPress={() => write(paipanId, told, setTold)}
        />
      </Rows>
    ) : null;
  return (
    <Card title={offerState ? '求测人反馈' : '事情的结果'}>
      <View style={styles.items}>
        {unifyFb.map(({id, content, isVerification, verificationTime, attachments}) => (
          <View key={id} style={styles.item}>
            <AdaptorText style={[styles.state, {color: colours.accentStrong}]}>
              {isVerification === VERIFIED ? '已应验' : '待验证'}
              {verificationTime && (
                <AdaptorText style={styles.date}>{`  ${dayText(verificationTime.time)}`}</AdaptorText>
              )}
              {page.data.unReads?.unifyIds?.includes(id) && <AdaptorText style={styles.new}>{'  新'}</AdaptorText>}
            </AdaptorText>
            <AdaptorText byPeople style={styles.text}>
              {content}
            </AdaptorText>
            <PicturesView sources={attachments.map(url => ({url, type: 'image'}))} />
          </View>
        ))}
        {isOwner && (
          <Button kind="soft" small onPress={() => write(paipanId, told, setTold)}>
            补充反馈
          </Button>
        )}
      </View>
    </Card>
  );
});

function write(chartId: number, told: Told, change: (told: Told) => void) {
  const {unifyFb} = told;
  const add = (item: Told['unifyFb'][number]) => change({...told, unifyFb: [...unifyFb, item]});
  showSheet(<FeedbackSheet chartId={chartId} isAddFeedback={unifyFb.length > 0} onSent={add} />);
}

const styles = StyleSheet.create({
  items: {gap: 14},
  item: {gap: 4},
  state: {fontSize: type.side, fontWeight: '600'},
  date: {fontSize: type.side, color: colours.soft},
  new: {fontSize: type.caption, color: colours.red},
  text: {fontSize: type.text, lineHeight: 24, color: colours.ink},
});
