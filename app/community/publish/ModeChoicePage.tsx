/*
 * Lets the asker of a paid question open it to everybody or appoint masters, then leads to the
 * result page. `ChoiceStore` loads the offer and holds the choice; `Choice` and `MasterList`
 * change it locally, and the footer button sends it through `finish`. The footer and the choice
 * both depend on `places`, which is 0 until an offer has loaded.
 */
import UserCheck from 'lucide-react-native/icons/user-check';
import Users from 'lucide-react-native/icons/users';
import {observer} from 'mobx-react-lite';
import {type ComponentType, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {joined} from '../../charts/paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {CheckMark} from '../../ground/kit/CheckMark.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Option} from '../../ground/kit/Option.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {TimeLeft} from '../../ground/kit/TimeLeft.tsx';
import {TitleButton} from '../../ground/kit/Title.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';
import {ChoiceStore} from './ChoiceStore.ts';
import {MasterList} from './MasterList.tsx';

/** After paying: everybody, or masters of one's own choice. */
export const ModeChoicePage = observer(function ModeChoicePage() {
  const {paiPanId, orderId, ...data} = usePageData<'appointMasterPage'>();
  // The mere presence of `priceLevel` starts the page in appointing mode, whatever its value. The
  // initialiser keeps one store for the life of the page, so choices outlast a new render.
  const [store] = useState(() => new ChoiceStore(Number(paiPanId), 'priceLevel' in data));
  const {isAppointing, chosen, appointed, replaced, places, free} = store;
  // Used after sending and also when the time to choose runs out; in that case nothing is sent
  // from here.
  const done = () => router.replace('releaseResultPage', {paiPanId: store.chartId, orderId});
  const finish = async () => {
    // With 3 places, nobody appointed and 2 chosen, `free` is 1 and the asker is asked first.
    // Saying no returns to the page with the choice as it was. Someone who is replacing masters
    // isn't asked.
    if (isAppointing && free > 0 && !replaced.length && !(await confirmFewer(chosen.length, free))) return;
    // The reason of a refusal has been shown, and the choice stays.
    try {
      await (isAppointing ? store.appoint() : store.openToAll());
    } catch {
      return;
    }
    done();
  };
  // The count covers old and new: 3 appointed, 1 of them replaced and 1 newly chosen make 3, and
  // with 3 places the second part is left out. The button looks at `chosen` alone, so marking
  // somebody for replacement without choosing another master isn't enough.
  return (
    <Page
      title="选择解读方式"
      right={<TitleButton onPress={showRules}>规则</TitleButton>}
      footer={
        places > 0 && (
          <>
            {isAppointing && (
              <AdaptorText style={styles.count}>
                {joined([
                  `已选 ${appointed.length - replaced.length + chosen.length} 位`,
                  free > 0 && `还可选 ${free} 位`,
                ])}
              </AdaptorText>
            )}
            <Button missing={isAppointing && !chosen.length && '请选择大师'} onPress={finish}>
              {isAppointing ? (chosen.length ? `指定这 ${chosen.length} 位大师` : '请选择大师') : '公开悬赏'}
            </Button>
          </>
        )
      }
    >
      <Loaded load={() => store.load()} onLeave={() => router.goBack()}>
        {() => (places ? <Choice store={store} onEnd={done} /> : <NoOffer />)}
      </Loaded>
    </Page>
  );
});

/** They have paid for more, and may not have seen that they can choose more. */
const confirmFewer = (chosen: number, free: number) =>
  confirm({
    title: `还可以再选 ${free} 位大师`,
    content: '没有指定的名额，12 小时后转为公开悬赏',
    action: `先请这 ${chosen} 位`,
  });

const showRules = () => {
  // Read at each press, so the setting in force at that moment decides which question opens.
  const {appointTopicId: qId} = Config.page.usualPage;
  leadTo('usualQuestionDetail', {qId, title: '指定大师'});
};

/**
 * Appears when loading went well but the offer has no places, or no data for changing its mode.
 */
