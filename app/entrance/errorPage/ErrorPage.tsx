import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Config} from './Config.ts';
import {t} from '../../ground/shell/I18n.ts';
import {getNavigation, type Page as Screen} from '../../ground/shell/navigation.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Picture, type PictureName} from '../../ground/skins/index.ts';
import type {ErrorPageData} from './index.ts';

export function ErrorPage(page: Screen) {
  const data = getNavigation().getPageData<ErrorPageData>(page);
  const {errorType = 'error', errorInfo = '', errorSuggestion = [], onErrorHandle} = data ?? {};
  const pictures: Record<string, string> = Config.page.errorPage.imgSource;
  const suggestions = [errorSuggestion].flat();
  const handle = () => {
    onErrorHandle?.();
    getNavigation().closePage(page);
  };
  return (
    <Page title="出错了">
      <View style={styles.column}>
        <Picture name={(pictures[errorType] ?? pictures.error) as PictureName} size={96} />
        <AdaptorText style={styles.info}>{errorInfo}</AdaptorText>
        {suggestions.length > 0 && (
          <View style={styles.suggestions}>
            <AdaptorText style={styles.text}>建议:</AdaptorText>
            {suggestions.map((suggestion, index) => (
              <AdaptorText key={suggestion} style={styles.text}>
                {index + 1}、{suggestion}
              </AdaptorText>
            ))}
          </View>
        )}
        {onErrorHandle && <Button onPress={handle}>{t('public.errorPage.goToHandle')}</Button>}
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  column: {margin: 30, alignItems: 'center', gap: 20},
  info: {fontSize: type.body, lineHeight: 24, color: colours.ink, textAlign: 'center'},
  suggestions: {alignSelf: 'stretch', gap: 6},
  text: {fontSize: type.text, lineHeight: 22, color: colours.soft},
});
