import Check from 'lucide-react-native/icons/check';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import {type ReactNode, useRef, useState} from 'react';
import {type HostInstance, ScrollView, StyleSheet, View} from 'react-native';
import {colours, space, type} from '../skins/look.ts';
import {AdaptorText} from './AdaptorText.tsx';
import {type Anchor, placeMenu} from './menus/placeMenu.ts';
import {Overlaid, useOverlay} from './overlay.tsx';
import {type PictureSource, PictureView} from './PictureView.tsx';
import {Press} from './Press.tsx';
import {Sign} from './Sign.tsx';

export type MenuRow = {
  text: string;
  picture?: PictureSource;
  danger?: boolean;
  /** Marks the one that holds now among rows that exclude each other. */
  chosen?: boolean;
  /** Runs once the menu is gone. */
  onPress?(): void;
};

type Props = {
  rows: readonly MenuRow[];
  /** Says what the button does. */
  label?: string;
  /** What is drawn to press on; three dots unless told otherwise. */
  children?: ReactNode;
  /** Beside a line of text: it takes no more room than what is drawn. */
  small?: boolean;
};

/** A button that opens a list of things to do beside itself, such as at the end of a title bar. */
export function Menu({rows, label = '更多', children, small = false}: Props) {
  const button = useRef<HostInstance>(null);
  const [anchor, setAnchor] = useState<Anchor>();

  const open = () =>
    button.current?.measureInWindow((pageX, pageY, buttonWidth, buttonHeight) =>
      setAnchor({pageX, pageY, buttonWidth, buttonHeight}),
    );

  return (
    <View ref={button} collapsable={false}>
      <Press
        aria-label={label}
        aria-expanded={!!anchor}
        reach={small ? 12 : undefined}
        style={styles.button}
        onPress={open}
      >
        {children ?? <Sign icon={Ellipsis} size={24} color={colours.ink} />}
      </Press>
      {anchor && (
        <Overlaid place="fill" dim={colours.dim} onDismiss={() => setAnchor(undefined)}>
          <List anchor={anchor} rows={rows} />
        </Overlaid>
      )}
    </View>
  );
}

function List({anchor, rows}: {anchor: Anchor; rows: readonly MenuRow[]}) {
  const overlay = useOverlay();
  const layer = useRef<HostInstance>(null);
  const [origin, setOrigin] = useState<{x: number; y: number; height: number}>();
  // The layer need not begin where the window does: on a desk the app stands in a column.
  const findOrigin = () => layer.current?.measureInWindow((x, y, _width, height) => setOrigin({x, y, height}));
  const from = origin && {...anchor, pageX: anchor.pageX - origin.x, pageY: anchor.pageY - origin.y};
  return (
    <View ref={layer} style={styles.layer} pointerEvents="box-none" onLayout={findOrigin}>
      {origin && from && (
        <ScrollView
          role="menu"
          bounces={false}
          style={[styles.list, placeMenu(from, origin.height, rows.length * space.row)]}
        >
          {rows.map(({text, picture, danger, chosen, onPress}, index) => (
            <Press
              key={`${index} ${text}`}
              role={chosen === undefined ? 'menuitem' : 'radio'}
              aria-checked={chosen}
              style={styles.row}
              pressedStyle={styles.pressed}
              onPress={() => overlay.close(onPress)}
            >
              {picture !== undefined && (
                <PictureView source={picture} style={{...PICTURE, tintColor: danger ? colours.red : colours.soft}} />
              )}
              <AdaptorText numberOfLines={2} style={[styles.text, danger && styles.danger]}>
                {text}
              </AdaptorText>
              {chosen && (
                <View style={styles.mark}>
                  <Sign icon={Check} size={20} color={colours.accentStrong} />
                </View>
              )}
            </Press>
          ))}
        </ScrollView>
      )}
    </View>
  );
}

const PICTURE = {width: 22, height: 22};

const styles = StyleSheet.create({
  button: {alignItems: 'center'},
  layer: {flex: 1},
  list: {position: 'absolute', flexGrow: 0, borderRadius: space.radius, backgroundColor: colours.card},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: 12,
    minHeight: space.row,
    paddingHorizontal: space.padding,
  },
  pressed: {backgroundColor: colours.ground},
  text: {flexShrink: 1, fontSize: type.body, color: colours.ink},
  danger: {color: colours.red},
  mark: {marginLeft: 'auto'},
});
