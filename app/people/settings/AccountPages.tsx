/*
 * Lets users manage how they get into their account, and delete it. AccountAndSafePage leads to
 * the two others. DestroyAccountPage first asks the service what still ties the user to the
 * account, and offers deletion when the list is empty. AccountBindPage binds or releases outside
 * accounts and then refreshes the login data from which it is drawn.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {WeChatNoticeCommon} from '../weChat/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Agreement} from '../../ground/kit/Agreement.tsx';
import {TextLink} from '../../ground/kit/TextLink.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {ask, wordsOf} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter} from '../../ground/platform/emitter.ts';
import {t} from '../../ground/shell/I18n.ts';
import {maskPhoneNumber} from '../../ground/shell/masks.ts';
import {gotoCheck, leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {
  AccountType,
  appleAccount,
  asOwner,
  LoginContext,
  LoginEvent,
  loginManager,
  qqAccount,
  showBindAccount,
  weChatAccount,
} from '../../ground/account/index.ts';
import {Config} from './Config.ts';

export const AccountAndSafePage = () => (
  <Page title={t('bus.accountAndSafe.title')}>
    <Rows>
      <Row title="账号绑定" onPress={() => leadTo('bindAccountPage')} />
      <Row
        title={t('bus.accountAndSafe.desBtn')}
        note={t('bus.accountAndSafe.desRightText')}
        onPress={() => leadTo('destroyAccountPage')}
      />
    </Rows>
  </Page>
);

/**
 * Shortens the lookups for the deletion page: put('title') reads public.destroyPage.title.
 */
const put = (name: string) => t(`public.destroyPage.${name}`);

/** Deletes the account for good, after two questions and a proof that it is the user's own. */
export const DestroyAccountPage = observer(function DestroyAccountPage() {
  const [read, setRead] = useState(false);
  // What has to be settled before the account can go. Any entry hides both the consent and the
  // delete button, and each one leads to the page where it can be settled.
  const [ties, setTies] = useState<Reply<'user', 'getTies'>['ties']>([]);
  // A failed request is passed over in silence and leaves the list as it was.
  const look = () =>
    void ask('user', 'getTies').then(
      answer => setTies(answer.ties),
      () => {},
    );
  useEffect(look, []);
  // One of them has been settled, perhaps.
  useReturn(look);
  const {nickName} = LoginContext.getLoginUser();
  const showTopic = () =>
    void gotoCheck('usualQuestionDetail', undefined, {
      qId: Config.page.usualPage.destroyTopicId,
      title: '注销协议',
    });
  const destroy = async () => {
    // The button can be pressed before the agreement is ticked; the press then only explains what
    // is missing.
    if (!read) return Toast.show(put('toast'));
    const question = {
      title: put('confirmTitle'),
      content: put('confirmContent'),
      action: put('confirmOk'),
      danger: true,
    };
    if (await confirm(question)) await destroyAccount();
  };
  return (
    <Page
      title={put('title')}
      name="账号注销页"
      footer={
        ties.length === 0 && (
          <Button kind="danger" onPress={destroy}>
            {t('public.personalDataPage.destroyButton')}
          </Button>
        )
      }
    >
      {ties.length > 0 && (
        <>
          <SectionHead onGround title="现在还不能注销" />
          <Rows>
            {ties.map(({text, page, pageData}) => (
              <Row key={text} title={text} onPress={() => leadTo(page, pageData)} />
            ))}
          </Rows>
        </>
      )}
      <Card>
        <AdaptorText role="heading" style={styles.question}>
          {t('public.destroyPage.massage', {name: nickName})}
        </AdaptorText>
        <AdaptorText style={styles.warning}>{put('msg0')}</AdaptorText>
        {['msg1', 'msg2', 'msg3', 'msg4'].map(name => (
          <View key={name} style={styles.line}>
            <AdaptorText style={styles.point}>·</AdaptorText>
            <AdaptorText style={styles.text}>{put(name)}</AdaptorText>
          </View>
        ))}
      </Card>
      {ties.length === 0 && (
        <View style={styles.consent}>
          <Agreement isTicked={read} label="我已读完并同意注销协议" onToggle={() => setRead(!read)}>
            我已读完并同意<TextLink onPress={showTopic}>《注销协议》</TextLink>
          </Agreement>
        </View>
      )}
    </Page>
  );
});

/**
 * The service deletes first, and the phone is cleared only after that has succeeded. On any
 * failure the function returns early, leaving login and page untouched.
 */
