import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {router} from '../../shell/router.ts';
import {colours, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {GradientPress} from '../press/GradientPress.tsx';
import {Page} from '../Page.tsx';
import {Icon} from '../ui/Icon.tsx';
import {IconSource} from '../ui/IconSource.tsx';
import {usePageData} from '../usePageData.ts';
import {PdfPicker} from './PdfPicker.tsx';

export function PdfSelectPage() {
  const params = usePageData<'pdfSelectPage'>();
  const [callback] = useState(() => params.callback);
  return (
    <Page name="选择课件" scrolls={false} ground={colours.card}>
      <View style={styles.bar}>
        <GradientPress aria-label="返回" reach={12} onPress={() => router.goBack()}>
          <Icon source={IconSource.back} style={{width: 20, height: 20, tintColor: '#333'}} />
        </GradientPress>
        <AdaptorText role="heading" style={styles.title}>
          选择课件
        </AdaptorText>
        <View style={{width: 20}} />
      </View>
      <PdfPicker
        onSelect={document => {
          callback?.(document);
          router.goBack();
        }}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 15,
    borderBottomWidth: 1,
    borderBottomColor: '#F5F5F5',
  },
  title: {fontSize: type.bar, fontWeight: '600', color: colours.ink},
});
