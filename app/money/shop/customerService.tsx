/*
 * Shows a sheet with the ways to reach the shop's people, one row for each way that is configured.
 * A row either opens a talk at once or copies its value and then, where there is one, opens the
 * app it is needed in. Without an email address a further row leads to the feedback page instead.
 */
import {leadTo} from '../../ground/shell/powers.ts';
import Mail from 'lucide-react-native/icons/mail';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import {type ComponentType, useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {copyText} from '../../ground/platform/clipboard';
import {openQQChat, openWeChatClient} from '../../ground/platform/otherApps';
import {WalletConfig} from '../wallet/index.ts';
import {Config} from './Config.ts';

/**
 * If a way has talk, its row offers only that and open is never used.
 */
type Way = {
  name: string;
  value: string;
  icon: ComponentType<any>;
  /** Opens a talk at once. */
  talk?(value: string): void;
  /** Once it is copied, this is where it is needed. */
  open?(): void;
};

/**
 * Reads the configuration at each call and drops the ways that have no value, so no row is without
 * something to copy.
 */
const ways = (): Way[] =>
  [
    {name: 'QQ', value: Config.shop.qq, icon: MessagesSquare, talk: openQQChat},
    {name: '微信', value: Config.shop.weChat, icon: MessageCircle, open: openWeChatClient},
    {name: '邮箱', value: WalletConfig.customerService.email, icon: Mail},
  ].filter(({value}) => value);

/** Shows how to reach the people who answer for the shop. Their QQ number is copied already: many write from another device. */
export function showCustomerService() {
  const {qq} = Config.shop;
  // Copying ahead is only a convenience, so a failure is passed over in silence and the sheet
  // opens regardless.
  if (qq) void copyText(qq).catch(() => {});
  void showSheet(<CustomerService />);
}

function CustomerService() {
  const overlay = useOverlay();
  // The name of the way copied last. There is only one, so copying another makes the earlier row's
  // button usable again.
  const [copied, setCopied] = useState('QQ');
  // The order counts: the other app opens only once the value is on the clipboard, and a failed
  // copy neither marks the row nor opens anything.
  const copy = async ({name, value, open}: Way) => {
    await copyText(value);
    setCopied(name);
    open?.();
  };
  const act = (way: Way) => {
    const {name, value, talk} = way;
    // The talk is handed to close, so that the sheet is dismissed as part of leaving for the other
    // app.
    if (talk)
      return (
        <Button small kind="soft" onPress={() => overlay.close(() => talk(value))}>
          立即咨询
        </Button>
      );
    const isCopied = copied === name;
    return (
      <Button small kind="soft" disabled={isCopied} onPress={() => copy(way)}>
        {isCopied ? '已复制' : '复制'}
      </Button>
    );
  };
  return (
    <Sheet title="联系客服" choices>
      {ways().map(way => (
        <Row
          key={way.name}
          icon={<Disc icon={way.icon} kind="accent" size={36} />}
          title={way.value}
          note={way.name}
          right={act(way)}
        />
      ))}
      {!WalletConfig.customerService.email && (
        <Row
          icon={<Disc icon={Mail} kind="accent" size={36} />}
          title="写给客服"
          note="意见反馈"
          onPress={() => overlay.close(() => leadTo('feedbackPage'))}
        />
      )}
    </Sheet>
  );
}
