/*
 * Draws a window that asks for a phone number and its code and, where the form wants them, for a
 * nickname and a password. PhoneBindForm holds the values, submits them and closes the window;
 * this view cleans what is typed or pasted and moves the focus. A submit first copies the
 * agreement into the form and then waits for submitBind, which answers with the name of a field to
 * correct or with nothing. The back key, the cross and a logout all end in closeBindModal.
 */
import Smartphone from 'lucide-react-native/icons/smartphone';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useEffect, useRef, useState} from 'react';
import {ScrollView, StyleSheet, type TextInputInstance, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Field} from '../../../ground/kit/Field.tsx';
import {Press} from '../../../ground/kit/Press.tsx';
import {Sign} from '../../../ground/kit/Sign.tsx';
import {useBackKey} from '../../../ground/kit/useBackKey.ts';
import {Config} from '../Config.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {Toast} from '../../../ground/shell/Toast.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {LoginEventOld} from '../LoginContext.ts';
import {loginManager} from '../loginCore.ts';
import type {UserInfo} from '../loginStore.ts';
import type {PhoneBindOptions} from '../neighbours.ts';
import {PhoneBindForm} from '../phoneBinding.ts';
import {publicAgreementVm} from '../PublicAgreementVm.ts';
import {CommonButton} from './buttons.tsx';
import {leadsTo, sends} from './enterKey.ts';
import {PasswordInput} from './PasswordInput.tsx';
import {codeOf, phoneOf} from './pasted.ts';
import {PublicLogin} from './PublicLogin.tsx';
import {PublicUserAgreement} from './PublicUserAgreement.tsx';

const text = (key: string) => t(`public.checkPhone.${key}`);
/**
 * These labels come from the same group of texts as those of the account sheets, so a field has
 * one name in both places.
 */
const label = (key: string) => t(`ModuleLogin.UpdateView.${key}`);

/**
 * The keys are the field names that submitBind can answer with, its empty answer left out. A name
 * added there becomes a key here by itself, and a ref stored under an unknown name does not
 * compile.
 */
type Inputs = {[Name in NonNullable<Awaited<ReturnType<PhoneBindForm['submitBind']>>>]?: TextInputInstance | null};

