import Mail from 'lucide-react-native/icons/mail';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import {type ComponentType, useState} from 'react';
import {Button} from '../../ground/kit/Button.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {copyText} from '../../ground/platform/clipboard.ts';
import {openQQChat, openWeChatClient} from '../../ground/platform/otherApps';
import {WalletConfig} from '../wallet/index.ts';
import {Config} from './Config.ts';

type Way = {name: string; value: string; icon: ComponentType<any>; open?(value: string): void};

const ways = (): Way[] =>
  [
    {name: 'QQ', value: Config.shop.qq, icon: MessagesSquare, open: openQQChat},
    {name: '微信', value: Config.shop.weChat, icon: MessageCircle, open: openWeChatClient},
    {name: '邮箱', value: WalletConfig.customerService.email, icon: Mail},
  ].filter(({value}) => value);

/** How to reach whoever answers for the shop. */
export const showCustomerService = () => void showSheet(<CustomerService />);

function CustomerService() {
  const [copied, setCopied] = useState('');
  const copy = async ({name, value, open}: Way) => {
    await copyText(value);
    setCopied(name);
    open?.(value);
  };
  return (
    <Sheet title="联系客服" choices>
      {ways().map(way => (
        <Row
          key={way.name}
          icon={<Disc icon={way.icon} kind="accent" size={36} />}
          title={way.value}
          note={way.name}
          right={
            <Button small kind="soft" disabled={copied === way.name} onPress={() => copy(way)}>
              {copied === way.name ? '已复制' : '复制'}
            </Button>
          }
        />
      ))}
    </Sheet>
  );
}
