import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {Loaded} from '../../kit/Loaded.tsx';
import {showOverlay} from '../../kit/overlay.tsx';
import {Page} from '../../kit/Page.tsx';
import {RichText} from '../../kit/RichText.tsx';
import {useScreen} from '../../shell/screen.ts';
import {colours, space} from '../../skins/look.ts';
import {type HelpTopic, loadHelpTopic} from '../helpTopic.ts';
import {neighbours} from '../neighbours.ts';

/** Opens a text of the operator above the calling view: a form keeps what has been typed. */
function showFaqDetailPage(qId: number) {
  const page = showOverlay(<FaqDetailPage load={() => loadHelpTopic(qId)} close={() => page.close()} />, {
    place: 'fill',
  });
}

export const useShowFaqDetailPage = () => showFaqDetailPage;

type Props = {
  load(): Promise<HelpTopic>;
  /** Until the text has come, which brings its own. */
  title?: string;
  /** For a view above others; a page of the stack closes by itself. */
  close?(): void;
};

export function FaqDetailPage({load, title: first = '', close}: Props) {
  const {width} = useScreen();
  const [title, setTitle] = useState(first);
  const loadTitled = async () => {
    const topic = await load();
    setTitle(topic.title);
    return topic;
  };
  const back = () => {
    close?.();
    return close !== undefined;
  };
  return (
    <Page title={title} name="faqDetailPage" ground={colours.card} onBack={back}>
      <Loaded load={loadTitled}>
        {({html}) => (
          <View style={styles.text}>
            <RichText
              html={html}
              width={width - 2 * space.padding}
              gap={10}
              openLink={link => neighbours.openLink(link, title)}
            />
          </View>
        )}
      </Loaded>
    </Page>
  );
}

const styles = StyleSheet.create({text: {paddingTop: space.margin, paddingHorizontal: space.padding}});
