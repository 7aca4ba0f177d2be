/*
 * Tells an anchor why the camera gives no picture and offers the steps that can help. A refused
 * permission leads to the settings, by a button where the app can open them and by words alone
 * elsewhere; any other fault is put down to the device. Trying again calls openCamera() on the
 * same LiveVm.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {openAppSettings} from '../../ground/platform/permissions';
import {asksForLeave} from '../../ground/platform/picker';
import {colours, type} from '../../ground/skins/look.ts';
import type {LiveVm} from './LiveVm.ts';

/** Why there is no picture, and what helps. */
export function NoCamera({live}: {live: LiveVm}) {
  // This component is no observer. SetUp reads cameraFault in its own render, and that is what
  // brings a change of fault here.
  const isForbidden = live.cameraFault === 'forbidden';
  const way = asksForLeave
    ? '请在系统设置中允许使用摄像头和麦克风'
    : '请在浏览器地址栏的网站设置中允许使用摄像头和麦克风';
  return (
    <View style={styles.fault}>
      <AdaptorText style={styles.title}>{isForbidden ? '没有摄像头权限' : '没有找到摄像头'}</AdaptorText>
      <AdaptorText style={styles.text}>{isForbidden ? way : '请接上摄像头，或关闭正在使用它的应用'}</AdaptorText>
      {isForbidden && asksForLeave && (
        <Button small onPress={openAppSettings}>
          去设置
        </Button>
      )}
      <Button small kind="soft" onPress={() => live.openCamera()}>
        重试
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  fault: {alignItems: 'center', gap: 12, padding: 32},
  title: {fontSize: type.title, lineHeight: 26, fontWeight: '600', color: colours.onVeil, textAlign: 'center'},
  text: {fontSize: type.text, lineHeight: 22, color: colours.onVeilSoft, textAlign: 'center'},
});
