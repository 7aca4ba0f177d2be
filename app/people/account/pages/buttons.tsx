import {observer} from 'mobx-react-lite';
import {StyleSheet} from 'react-native';
import {Button, type ButtonProps} from '../../../ground/kit/Button.tsx';
import {type PictureSource, PictureView} from '../../../ground/kit/PictureView.tsx';
import {type PlainButtonProps, PlainButton} from '../../../ground/kit/press/PlainButton.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {LoginContext} from '../LoginContext.ts';

/** A text that leads somewhere else. */
export const LinkButton = ({style, ...props}: PlainButtonProps) => (
  <PlainButton frequencyEnable role="link" textStyle={styles.link} {...props} style={[styles.touch, style]} />
);

type CommonButtonProps = Omit<ButtonProps, 'kind' | 'busy' | 'children'> & {
  text: string;
  type?: 'primary';
  loading?: boolean;
  /** Says what is under way, in place of the text. */
  loadingText?: string;
};

/** The large button below the fields of a form. */
export const CommonButton = ({text, type: kind, loading = false, loadingText = text, ...props}: CommonButtonProps) => (
  <Button {...props} kind={kind === 'primary' ? 'main' : 'plain'} busy={loading}>
    {loading ? loadingText : text}
  </Button>
);

/** Shows that a login is under way, whichever form has started it. Those through other apps show it themselves. */
export const LoginButton = observer(function LoginButton({loading, ...props}: CommonButtonProps) {
  const isLogging = LoginContext.isLogging() && !LoginContext.isThirdLogin();
  return <CommonButton {...props} loading={loading || isLogging} loadingText={t('ModuleLogin.LoginButton.Loading')} />;
});

/** A round button with the picture of another app. */
export const IconButton = ({source, ...props}: PlainButtonProps & {source: PictureSource}) => (
  <PlainButton {...props} style={styles.round}>
    <PictureView source={source} style={styles.icon} />
  </PlainButton>
);

const styles = StyleSheet.create({
  touch: {minHeight: 44, justifyContent: 'center'},
  link: {fontSize: type.side, color: colours.accent, textDecorationLine: 'underline'},
  round: {
    width: 42,
    height: 42,
    borderRadius: 21,
    borderWidth: 1,
    borderColor: colours.hairline,
    alignItems: 'center',
    justifyContent: 'center',
  },
  icon: {width: 25, height: 25},
});
