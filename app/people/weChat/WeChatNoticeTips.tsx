/*
 * Draws a strip that leads to the page for WeChat notices. It shows when notices are offered and
 * the store says that the user has never opened them, and goes when either changes or the user
 * closes it.
 */
import MessageCircle from 'lucide-react-native/icons/message-circle';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {brands, colours, space, type} from '../../ground/skins/look.ts';
import {WeChatNoticeCommon} from './WeChatNoticeCommon.ts';

/** Invites users who have never had their notices on WeChat. */
export const WeChatNoticeTips = observer(function WeChatNoticeTips() {
  // Closing is remembered by this mounted strip alone and stored nowhere, so a newly mounted one
  // can appear again. The hook must stay above the early return, as hooks have to run in every
  // render.
  const [isClosed, setClosed] = useState(false);
  // `isNeverOpened` starts as false, so nothing flashes up before the service has answered.
  if (!WeChatNoticeCommon.isOffered() || !WeChatNoticeCommon.isNeverOpened || isClosed) return null;
  return (
    <View style={styles.strip}>
      <Sign icon={MessageCircle} size={20} color={brands.weChat} />
      <AdaptorText style={styles.text}>{t('public.weChatNotice.tips')}</AdaptorText>
      <Button small kind="soft" onPress={() => leadTo('weChatNoticePage')}>
        {t('public.weChatNotice.open')}
      </Button>
      <Press aria-label="关闭" reach={12} onPress={() => setClosed(true)}>
        <Sign icon={X} size={18} color={colours.soft} />
      </Press>
    </View>
  );
});

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: space.row,
    paddingHorizontal: space.padding,
    backgroundColor: colours.card,
  },
  text: {flex: 1, fontSize: type.text, color: colours.ink},
});
