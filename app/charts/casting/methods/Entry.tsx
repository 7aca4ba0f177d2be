/*
 * Puts a method's inputs above the button that starts its casting. The action's isQiguaing sets
 * both the button's busy state and its text, and observer redraws them when it changes.
 */
import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {Button} from '../../../ground/kit/Button.tsx';
import {startText} from './LyQiguaKuang.tsx';
import type {MethodAction} from './MethodAction.ts';

/** What a method asks for, and the button that casts with it. */
export const Entry = observer(function Entry({action, children}: {action: MethodAction<any>; children: ReactNode}) {
  // goQigua is called apart from its action, so it must not rely on being called as a method.
  const {isQiguaing, goQigua} = action;
  return (
    <View style={styles.entry}>
      {children}
      <Button busy={isQiguaing} onPress={goQigua}>
        {startText(isQiguaing)}
      </Button>
    </View>
  );
});

const styles = StyleSheet.create({entry: {gap: 16}});
