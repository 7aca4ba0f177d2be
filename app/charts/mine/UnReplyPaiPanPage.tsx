/*
 * Loads the user's questions that nobody has answered yet and shows them as chart rows, with a
 * note below on how to get an answer. When the reply is an empty list, a message that everything
 * has been answered takes the place of both rows and note. The page keeps no state of its own:
 * Loaded runs the request and hands the charts to the function inside it.
 */
import {StyleSheet} from 'react-native';
import {ChartRow} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {ask} from '../../ground/network/ask.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

/** Questions that wait for their first answer, and what helps them to one. */
export const UnReplyPaiPanPage = () => (
  <Page title="等待回答">
    <Loaded load={async () => (await ask('publicPaiPan', 'getUnReplyPaiPan')).unReplyPaiPans}>
      {charts =>
        charts.length ? (
          <>
            <Rows>
              {charts.map(chart => (
                <ChartRow key={chart.paipanId} chart={chart} />
              ))}
            </Rows>
            <AdaptorText style={styles.note}>打开占问，可以邀请大师来解读，或追加悬赏。</AdaptorText>
          </>
        ) : (
          <EmptyState text="您的占问都有人回答了" />
        )
      }
    </Loaded>
  </Page>
);

const styles = StyleSheet.create({
  note: {margin: space.margin, fontSize: type.side, lineHeight: 20, color: colours.soft, textAlign: 'center'},
});
