/*
 * Loads a chart, lists the aspects it can be judged on and sends the finished ones together. Rows
 * open the editor, which writes into the same AssertionStore, so coming back shows the new state
 * without passing anything. The same page serves a new answer and the correction of an own one;
 * whether there is an answer decides the title, the button and the closing message.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {type PaiPanPage, PaiPanService} from '../../charts/paipan/index.ts';
import {FoldGuaxiang} from '../../charts/result/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Rows} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {t} from '../../ground/shell/I18n.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

import {signOf} from './aspectSigns.ts';
import {assertionsOf, type LabelPageData} from './AssertionStore.ts';

/** A master chooses here what to judge a chart on, sees what is written, and publishes it. */
export function LabelChoosePage() {
  // The types in the page data are not read here: Aspects takes them from the loaded chart.
  const {paiPanId = 0, answer, leastWords} = usePageData<'LabelChoose'>();
  return (
    <LoadedPage
      load={() => PaiPanService.fetchChart(paiPanId)}
      title={t(`bus.judgement.${answer ? 'correct' : 'title'}`)}
    >
      {chart => <Aspects chart={chart} answer={answer} leastWords={leastWords} />}
    </LoadedPage>
  );
}

type Props = Pick<LabelPageData, 'answer' | 'leastWords'> & {chart: PaiPanPage};

const Aspects = observer(function Aspects({chart, answer, leastWords = 0}: Props) {
  const {id: paiPanId, type1, type2} = chart.paipan;
  // Kept from the first render and handed on to the editor. The store's name is made of user,
  // chart and answer id, so both pages must pass the same ones to meet in one store.
  const [opened] = useState({paiPanId, type1, type2, answer});
  const [store] = useState(() => assertionsOf(opened));
  const {aspects, ready} = store;

  // The order matters: the saved answers are announced first, and only then does the page close
  // and the toast appear. A failed request returns early, so the page stays open with its store
  // untouched and the button can be pressed again.
  const send = async () => {
    try {
      const saved = await store.send();
      for (const each of saved) ListenerManager.sendListener('answerSaved', each);
    } catch {
      // The request has said why. All that was written stays.
      return;
    }
    router.goBack();
    Toast.show(t(`bus.judgement.${answer ? 'saved' : 'published'}`));
  };
  // Only complete aspects count: with three finished and one begun, the button offers to publish
  // 3.
  const action = answer ? t('bus.judgement.save') : t('bus.judgement.publish', {count: ready.length});

  return (
    <Page
      title={t(`bus.judgement.${answer ? 'correct' : 'title'}`)}
      footer={
        <Button missing={!ready.length && t('bus.judgement.nothing')} onPress={send}>
          {ready.length ? action : t('bus.judgement.nothing')}
        </Button>
      }
    >
      <FoldGuaxiang data={chart} />
      <AdaptorText style={styles.hint}>
        {leastWords > 0 ? t('bus.judgement.least', {count: leastWords}) : t('bus.judgement.hint')}
      </AdaptorText>
      <Rows style={styles.rows}>
        {aspects.map(({id, name}) => {
          // A row can show a conclusion and still not be ready. With a conclusion but no grounds
          // it has the text as its note, a plain disc and the unfinished mark; adding grounds
          // turns the disc to accent and removes the mark.
          const {assertion} = store.of(id);
          const isReady = ready.some(each => each.id === id);
          return (
            <Row
              key={id}
              icon={<Disc icon={signOf(id)} size={36} kind={isReady ? 'accent' : 'plain'} />}
              title={name}
              note={assertion.trim() || undefined}
              noteLines={2}
              value={store.isUnfinished(id) ? t('bus.judgement.unfinished') : undefined}
              onPress={() => void gotoCheck('AssertionEditorPage', undefined, {...opened, labelId: id})}
            />
          );
        })}
      </Rows>
    </Page>
  );
});

const styles = StyleSheet.create({
  hint: {marginTop: space.margin, marginHorizontal: space.margin + 4, fontSize: type.side, color: colours.soft},
  rows: {marginTop: 8},
});
