/*
 * Collects a phone number and its code, with a nickname or password where the form calls for them,
 * and submits them through PhoneBindForm. The form holds the texts and the fault of each field;
 * the page holds the inputs, to move the focus between them. Enter leads from field to field and
 * submits from the last. When submitting finds something wrong, the focus goes to the field that
 * submitBind names.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, type TextInputInstance} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Button} from '../../kit/Button.tsx';
import {Field} from '../../kit/Field.tsx';
import {Sheet} from '../../kit/Sheet.tsx';
import {t} from '../../shell/I18n.ts';
import {emitter} from '../../shell/ListenerManager.ts';
import {colours, type} from '../../skins/look.ts';
import {Config} from '../Config.ts';
import {LoginEvent} from '../LoginContext.ts';
import type {UserInfo} from '../loginStore.ts';
import type {PhoneBindOptions} from '../neighbours.ts';
import {PhoneBindForm} from '../phoneBinding.ts';
import {publicAgreementVm} from '../PublicAgreementVm.ts';
import {PhoneNumberInput} from './AccountInput.tsx';
import {leadsTo, sends} from './enterKey.ts';
import {PasswordInput} from './PasswordInput.tsx';
import {codeOf} from './pasted.ts';
import {PublicLogin} from './PublicLogin.tsx';
import {PublicUserAgreement} from './PublicUserAgreement.tsx';

/**
 * The page draws on two groups of texts: this one for its own wording, and the next for labels
 * shared with ModuleLogin.
 */
const text = (key: string) => t(`public.checkPhone.${key}`);
const label = (key: string) => t(`ModuleLogin.UpdateView.${key}`);

/**
 * The keys are the names that submitBind can resolve to, so the compiler rejects a ref stored
 * under a name it doesn't know. Null is allowed because React passes it when an input goes away.
 */
type Inputs = {[Name in NonNullable<Awaited<ReturnType<PhoneBindForm['submitBind']>>>]?: TextInputInstance | null};

/** Asks for a phone number before something is written that others read. */
export const PhoneNumBindPage = observer(function PhoneNumBindPage(props: {
  userInfo: UserInfo;
  propsData?: PhoneBindOptions;
}) {
  const {userInfo, propsData} = props;
  // Made from the first userInfo and propsData; later values of these props don't reach the form.
  const [form] = useState(() => new PhoneBindForm(userInfo, propsData));
  // Only an event that carries a falsy isLogged closes the window; a login leaves it open. The
  // subscription goes with the page, or it would keep calling a form that nobody sees.
  useEffect(() => {
    // The account has gone, and with it what the window asks for.
    const subscription = emitter.addListener(LoginEvent.LOGIN, isLogged => isLogged || form.closeBindModal());
    return () => subscription.remove();
  }, [form]);
  // Filled by the ref callbacks below. A field that isn't drawn has no entry, so each use has to
  // allow for undefined.
  const inputs = useRef<Inputs>({});
  const {isShowCheckBox} = Config.login;
  // The tick is read anew at each press. With the box shown but empty, agreed becomes false even
  // if callBack had set it to true; with no box to show, it becomes true.
  const submit = async () => {
    // A box without its tick must not count as ticked.
    form.setAgreed(!isShowCheckBox || publicAgreementVm.isAgree);
    // Resolves to the name of the field to correct, or to nothing. A name without an input on the
    // page moves no focus.
    const wrong = await form.submitBind();
    if (wrong) inputs.current[wrong]?.focus();
  };

  // With propsData the guide is its guideText, even an empty one, while the button falls back to
  // the general text if buttonText is missing. The code field is the last one unless isThirdLogin
  // adds a password, and its enter key changes accordingly.
  return (
    <Sheet title={t('ModuleLogin.BindAccountPopup.Title0')}>
      <AdaptorText style={styles.guide}>{propsData ? propsData.guideText : text('guideText')}</AdaptorText>
      {form.hasNickName && (
        <Field
          {...leadsTo(() => inputs.current.phoneNum)}
          ref={input => void (inputs.current.nickName = input)}
          aria-label={text('nickName1')}
          // It may be filled in already, and then nothing else says what it is.
          left={<AdaptorText style={styles.name}>{text('nickName1')}</AdaptorText>}
          placeholder={text('nickNamePlaceholder')}
          maxLength={20}
          autoComplete="nickname"
          value={form.nickName}
          error={form.faultOf('nickName')}
          onChangeText={value => form.setNickName(value)}
        />
      )}
      <PhoneNumberInput
        {...leadsTo(() => inputs.current.code)}
        ref={input => void (inputs.current.phoneNum = input)}
        value={form.phoneNum}
        error={form.faultOf('phoneNum')}
        onChangeText={value => form.setPhoneNum(value)}
      />
      <Field
        {...(form.isThirdLogin ? leadsTo(() => inputs.current.password) : sends(() => void submit()))}
        ref={input => void (inputs.current.code = input)}
        placeholder={label('CodeInputPrefix')}
        inputMode="numeric"
        autoComplete="one-time-code"
        value={form.code}
        error={form.faultOf('code')}
        onChangeText={value => form.setCode(codeOf(value))}
        right={
          <PublicLogin
            phoneNumber={form.phoneNum}
            onSuccess={() => inputs.current.code?.focus()}
            onError={() => {
              // This fault belongs to the number, so it is shown there and the focus goes back to
              // it. A refusal is blamed on the code instead and leaves the focus where it is.
              form.blame('phoneNum', text('phoneNumError'));
              inputs.current.phoneNum?.focus();
            }}
            onRefused={reason => form.blame('code', reason)}
          />
        }
      />
      {form.isThirdLogin && (
        <PasswordInput
          {...sends(() => void submit())}
          ref={input => void (inputs.current.password = input)}
          autoComplete="new-password"
          value={form.password}
          error={form.faultOf('password')}
          onChangeText={value => form.setPassword(value)}
        />
      )}
      <PublicUserAgreement
        isShowCheckBox={isShowCheckBox}
        error={form.faultOf('agreement')}
        callBack={() => form.setAgreed(true)}
      />
      <Button busy={form.isSubmitting} onPress={submit}>
        {propsData?.buttonText ?? t('ModuleLogin.BindAccountPopup.Btn')}
      </Button>
    </Sheet>
  );
});

const styles = StyleSheet.create({
  guide: {fontSize: type.side, lineHeight: 20, color: colours.soft},
  name: {paddingLeft: 14, fontSize: type.text, color: colours.soft},
});
