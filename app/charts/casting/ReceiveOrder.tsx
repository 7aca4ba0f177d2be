import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {ReceiveOrderStore} from '../paipan/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {DialogCard} from '../../ground/kit/overlays/DialogCard.tsx';
import {showOverlay} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {getScreenWidth} from '../../ground/shell/screen.ts';
import {getSkin, getThemeColor} from '../../ground/skins/index.ts';
import {colours} from '../../ground/skins/look.ts';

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
        <View style={[styles.badge, {backgroundColor: order.receive ? getThemeColor() : colours.faint}]}>
          <AdaptorText style={styles.sign}>{text('receive')}</AdaptorText>
        </View>
      </View>
    </Press>
  );
});

function explain() {
  const {bgColor} = getSkin().replyLengthMinStyle;
  const close = () => overlay.close();
  const overlay = showOverlay(
    <DialogCard
      style={{width: getScreenWidth() * 0.8, borderRadius: 5}}
      title={text('firstModalTitle')}
      message={text('firstOpenSwitch')}
      buttons={[{text: text('ok'), onPress: close, style: {color: getThemeColor()}}]}
      onClose={close}
    />,
    {dim: `${bgColor}99`},
  );
}

const styles = StyleSheet.create({
  switch: {position: 'absolute', right: 0, bottom: 50},
  row: {
    width: 116,
    height: 38,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderTopLeftRadius: 19,
    borderBottomLeftRadius: 19,
    paddingLeft: 14,
    backgroundColor: colours.card,
    boxShadow: '0 2px 8px #00000026',
  },
  label: {fontSize: 12, color: colours.ink},
  badge: {width: 38, height: 38, borderRadius: 19, alignItems: 'center', justifyContent: 'center'},
  sign: {fontSize: 15, fontWeight: 'bold', color: '#FFFFFF'},
});
