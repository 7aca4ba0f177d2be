import {observer} from 'mobx-react-lite';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {webStyle} from '../../ground/kit/webStyle.ts';
import {spellsSigns} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';

/** The names of signs, below them, for readers whose language spells them out. */
export const Reading = observer(function Reading({of}: {of: string}) {
  if (!spellsSigns()) return null;
  return <AdaptorText style={styles.reading}>{of}</AdaptorText>;
});

const styles = StyleSheet.create({
  // A name that is a little too wide for its column stays whole.
  reading: {fontSize: type.caption, lineHeight: 15, color: colours.soft, ...webStyle({wordWrap: 'normal'})},
});
