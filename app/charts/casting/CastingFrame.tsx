import {NavigationContext} from '@react-navigation/native';
import {observer} from 'mobx-react-lite';
import {type ReactNode, use, useEffect, useLayoutEffect, useRef} from 'react';
import {ScrollView, type ScrollViewInstance, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Title} from '../../ground/kit/Title.tsx';
import {evenLines} from '../../ground/kit/webStyle.ts';
import {t} from '../../ground/shell/I18n.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {MethodForm} from './MethodForm.tsx';
import type {QiguaAction} from './QiguaAction.ts';
import {QiguaInput} from './QiguaInput.tsx';

type Props = {
  action: QiguaAction;
  /** Given where a topic is written, and the page lies above others. */
  onBack?(): void;
  /** At the ends of the title bar. */
  left?: ReactNode;
  right?: ReactNode;
  /** Lies over the lower end. */
  foot?: ReactNode;
  children?: ReactNode;
};

/** A question, its time and a method make a chart; below it stands what else there is. */
export const CastingFrame = observer(function CastingFrame({action, onBack, left, right, foot, children}: Props) {
  const navigation = use(NavigationContext);
  useEffect(() => {
    void action.initQiguaInputData(() => navigation?.isFocused() ?? true);
    return action.keepTosses();
  }, [action, navigation]);
  useEffect(() => action.followQuestion(), [action]);
  const view = useRef<ScrollViewInstance>(null);
  // This frame takes the place of another one, and is scrolled as far as that was.
  useLayoutEffect(() => view.current?.scrollTo({y: action.scrolledTo, animated: false}), [action]);
  return (
    <View style={styles.page}>
      <Title coloured text={t('bus.qigua.title')} onBack={onBack} left={left} right={right} />
      <ScrollView
        ref={view}
        scrollEventThrottle={16}
        onScroll={({nativeEvent}) => action.noteScroll(nativeEvent.contentOffset.y)}
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
      >
        <View style={[styles.band, {backgroundColor: colours.accentStrong}, onBack && styles.editor]}>
          <AdaptorText style={styles.words}>{t('bus.newLy.qiGuaTitleDescText')}</AdaptorText>
        </View>
        <View style={styles.cards}>
          <QiguaInput action={action} />
          <MethodForm action={action} onStart={onShakeStart} />
          {children}
        </View>
      </ScrollView>
      {foot}
    </View>
  );
});

/** Counts how many begin with the coins, and how many get to the last toss. */
function onShakeStart(num: number) {
  if (num === 0) logEvent('homeStartShakeBi', '首页铜钱排盘开始');
  if (num === 5) logEvent('homeStartShakeBiOver', '首页铜钱排盘完成');
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: colours.ground},
  band: {paddingHorizontal: space.padding, paddingTop: 2, paddingBottom: 34},
  editor: {paddingTop: 17},
  words: {fontSize: type.side, color: colours.onStrong, ...evenLines},
  cards: {marginTop: -36, paddingBottom: 20},
});
