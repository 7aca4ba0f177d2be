import {StyleSheet, View} from 'react-native';
import {exitApp} from '../../ground/platform/app.ts';
import {Config} from './Config.ts';
import {t, readable} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {TextLink} from '../../ground/kit/TextLink.tsx';
import {type OverlayHandle, showOverlay} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {colours, type} from '../../ground/skins/look.ts';
import {showAgreement} from './showAgreement.tsx';

const USER_AGREEMENT = 1;
const PRIVACY_POLICY = 2;
const DISAGREE = 1;
const AGREE = 2;

/** A start that is tried again registers its part once more, which must not run twice. */
const agreeCallbacks = new Set<() => void>();
let dialog: OverlayHandle | undefined;

/** Asks for consent at start until it is given. Code that may only begin after it registers here. */
export const UserPolicyTips = {
  isHaveAgree: false,

  addAgreeCallback: (run: () => void) => agreeCallbacks.add(run).size,

  /** Runs now where consent is known already. */
  whenAgreed(run: () => void) {
    if (UserPolicyTips.isHaveAgree) run();
    else UserPolicyTips.addAgreeCallback(run);
  },

  /** True when the dialog is up and the choice still open; false when consent is known, and then its callbacks have run. */
  async openTips() {
    if (Config.userPolicyTips && !(await hasConsented())) {
      UserPolicyTips.inUserPolicyTips();
      return true;
    }
    if (!UserPolicyTips.isHaveAgree) UserPolicyTips._call();
    return false;
  },

  inUserPolicyTips() {
    // A start that is tried again finds it open.
    dialog ??= showOverlay(<ConsentDialog />, {dismissible: false});
    // The app may still wait for its service, and the question need not.
    emitter.emit('closeAnimation', true);
  },

  close() {
    dialog?.close();
    dialog = undefined;
  },

  userChoice(choice: number) {
    if (choice === DISAGREE && !exitApp()) Toast.show('同意后才能使用。不同意的话，请直接关闭应用');
    if (choice !== AGREE || !dialog) return;
    put('userpolicy', 1, {userpolicyType: true});
    UserPolicyTips.close();
    UserPolicyTips._call();
  },

  _call() {
    UserPolicyTips.isHaveAgree = true;
    agreeCallbacks.forEach(run => run());
  },
};

async function hasConsented() {
  const record = await get('userpolicy', 1).catch(() => undefined);
  return (record as {userpolicyType?: boolean} | undefined)?.userpolicyType === true;
}

function ConsentDialog() {
  return (
    <View style={styles.card} role="dialog" aria-label={readable(t('public.userAgreement.tipsTitle'), true)}>
      <AdaptorText style={styles.title}>{t('public.userAgreement.tipsTitle')}</AdaptorText>
      <AdaptorText style={styles.text}>{t('public.userAgreement.privacyText')}</AdaptorText>
      <AdaptorText style={styles.text}>
        请在使用前阅读并同意
        <TextLink onPress={() => showAgreement(PRIVACY_POLICY)}>《隐私政策》</TextLink>和
        <TextLink onPress={() => showAgreement(USER_AGREEMENT)}>《用户协议》</TextLink>
      </AdaptorText>
      <View style={styles.buttons}>
        <Press style={styles.button} onPress={() => UserPolicyTips.userChoice(DISAGREE)}>
          <AdaptorText style={styles.choice}>{t('public.userAgreement.disagree')}</AdaptorText>
        </Press>
        <View style={styles.divider} />
        <Press style={styles.button} onPress={() => UserPolicyTips.userChoice(AGREE)}>
          <AdaptorText style={[styles.choice, styles.act, {color: colours.accentStrong}]}>
            {t('public.userAgreement.agree')}
          </AdaptorText>
        </Press>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: 300,
    alignSelf: 'center',
    paddingTop: 24,
    borderRadius: 14,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  title: {fontSize: type.title, fontWeight: '600', textAlign: 'center', color: colours.ink, marginBottom: 12},
  text: {fontSize: type.side, lineHeight: 22, color: colours.soft, marginHorizontal: 24},
  buttons: {
    flexDirection: 'row',
    minHeight: 50,
    marginTop: 24,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colours.hairline,
  },
  button: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  divider: {width: StyleSheet.hairlineWidth, backgroundColor: colours.hairline},
  choice: {fontSize: type.body, color: colours.soft},
  act: {fontWeight: '600'},
});
