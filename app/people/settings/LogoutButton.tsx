/*
 * Draws the button that ends the session once the user has confirmed it.
 */
import {StyleSheet} from 'react-native';
import {Button} from '../../ground/kit/Button.tsx';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {space} from '../../ground/skins/look.ts';
import {loginManager} from '../../ground/account/index.ts';

/** Asks first, and leaves the page, which is the user's, before they are gone. */
export function LogoutButton({leave}: {leave(): void}) {
  const logout = async () => {
    const question = {title: '退出登录？', content: '排盘都会保留，下次登录还能看到', action: '退出登录', danger: true};
    // A refusal ends here, with page and session as they were.
    if (!(await confirm(question))) return;
    // The caller decides what leaving means; SettingsPage passes router.goBack.
    leave();
    await loginManager.logout();
  };
  return (
    <Button kind="danger" style={styles.button} onPress={logout}>
      {t('bus.personalCenter.logout')}
    </Button>
  );
}

/**
 * The more specific marginTop wins over margin, so the top gets 24 and the other sides
 * space.margin.
 */
const styles = StyleSheet.create({button: {margin: space.margin, marginTop: 24}});
