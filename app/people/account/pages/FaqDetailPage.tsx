/*
 * Loads a help topic by its number and lays it over the calling view as a full page of rich text.
 * A web link in that text opens a second overlay above the first. Each overlay is closed through
 * the handle that showOverlay returned for it, so going back uncovers the layer below as it was
 * left.
 */
import {ScrollView, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {RichText} from '../../../ground/kit/RichText.tsx';
import {showOverlay} from '../../../ground/kit/overlay.tsx';
import {useScreen} from '../../../ground/shell/screen.ts';
import {Toast} from '../../../ground/shell/Toast.ts';
import {colours} from '../../../ground/skins/look.ts';
import {WebViewPage, WebViewPageUtil} from '../../../entrance/web/index.ts';
import {type HelpTopic, loadHelpTopic} from '../helpTopic.ts';
import {Navbar, type NavbarProps} from './Navbar.tsx';
import {usePress} from './usePress.ts';

const MARGIN = 20;

/** Opens texts of the operator above the calling view: a form keeps what has been typed. */
export function useShowFaqDetailPage() {
  // Each call of press() gives a counts() for that one request. It is asked after the wait, so an
  // answer that no longer counts opens no page and shows no failure.
  const press = usePress();
  return async (qId: number) => {
    const counts = press();
    try {
      const topic = await loadHelpTopic(qId);
      if (!counts()) return;
      // page appears inside its own initialiser. That works because leftOnBack runs on a later
      // press, when the constant has its value.
      const page = showOverlay(<FaqDetailPage topic={topic} navbarProps={{leftOnBack: () => page.close()}} />, {
        place: 'fill',
      });
    } catch (failure) {
      // Anything may have been thrown, even null: without a msg that has text the toast says
      // 'failed'.
      if (counts()) Toast.show((failure as {msg?: string})?.msg || 'failed');
    }
  };
}

/**
 * navbarProps is spread after the title, so a title given there wins over that of the topic.
 */
export function FaqDetailPage({topic, navbarProps}: {topic: HelpTopic; navbarProps?: NavbarProps}) {
  const {top, bottom} = useSafeAreaInsets();
  // The text gets the width between the margins: a screen of 360 leaves 360 - 2 * 20 = 320.
  const {width} = useScreen();
  return (
    <View style={[styles.page, {paddingTop: top}]}>
      <Navbar title={topic.title} {...navbarProps} />
      <ScrollView contentContainerStyle={{padding: MARGIN, paddingTop: 8, paddingBottom: bottom + MARGIN}}>
        <RichText
          html={topic.html}
          width={width - 2 * MARGIN}
          gap={10}
          openLink={link => openLink(link, topic.title)}
        />
      </ScrollView>
    </View>
  );
}

/**
 * Lets http, https and links without a scheme through, in upper or lower case: /help/1 goes on to
 * dealUrl, while mailto:x is dropped silently.
 */
function openLink(link: string, title: string) {
  // A script or a file of the phone is no web page.
  if (/^(?!https?:)[a-z][a-z\d+.-]*:/i.test(link)) return;
  const url = WebViewPageUtil.dealUrl(link);
  // With its title bar: on phones without a back key nothing else leads back.
  const page = showOverlay(<WebViewPage pageData={{url, title, goBack: () => page.close()}} />, {place: 'fill'});
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: colours.card}});
