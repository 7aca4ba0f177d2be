/*
 * Covers its parent with a dark layer that says which permissions a picture upload needs, and
 * leaves both ways out to the caller. It keeps no state, so it stays until the parent stops
 * rendering it.
 */
import {useEffect} from 'react';
import {Pressable, StyleSheet, Text, View} from 'react-native';
import {onBackKey} from '../platform/backKey';

type Props = {onCancel(): void; onSettings(): void};

export function SettingsPrompt({onCancel, onSettings}: Props) {
  // The back key does the same as the cancel button. What onBackKey returns serves as the effect's
  // cleanup, and a new onCancel subscribes again, so the key doesn't call an outdated one.
  useEffect(
    () =>
      onBackKey(() => {
        onCancel();
        return true;
      }),
    [onCancel],
  );

  return (
    <View style={styles.screen}>
      <Pressable role="button" hitSlop={12} style={styles.cancel} onPress={onCancel}>
        <Text style={styles.cancelText}>取消</Text>
      </Pressable>
      <Text style={styles.tip}>开启相机、照片权限才能进行上传图片</Text>
      <Pressable role="button" hitSlop={12} onPress={onSettings}>
        <Text style={styles.link}>去开启权限</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    backgroundColor: 'rgba(0,0,0,0.9)',
  },
  cancel: {position: 'absolute', top: 52, left: 20},
  cancelText: {fontSize: 16, color: '#FFFFFF'},
  tip: {fontSize: 14, color: '#8F959E'},
  link: {fontSize: 16, color: '#2F86FF'},
});
