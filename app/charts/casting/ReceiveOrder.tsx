/*
 * Shows a switch in the bar and reflects what a ReceiveOrderStore holds. The store is loaded when
 * the component mounts and again at each login event, and being an observer, the component redraws
 * as the store changes. A press goes to the store's toggle, and the sign and the words then follow
 * receive.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {ReceiveOrderStore} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {BarEntry} from './BarEntry.tsx';

const text = (name: string) => t(`bus.reply.receiveOrder.${name}`);

/** With this switch a master takes new orders or doesn't. Others never see it. */
export const ReceiveOrder = observer(function ReceiveOrder() {
  // The initialiser makes one store for the life of the component; a new one at each render would
  // lose what was loaded.
  const [order] = useState(() => new ReceiveOrderStore());
  useEffect(() => {
    void order.load();
    // load is handed over without its object, so it has to work unbound. Another user may have
    // logged in, hence the second load.
    const login = emitter.addListener(ListenerManager.NAME.login, order.load);
    return () => login.remove();
  }, [order]);
  if (!order.isShowSwitch) return null;
  const press = () => {
    // isFirstSelect is read before toggle can change it. The dialog doesn't hold the switch back:
    // toggle runs in the same press.
    if (order.isFirstSelect) explain();
    void order.toggle();
  };
  const {receive} = order;
  const sign = (
    <View style={[styles.sign, {borderColor: colours.onStrong}, receive && {backgroundColor: colours.onStrong}]}>
      <AdaptorText style={[styles.signText, {color: receive ? colours.accentStrong : colours.onStrong}]}>
        {text('receive')}
      </AdaptorText>
    </View>
  );
  return (
    <BarEntry role="switch" aria-checked={receive} sign={sign} onPress={press}>
      {text(receive ? 'closeNotice' : 'openNotice')}
    </BarEntry>
  );
});

const explain = () =>
  showCustomConfirm({
    title: text('firstModalTitle'),
    content: text('firstOpenSwitch'),
    btnSource: [{text: text('ok')}],
  });

const styles = StyleSheet.create({
  // As wide as its word: in Chinese that is one sign.
  sign: {
    minWidth: 22,
    height: 22,
    paddingHorizontal: 4,
    borderRadius: 11,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  signText: {fontSize: type.caption, fontWeight: '600'},
});