const NoOffer = () => <EmptyState text="这个占问没有进行中的悬赏" action="返回" onPress={() => router.goBack()} />;

const Choice = observer(function Choice({store, onEnd}: {store: ChoiceStore; onEnd(): void}) {
  const {isAppointing, places} = store;
  // `Choice` is drawn only when `places` isn't 0, and that number comes from this very object, so
  // both assertions hold. Drawn without that check, it would throw.
  const {choiceEndsAt, canAppoint} = store.offer!.reChangeModeData!;
  // An end time of 0 shows no countdown, and without `canAppoint` only the public mode is offered.
  // Switching modes tells the server nothing and keeps the masters already ticked, so going back
  // and forth loses no work. Opening to all sends none of them.
  return (
    <>
      <View style={styles.line}>
        <AdaptorText style={styles.paid}>已支付</AdaptorText>
        {choiceEndsAt > 0 && (
          <TimeLeft until={choiceEndsAt} onEnd={onEnd} style={styles.note}>
            {left => `${left} 后自动转为公开悬赏`}
          </TimeLeft>
        )}
      </View>
      <View style={styles.modes} role="radiogroup" aria-label={readable('解读方式', true)}>
        <Mode
          icon={Users}
          title="公开悬赏"
          note={`先到的 ${places} 位大师解读`}
          isChosen={!isAppointing}
          onPress={() => store.setAppointing(false)}
        />
        {canAppoint && (
          <Mode
            icon={UserCheck}
            title="指定大师"
            note="只由选中的大师解读"
            isChosen={isAppointing}
            onPress={() => store.setAppointing(true)}
          />
        )}
      </View>
      {isAppointing ? (
        <>
          <AdaptorText style={styles.rule}>12 小时内没有回答的名额，会自动转为公开悬赏</AdaptorText>
          <MasterList store={store} />
        </>
      ) : (
        <Card>
          <AdaptorText style={styles.text}>
            占问会出现在悬赏大厅，大师抢到名额后开始解读。每有一个回答，都会通知您。
          </AdaptorText>
        </Card>
      )}
    </>
  );
});

type ModeProps = {icon: ComponentType<any>; title: string; note: string; isChosen: boolean; onPress(): void};

/**
 * This needs no observer: `Choice` reads the store and passes plain values, so a change of mode
 * reaches both options through `isChosen`.
 */
const Mode = ({icon, title, note, isChosen, onPress}: ModeProps) => (
  <Option isChosen={isChosen} style={styles.mode} onPress={onPress}>
    <View style={styles.signs}>
      <Sign icon={icon} size={24} color={isChosen ? colours.accentStrong : colours.soft} />
      <CheckMark checked={isChosen} />
    </View>
    <AdaptorText style={styles.title}>{title}</AdaptorText>
    <AdaptorText style={styles.note}>{note}</AdaptorText>
  </Option>
);

/**
 * `flex: 1` on `mode` gives two options equal widths, and lets a single one fill the row when
 * appointing isn't offered.
 */
const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 12,
    marginTop: space.margin,
    marginHorizontal: space.margin + 4,
  },
  paid: {fontSize: type.side, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 18, color: colours.soft},
  modes: {flexDirection: 'row', gap: 12, marginTop: 10, marginHorizontal: space.margin},
  mode: {
    flex: 1,
    alignItems: 'stretch',
    justifyContent: 'flex-start',
    padding: 14,
    borderColor: colours.card,
    backgroundColor: colours.card,
  },
  signs: {flexDirection: 'row', justifyContent: 'space-between', marginBottom: 10},
  title: {fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.ink},
  rule: {marginTop: 10, marginHorizontal: space.margin + 4, fontSize: type.side, lineHeight: 18, color: colours.soft},
  text: {fontSize: type.text, lineHeight: 24, color: colours.soft},
  count: {marginBottom: 8, fontSize: type.side, textAlign: 'center', color: colours.soft},
});
