/*
 * Asks who the user is, with two answers and a way to skip, and hands the outcome to onChoose as
 * an Identity. It keeps no state and stores nothing: ChoiceIdentityPage passes the value to
 * IdentityVm and then lets the app through.
 */
import {StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Config} from './Config.ts';
import {initI18n, t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {Identity} from './IdentityVm.ts';

initI18n({zh_CN: {bus: {qiuceHome: {skip: '跳过', choiceIdentity: '请选择您的身份'}}}});

/**
 * Skipping sends the number from the settings, 3 by default, which equals DEFAULT_USER.
 * updateIdentity reports that 3 to the service but keeps NEW_USER, 2. The cast hides from the
 * compiler a setting that is no Identity.
 */
export function Choice({onChoose}: {onChoose: (identity: Identity) => void}) {
  const {top} = useSafeAreaInsets();
  return (
    <View style={[styles.page, {paddingTop: top}]}>
      <Press style={styles.skip} onPress={() => onChoose(Config.BzIdentity.skipDefaultIdentity as Identity)}>
        <AdaptorText style={styles.skipText}>{t('bus.qiuceHome.skip')}</AdaptorText>
      </Press>
      <AdaptorText style={styles.title}>{t('bus.qiuceHome.choiceIdentity')}</AdaptorText>
      <Answer title="我是新人" text="想请人看看，或者刚开始学" onPress={() => onChoose(Identity.NEW_USER)} />
      <Answer title="我懂命理" text="自己会排盘，也愿意为人解答" onPress={() => onChoose(Identity.OLD_USER)} />
    </View>
  );
}

/**
 * One press area around both lines, so that a press on the explanation counts as well.
 * launch.test.tsx finds it by the two texts joined.
 */
function Answer({title, text, onPress}: {title: string; text: string; onPress: () => void}) {
  return (
    <Press style={[styles.answer, {backgroundColor: colours.accentSoft}]} onPress={onPress}>
      <AdaptorText style={[styles.answerTitle, {color: colours.accentStrong}]}>{title}</AdaptorText>
      <AdaptorText style={styles.answerText}>{text}</AdaptorText>
    </Press>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: colours.card, paddingHorizontal: 20},
  skip: {alignSelf: 'flex-end', minHeight: space.touch, justifyContent: 'center', paddingHorizontal: 8},
  skipText: {fontSize: type.text, color: colours.soft},
  title: {fontSize: type.greeting, fontWeight: '600', color: colours.ink, marginTop: 32, marginBottom: 32},
  answer: {
    minHeight: 104,
    borderRadius: space.radius,
    paddingHorizontal: 20,
    marginBottom: space.margin,
  },
  answerTitle: {fontSize: type.title, fontWeight: '600'},
  answerText: {fontSize: type.side, color: colours.soft, marginTop: 6},
});
