/*
 * Shows the page where users turn WeChat notices on or off and see what is still to be done for
 * them. The switch, the bind button and the footer call the page's control, which asks the service
 * and writes the answers into the shared store. As an observer, the page draws itself anew from
 * that store. It loads the store again when the user comes back to it, since following happens
 * outside the app.
 */
import BellRing from 'lucide-react-native/icons/bell-ring';
import CalendarCheck from 'lucide-react-native/icons/calendar-check';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Flag from 'lucide-react-native/icons/flag';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import Search from 'lucide-react-native/icons/search';
import {observer} from 'mobx-react-lite';
import {type ComponentType, type ReactNode, useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card, Rows} from '../../ground/kit/Card.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {AppSign} from '../../ground/media/index.ts';
import {t} from '../../ground/shell/I18n.ts';
import {brands, colours, space, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';
import {WeChatNoticeCommon} from './WeChatNoticeCommon.ts';
import {isBoundToWeChat, WeChatNoticePageControl as control} from './WeChatNoticePageControl.ts';

/**
 * Texts are looked up at each call, not once at import, so this page must not be drawn before its
 * texts are registered.
 */
const put = (name: string) => t(`bus.weChatNotice.${name}`);

/**
 * Keyed by the `imgName` of the entries in the settings. An entry with a name that isn't here
 * keeps its text and goes without an icon; `Object.hasOwn` keeps inherited names such as
 * `toString` from passing for icons.
 */
const icons: Record<string, ComponentType<any>> = {
  reply: MessageSquareText,
  appoint: CalendarCheck,
  remind: BellRing,
  over: Flag,
  more: Ellipsis,
};

/** What reaches people on WeChat, and how they get there. */
export const WeChatNoticePage = observer(function WeChatNoticePage() {
  // Reading the flags during the render is what subscribes the page to them. Once `openNotice` has
  // set the first to true, the switch turns on and the footer button disappears.
  const {isOpenNotice, isFollow} = WeChatNoticeCommon;
  // Decides between the bind button and the word that it is done. The footer button needs no such
  // choice here, because `openWeChat` makes the same check itself.
  const isBound = isBoundToWeChat();
  // Runs once per visit, after the first render, and puts out the invitation's dot. The store also
  // remembers it for this user, so a later `load` doesn't light the dot again.
  useEffect(() => WeChatNoticeCommon.enterWeChatNoticePage(), []);
  // They may come from WeChat, where they have followed us.
  useReturn(() => void WeChatNoticeCommon.load());
  const {noticeList, officialAccount} = Config.weChatNotice;
  // The switch has no state of its own. If the user declines the question in `cancelNotice`, the
  // store stays as it was and the switch remains on. The footer wraps `openWeChat` in a function,
  // as an argument passed on by the button would be taken for `asks` and bring up the question
  // even for bound users.
  return (
    <Page
      title={put('title')}
      footer={!isOpenNotice && <Button onPress={() => control.openWeChat()}>{put('copyOpenWx')}</Button>}
    >
      <Rows>
        <Row
          title={put('title')}
          on={isOpenNotice}
          onToggle={on => void (on ? control.openNotice() : control.cancelNotice()).catch(() => {})}
        />
      </Rows>
      <Card title={put('tips')}>
        {noticeList.map(({imgName, text}) => (
          <View key={text} style={styles.line}>
            {Object.hasOwn(icons, imgName) && <Sign icon={icons[imgName]} size={20} color={colours.accentStrong} />}
            <AdaptorText style={styles.text}>{text}</AdaptorText>
          </View>
        ))}
      </Card>
      <Card title={put('openMethod')}>
        <Step number={1} title={put('bindWx')}>
          {isBound ? (
            <AdaptorText style={styles.done}>{put('bound')}</AdaptorText>
          ) : (
            <Button small kind="soft" onPress={control.bindWx}>
              {put('bind')}
            </Button>
          )}
        </Step>
        <Step number={2} title={put('follow')} note={t('bus.weChatNotice.followTips', {name: officialAccount})}>
          {isFollow && <AdaptorText style={styles.done}>{put('following')}</AdaptorText>}
        </Step>
        {!isFollow && <Example name={officialAccount} />}
      </Card>
    </Page>
  );
});

/**
 * Without a `note` the second line is left out. `children` may be `false`, as in the step for
 * following before it is done; React then draws nothing.
 */
type StepProps = {number: number; title: string; note?: string; children: ReactNode};

/**
 * The words take up the free width, which pushes the button or the finished mark to the right
 * edge.
 */
const Step = ({number, title, note, children}: StepProps) => (
  <View style={styles.step}>
    <View style={[styles.number, {backgroundColor: colours.accentSoft}]}>
      <AdaptorText style={[styles.digit, {color: colours.accentStrong}]}>{number}</AdaptorText>
    </View>
    <View style={styles.words}>
      <AdaptorText style={styles.title}>{title}</AdaptorText>
      {note !== undefined && <AdaptorText style={styles.note}>{note}</AdaptorText>}
    </View>
    {children}
  </View>
);

/** What WeChat shows when somebody looks for us. */
const Example = ({name}: {name: string}) => (
  <View aria-hidden style={styles.example}>
    <View style={styles.search}>
      <Sign icon={Search} size={16} color={colours.faint} />
      <AdaptorText asWritten style={styles.note}>
        {name}
      </AdaptorText>
    </View>
    <View style={styles.found}>
      <AppSign size={36} />
      <AdaptorText asWritten numberOfLines={1} style={[styles.title, styles.words]}>
        {name}
      </AdaptorText>
      <View style={styles.follow}>
        <AdaptorText style={styles.followText}>关注</AdaptorText>
      </View>
    </View>
  </View>
);

/**
 * A radius of 14 on a square of 28 makes the step's number stand in a circle. `words` also serves
 * the example, where it lets the account's name fill the room before the follow label.
 */
const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 10},
  text: {flex: 1, fontSize: type.text, lineHeight: 22, color: colours.ink},
  step: {flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: space.row},
  number: {width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center'},
  digit: {fontSize: type.text, fontWeight: '600'},
  words: {flex: 1},
  title: {fontSize: type.body, lineHeight: 22, color: colours.ink},
  note: {fontSize: type.side, lineHeight: 18, color: colours.faint},
  done: {fontSize: type.text, color: colours.faint},
  example: {gap: 12, marginTop: 8, padding: 12, borderRadius: space.radius, backgroundColor: colours.ground},
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 34,
    paddingHorizontal: 10,
    borderRadius: 6,
    backgroundColor: colours.card,
  },
  found: {flexDirection: 'row', alignItems: 'center', gap: 10},
  follow: {paddingHorizontal: 14, paddingVertical: 4, borderRadius: 4, backgroundColor: brands.weChat},
  followText: {fontSize: type.side, lineHeight: 18, color: colours.onStrong},
});