async function destroyAccount() {
  const {module, action} = Config.login.destroyAccount;
  // Taken before clearUser, because accountDeleted needs the id once the login data is gone.
  const userId = LoginContext.getLoginUid();
  try {
    // With tells off, the catch below does the telling: it shows the failure's own words, or a
    // general text if there are none.
    await asOwner(() => ask(module, action, {}, {busy: true, tells: false, logsIn: true}));
  } catch (failure) {
    return Toast.show(wordsOf(failure) || t('public.personalDataPage.tip3'));
  }
  Toast.show(t('public.personalDataPage.tip2'));
  // The session has gone with the account: there is nothing left to log out of but this phone.
  LoginContext.clearUser();
  // Both events come after the login data has been cleared, so listeners already find nobody
  // logged in. LEFT carries no data, while accountDeleted says whose account it was.
  emitter.emit(LoginEvent.LEFT);
  emitter.emit('accountDeleted', userId);
  router.popToTop();
}

/**
 * One row for an account elsewhere. The failures are the text names for a failed bind and a failed
 * unbind, in that order. A missing isShown counts as true, as with QQ.
 */
type Outside = {
  name: string;
  isBound: boolean;
  account: {bind(): Promise<unknown>; unbind(): Promise<unknown>};
  failures: [bind: string, unbind: string];
  isShown?: boolean;
};

/** The accounts elsewhere with which somebody gets in here. */
export const AccountBindPage = observer(function AccountBindPage() {
  const {phoneNum, bindQQ, bindWX, bindApple} = LoginContext.getLoginUser();
  // Stays false until the device says that Apple accounts are usable. If that question fails, the
  // row remains hidden.
  const [hasApple, setApple] = useState(false);
  useEffect(() => {
    appleAccount.isUsable().then(setApple, () => {});
  }, []);
  const word = (name: string) => t(`public.personalDataPage.${name}`);
  // One handler for both directions: isBound decides between unbind and bind. Only releasing an
  // account asks for confirmation, while the phone number is required either way.
  const press = async ({name, isBound, account, failures}: Outside) => {
    const question = {
      title: word('unBindAlertTitle'),
      content: t('public.personalDataPage.unBindMassage', {name}),
      action: word('unBindAlertTitle'),
      danger: true,
    };
    if (isBound && !(await confirm(question))) return;
    // Without a phone number nobody would get into the account any more.
    if (!phoneNum) return Toast.show(word('tip1'));
    try {
      await (isBound ? account.unbind() : account.bind());
      // The binding has already changed at this point. A failed refresh is swallowed so that it
      // isn't reported as a failed bind or unbind.
      await loginManager.manualUpdateUser().catch(() => {});
    } catch (failure) {
      // Without a word they have been told what is missing, or have thought better of it.
      if (failure) Toast.show(wordsOf(failure) || word(failures[isBound ? 1 : 0]));
    }
  };
  // Built again at each draw from the logged-in user, so the rows follow the refreshed data.
  // WeChat stays visible when already bound, even where it isn't offered, so that it can still be
  // released.
  const outside: Outside[] = [
    {name: 'QQ', isBound: Boolean(bindQQ), account: qqAccount, failures: ['qqFail', 'qqFail1']},
    {
      name: '微信',
      isBound: Boolean(bindWX),
      account: weChatAccount,
      failures: ['wxFail', 'wxFail1'],
      isShown: WeChatNoticeCommon.isOffered() || Boolean(bindWX),
    },
    {
      name: 'Apple',
      isBound: Boolean(bindApple),
      account: appleAccount,
      failures: ['iapFail', 'iapFail1'],
      isShown: hasApple,
    },
  ];
  // The phone number doesn't go through press: it has its own dialog, and it is shown masked, or
  // as 未绑定 when masking leaves nothing.
  return (
    <Page title={word('accountBindPageTitle')} name="账号与绑定">
      <Rows>
        <Row
          title="手机号"
          value={maskPhoneNumber(phoneNum) || '未绑定'}
          onPress={() => showBindAccount(AccountType.PHONE)}
        />
        {outside
          .filter(({isShown = true}) => isShown)
          .map(each => (
            <Row
              key={each.name}
              title={each.name}
              value={each.isBound ? word('hasBind') : '未绑定'}
              onPress={() => press(each)}
            />
          ))}
      </Rows>
      <AdaptorText style={styles.note}>
        {WeChatNoticeCommon.isOffered()
          ? '绑定 QQ 后，也可以用它登录；绑定微信后，可以在微信里收到通知。'
          : '绑定后，也可以用这些账号登录。'}
      </AdaptorText>
    </Page>
  );
});

const styles = StyleSheet.create({
  question: {fontSize: type.title, lineHeight: 28, fontWeight: '600', color: colours.ink},
  warning: {marginTop: 6, marginBottom: 10, fontSize: type.text, color: colours.red},
  line: {flexDirection: 'row', gap: 8, marginTop: 8},
  point: {fontSize: type.text, lineHeight: 23, color: colours.faint},
  text: {flex: 1, fontSize: type.text, lineHeight: 23, color: colours.soft},
  consent: {flexDirection: 'row', alignItems: 'center', margin: space.margin, marginLeft: space.margin + 4},
  note: {margin: space.margin + space.padding, marginTop: 10, fontSize: type.side, color: colours.faint},
});
