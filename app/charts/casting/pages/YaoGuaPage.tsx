/*
 * Lets the user toss coins for a given question and then cast the chart from the tosses. The page
 * data becomes an entity, and one `ResultPageAction` made from it holds everything that changes:
 * the question, the coins, the lines so far and whether the summary is up. The footer button
 * drives the tossing and takes its words from the action. The lines appear in a card as they come,
 * and the summary laid over the page starts the cast itself.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Button} from '../../../ground/kit/Button.tsx';
import {Card} from '../../../ground/kit/Card.tsx';
import {Overlaid} from '../../../ground/kit/overlay.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {usePageData} from '../../../ground/kit/usePageData.ts';
import {readable} from '../../../ground/shell/I18n.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {useEntryEnds} from '../../paipan/index.ts';
import {sideName, Yaogua} from '../coins/Yaogua.tsx';
import {LINES} from '../methods/tosses.ts';
import {TossList} from '../methods/TossList.tsx';
import {qiguaEntity} from '../QiguaEntity.ts';
import {ResultPageAction} from '../ResultPageAction.ts';
import {QuestionField} from '../../inputs/index.ts';

const COINS = {width: 82, margin: 20};
const NUMERALS = '一二三四五六';

/** Six tosses for one of the questions that people ask most. */
export const YaoGuaPage = observer(function YaoGuaPage() {
  const entity = qiguaEntity(usePageData<'page_yaoGua'>());
  // Made once from the entity of the first render; the entity is worked out anew on later renders,
  // but the action keeps the first.
  const [action] = useState(() => new ResultPageAction(entity));
  // `leave` is returned here and not called, so it runs when the page goes away. Like `yaoGua` and
  // `reset` it is handed over without its object, so it must not rely on being called as a method.
  useEffect(() => action.leave, [action]);
  useEntryEnds();
  return (
    <Page
      title={entity.type1Name || '摇卦'}
      name="摇卦页"
      footer={<Button onPress={action.yaoGua}>{action.butValue}</Button>}
    >
      <Card>
        <QuestionField value={action.desc} onChangeText={action.setDesc} error={action.descError} />
        <AdaptorText style={styles.advice}>静下心来，想着这件事，摇六次铜钱</AdaptorText>
        <View style={styles.coins}>
          <Yaogua action={action.yaogua} imgStyle={COINS} />
        </View>
      </Card>
      {action.lines.length > 0 && (
        <Card>
          <TossList data={action.lines} onRestart={action.reset} />
        </Card>
      )}
      {action.modalVisible && (
        <Overlaid onDismiss={action.hideModal}>
          <Summary action={action} />
        </Overlaid>
      )}
    </Page>
  );
});

/** All six tosses once more, the last one on top. */
const Summary = observer(function Summary({action}: {action: ResultPageAction}) {
  // Reversing makes a copy, so the action's own order stays first toss first. The numeral is
  // counted back from the last line: with six, row 0 reads 六 and row 5 reads 一. That holds only
  // for a full set; with four tosses the top row would still read 六.
  const {guaArr, isQiguaing} = action;
  return (
    <View role="dialog" aria-label={readable('六次摇卦', true)} style={styles.summary}>
      {guaArr.toReversed().map((coins, row) => (
        <View key={row} style={styles.toss}>
          <AdaptorText style={styles.number}>第{NUMERALS[LINES - 1 - row]}次：</AdaptorText>
          {coins.map((value, coin) => (
            <AdaptorText key={coin} style={styles.side}>
              {sideName(value)}
            </AdaptorText>
          ))}
        </View>
      ))}
      <Button busy={isQiguaing} style={styles.cast} onPress={() => action._qiguaYao()}>
        {isQiguaing ? '正在起卦…' : '查看卦象'}
      </Button>
    </View>
  );
});

const styles = StyleSheet.create({
  advice: {marginTop: 16, fontSize: type.side, color: colours.faint, textAlign: 'center'},
  coins: {paddingTop: 48, paddingBottom: 8},
  summary: {
    alignSelf: 'center',
    width: 300,
    borderRadius: space.radius,
    paddingVertical: 24,
    paddingHorizontal: 20,
    backgroundColor: colours.card,
  },
  toss: {flexDirection: 'row', justifyContent: 'center', marginBottom: 16},
  number: {fontSize: type.title, color: colours.soft},
  side: {marginLeft: 20, fontSize: type.title, color: colours.ink},
  cast: {marginTop: 8},
});
