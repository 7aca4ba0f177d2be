import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {ask} from '../../ground/network/ask.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {colours, space, type} from '../../ground/skins/look.ts';

const READ = 'haveGroup';

/** Tells once that charts can be sorted, to people who have no groups yet. */
export function GroupTip() {
  const [isRead, setRead] = useState(true);
  useEffect(() => {
    get<{haveGroup: boolean}>(READ, 1)
      // On a new phone nothing is stored yet, though the user may know groups from another one.
      .catch(() => ask('PaiPanGroupAction', 'haveGroup'))
      .then(
        ({haveGroup}) => setRead(haveGroup),
        () => {},
      );
  }, []);
  if (isRead) return null;
  const close = () => {
    setRead(true);
    void put(READ, 1, {haveGroup: true});
  };
  return (
    <View style={[styles.tip, {backgroundColor: colours.accentSoft}]}>
      <AdaptorText style={styles.text}>排盘多了，可以点右上角的“管理”分组存放</AdaptorText>
      <Button small kind="plain" onPress={close}>
        知道了
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  tip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    margin: space.margin,
    marginBottom: 0,
    padding: space.margin,
    borderRadius: space.radius,
  },
  text: {flex: 1, fontSize: type.side, lineHeight: 20, color: colours.ink},
});
