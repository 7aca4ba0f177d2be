import {observer} from 'mobx-react-lite';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {Button} from '../../../ground/kit/Button.tsx';
import {Card, Rows} from '../../../ground/kit/Card.tsx';
import {showCustomConfirm} from '../../../ground/kit/Confirm.tsx';
import {Page} from '../../../ground/kit/Page.tsx';
import {Row} from '../../../ground/kit/Row.tsx';
import {EmptyState, LoadingState} from '../../../ground/kit/States.tsx';
import {getAvatar} from '../../../ground/network/getAvatar.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {maskEmail, maskPhoneNumber} from '../../../ground/shell/masks.ts';
import {colours, space, type} from '../../../ground/skins/look.ts';
import {LoginContext} from '../LoginContext.ts';
import {LoginManager} from '../LoginManager.ts';
import {AccountType} from '../LoginType.ts';
import {neighbours} from '../neighbours.ts';

const text = (key: string) => t(`bus.account.${key}`);

/** Who is logged in here, and with what they can be reached. */
export const MinePage = observer(function MinePage() {
  return <Page title={text('title')}>{LoginContext.isLogged() ? <Account /> : <Nobody />}</Page>;
});

const Nobody = observer(() =>
  LoginContext.isLogging() ? (
    <LoadingState text={text('logging')} />
  ) : (
    <EmptyState text={text('guest')} action={text('login')} onPress={LoginContext.toLoginPage} />
  ),
);

const Account = observer(function Account() {
  const {userId, nickName, avatar = '', phoneNum, email} = LoginContext.getLoginUser();
  const bind = (accountType: AccountType) =>
    neighbours.showBindAccount({principalTypes: [accountType]}, {maskClosable: true});
  return (
    <>
      <Card style={styles.head}>
        <Image source={{uri: getAvatar(avatar)}} style={styles.avatar} />
        <View style={styles.names}>
          <AdaptorText asWritten style={styles.name} numberOfLines={2}>
            {nickName}
          </AdaptorText>
          <AdaptorText style={styles.id} selectable>
            ID {userId}
          </AdaptorText>
        </View>
      </Card>
      <Rows>
        <Row
          title={text('phone')}
          value={maskPhoneNumber(phoneNum) || text('unbound')}
          onPress={() => bind(AccountType.PHONE)}
        />
        <Row title={text('mail')} value={maskEmail(email) || text('unbound')} onPress={() => bind(AccountType.EMAIL)} />
      </Rows>
      <Button kind="danger" style={styles.logout} onPress={askToLogout}>
        {text('logout')}
      </Button>
    </>
  );
});

const askToLogout = () =>
  showCustomConfirm({
    title: text('logoutTitle'),
    content: text('logoutContent'),
    btnSource: [
      {text: text('cancel')},
      {text: text('logoutConfirm'), danger: true, fun: () => LoginManager.toLogout()},
    ],
  });

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', gap: 14},
  avatar: {width: 64, height: 64, borderRadius: 32, backgroundColor: colours.hairline},
  names: {flex: 1, gap: 2},
  name: {fontSize: type.title, fontWeight: '600', color: colours.ink},
  id: {fontSize: type.side, color: colours.faint},
  logout: {margin: space.margin, marginTop: 24},
});
