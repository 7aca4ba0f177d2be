import {observer} from 'mobx-react-lite';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../kit/AdaptorText.tsx';
import {Button, type ButtonProps} from '../../kit/Button.tsx';
import {Press} from '../../kit/Press.tsx';
import {t} from '../../shell/I18n.ts';
import {colours, type} from '../../skins/look.ts';
import {LoginContext} from '../LoginContext.ts';

/** A text that leads somewhere else. */
export const LinkButton = ({text, onPress}: {text: string; onPress(): void}) => (
  <Press role="link" onPress={onPress}>
    <AdaptorText style={[styles.link, {color: colours.accentStrong}]}>{text}</AdaptorText>
  </Press>
);

/** Shows that a login is under way, whichever form has started it. Those through other apps show it themselves. */
export const LoginButton = observer(function LoginButton({children, ...props}: ButtonProps) {
  const isLogging = LoginContext.isLogging() && !LoginContext.isThirdLogin();
  return (
    <Button {...props} busy={isLogging}>
      {isLogging ? t('ModuleLogin.LoginButton.Loading') : children}
    </Button>
  );
});

const styles = StyleSheet.create({link: {fontSize: type.side}});