/** Asks for a phone number before something is written that others read. */
export const PhoneNumBindPage = observer(function PhoneNumBindPage(props: {
  userInfo: UserInfo;
  /**
   * Where it is missing, the window shows its own guide text on a tinted ground and the usual text
   * on the button.
   */
  propsData?: PhoneBindOptions;
}) {
  const {userInfo, propsData} = props;
  // Made from the props of the first render and kept, so the typed values outlive a redraw.
  const [form] = useState(() => new PhoneBindForm(userInfo, propsData));
  useBackKey(() => {
    form.closeBindModal();
    // Says that the press is used up, as handlers of React Native's BackHandler do.
    return true;
  });
  useEffect(() => {
    // The account has gone, and with it what the window asks for.
    const subscription = loginManager.onListener(LoginEventOld.LOGOUT, () => form.closeBindModal());
    // Without this a window that is gone would still hear the next logout and call its old form.
    return () => subscription.remove();
  }, [form]);
  // A ref and not state: storing an input must not cause a redraw. A field that leaves the screen
  // sets its entry back to null, hence the ?. wherever one is focused.
  const inputs = useRef<Inputs>({});
  const {isShowCheckBox} = Config.login;
  // Both the button and Enter in the last field come through here, so neither passes by the
  // agreement. Without a box the form is told true; with one it is told what isAgree says at the
  // moment of the press.
  const submit = async () => {
    // A box without its tick must not count as ticked.
    form.setAgreed(!isShowCheckBox || publicAgreementVm.isAgree);
    // Takes no arguments, so the agreement must have been set in the form before this call.
    const wrong = await form.submitBind();
    // Puts the cursor where something has to be corrected. A field that is not drawn, such as the
    // nickname without hasNickName, has no entry and is passed over.
    if (wrong) inputs.current[wrong]?.focus();
  };
  // Spread before a field's own props, which therefore win: the nickname replaces this placeholder
  // with its own.
  const row = (name: string) => ({inline: true, label: name, placeholder: label('InputPlaceholder')});

  // isThirdLogin moves the end of the Enter chain: without it Enter in the code field submits,
  // with it Enter goes on to the added password field, and that one submits. Number and code pass
  // through phoneOf and codeOf before they are stored, and the fields show the stored value, so
  // what stands there may differ from what was pasted.
  return (
    <View role="dialog" aria-label={t('ModuleLogin.BindAccountPopup.Title0')} style={styles.card}>
      <View style={styles.head}>
        <Sign icon={Smartphone} size={20} color={colours.accent} />
        <AdaptorText role="heading" style={styles.title}>
          {t('ModuleLogin.BindAccountPopup.Title0')}
        </AdaptorText>
        <Press aria-label="关闭" style={styles.close} onPress={() => form.closeBindModal()}>
          <Sign icon={X} size={20} color={colours.faint} />
        </Press>
      </View>
      <View style={[styles.guide, !propsData && styles.ownGuide]}>
        <AdaptorText style={styles.guideText}>{propsData ? propsData.guideText : text('guideText')}</AdaptorText>
      </View>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.form}>
        {form.hasNickName && (
          <Field
            {...row(text('nickName1'))}
            {...leadsTo(() => inputs.current.phoneNum)}
            ref={input => void (inputs.current.nickName = input)}
            placeholder={text('nickNamePlaceholder')}
            maxLength={20}
            autoComplete="nickname"
            value={form.nickName}
            onChangeText={value => form.setNickName(value)}
          />
        )}
        <Field
          {...row(label('AccountInputPrefix0'))}
          {...leadsTo(() => inputs.current.code)}
          ref={input => void (inputs.current.phoneNum = input)}
          inputMode="numeric"
          autoComplete="tel"
          value={form.phoneNum}
          onChangeText={value => form.setPhoneNum(phoneOf(value))}
        />
        <Field
          {...row(label('CodeInputPrefix'))}
          {...(form.isThirdLogin ? leadsTo(() => inputs.current.password) : sends(() => void submit()))}
          ref={input => void (inputs.current.code = input)}
          inputMode="numeric"
          autoComplete="one-time-code"
          value={form.code}
          onChangeText={value => form.setCode(codeOf(value))}
          left={
            <PublicLogin
              phoneNumber={form.phoneNum}
              style={styles.send}
              textStyle={styles.sendText}
              onSuccess={() => inputs.current.code?.focus()}
              onError={() => {
                // The counterpart of onSuccess, which moves on to the code field: when no code
                // could be asked for, the user is led back to the number.
                inputs.current.phoneNum?.focus();
                Toast.show(text('phoneNumError'));
              }}
            />
          }
        />
        {form.isThirdLogin && (
          <PasswordInput
            inline
            label={label('PasswordInputPrefix1')}
            {...sends(() => void submit())}
            ref={input => void (inputs.current.password = input)}
            autoComplete="new-password"
            value={form.password}
            onChangeText={value => form.setPassword(value)}
          />
        )}
        <PublicUserAgreement
          isShowCheckBox={isShowCheckBox}
          text={t('ModuleLogin.UserAgreement.Desc')}
          styles={styles.agreement}
        />
        <CommonButton
          type="primary"
          text={propsData?.buttonText ?? t('ModuleLogin.BindAccountPopup.Btn')}
          loading={form.isSubmitting}
          onPress={() => void submit()}
        />
      </ScrollView>
    </View>
  );
});

/**
 * form does not grow, so a short window ends with its content. Once the content would pass the
 * card's maxHeight, the ScrollView shrinks and scrolls, while the head with its cross stays in
 * place.
 */
const styles = StyleSheet.create({
  card: {
    width: '88%',
    maxHeight: '100%',
    alignSelf: 'center',
    borderRadius: space.radius,
    backgroundColor: colours.card,
    overflow: 'hidden',
  },
  head: {flexDirection: 'row', alignItems: 'center', gap: 8, paddingLeft: space.padding, minHeight: space.row},
  title: {flex: 1, fontSize: type.bar, fontWeight: '500', color: colours.ink},
  close: {alignItems: 'center'},
  guide: {paddingHorizontal: space.padding, paddingVertical: 8},
  ownGuide: {backgroundColor: colours.accentSoft},
  guideText: {fontSize: type.side, lineHeight: 19, color: colours.soft},
  form: {flexGrow: 0, paddingHorizontal: space.padding, marginBottom: 20},
  send: {height: 30, marginLeft: 12},
  sendText: {fontSize: 12},
  agreement: {marginVertical: 6},
});
