import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {ReceiveOrderStore} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

const text = (name: string) => t(`bus.reply.receiveOrder.${name}`);

/** With this switch a master takes new orders or doesn't. Others never see it. */
export const ReceiveOrder = observer(function ReceiveOrder() {
  const [order] = useState(() => new ReceiveOrderStore());
  useEffect(() => {
    void order.load();
    const login = emitter.addListener(ListenerManager.NAME.login, order.load);
    return () => login.remove();
  }, [order]);
  if (!order.isShowSwitch) return null;
  const press = () => {
    if (order.isFirstSelect) explain();
    void order.toggle();
  };
  return (
    <Press role="switch" aria-checked={order.receive} style={styles.switch} onPress={press}>
      <View style={styles.row}>
        <AdaptorText style={styles.label}>{text(order.receive ? 'closeNotice' : 'openNotice')}</AdaptorText>
        <View style={[styles.badge, {backgroundColor: order.receive ? colours.accentStrong : colours.faint}]}>
          <AdaptorText style={styles.sign}>{text('receive')}</AdaptorText>
        </View>
      </View>
    </Press>
  );
});

const explain = () =>
  showCustomConfirm({
    title: text('firstModalTitle'),
    content: text('firstOpenSwitch'),
    btnSource: [{text: text('ok')}],
  });

const styles = StyleSheet.create({
  switch: {position: 'absolute', right: 0, bottom: 50},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderWidth: 1,
    borderRightWidth: 0,
    borderColor: colours.hairline,
    borderTopLeftRadius: space.touch / 2,
    borderBottomLeftRadius: space.touch / 2,
    paddingLeft: 14,
    backgroundColor: colours.card,
  },
  label: {fontSize: type.side, color: colours.ink},
  badge: {
    width: space.touch,
    height: space.touch,
    borderRadius: space.touch / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  sign: {fontSize: type.text, fontWeight: '600', color: colours.onStrong},
});
