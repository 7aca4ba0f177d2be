/*
 * Shows a failure that the opener describes through the page data: an icon, a text, numbered
 * suggestions and one button. With a handler the button offers to deal with the failure; without
 * one it only goes back. Either way it closes the page.
 */
import CloudAlert from 'lucide-react-native/icons/cloud-alert';
import ServerCrash from 'lucide-react-native/icons/server-crash';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Disc} from '../../ground/kit/Disc.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {getNavigation, type Page as Screen} from '../../ground/shell/navigation.ts';
import {colours, type} from '../../ground/skins/look.ts';

/**
 * Its keys are the known error types; any other type gets the icon of `error` when the page is
 * drawn.
 */
const icons = {error: ServerCrash, noNetwork: WifiOff, networkException: CloudAlert};

export type ErrorPageData = {
  /**
   * `string & {}` admits any string, yet keeps the known names in the editor's suggestions, which
   * a plain `string` would absorb.
   */
  errorType: keyof typeof icons | (string & {});
  errorInfo: string;
  /** Some callers give a single text. */
  errorSuggestion?: string | string[];
  onErrorHandle?(): void;
};

export function ErrorPage(page: Screen) {
  const data = getNavigation().getPageData<ErrorPageData>(page);
  // The defaults let the page open without any data: it then shows the general icon, no
  // suggestions and the plain way back.
  const {errorType = 'error', errorInfo = '', errorSuggestion = [], onErrorHandle} = data ?? {};
  // Brings both forms to one list: 'a' becomes ['a'], and ['a', 'b'] stays as it is. The empty
  // default stays empty, which hides the card.
  const suggestions = [errorSuggestion].flat();
  const leave = () => {
    // Runs before the page closes, so a handler that throws leaves the page open.
    onErrorHandle?.();
    getNavigation().closePage(page);
  };
  return (
    <Page
      title="出错了"
      footer={
        <Button kind={onErrorHandle ? 'main' : 'soft'} onPress={leave}>
          {onErrorHandle ? t('public.errorPage.goToHandle') : '返回'}
        </Button>
      }
    >
      <View style={styles.head}>
        <Disc icon={icons[errorType as keyof typeof icons] ?? icons.error} kind="accent" size={88} />
        <AdaptorText style={styles.info}>{errorInfo}</AdaptorText>
      </View>
      {suggestions.length > 0 && (
        <Card title="建议：">
          {suggestions.map((suggestion, index) => (
            <AdaptorText key={suggestion} style={styles.text}>
              {index + 1}、{suggestion}
            </AdaptorText>
          ))}
        </Card>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  head: {alignItems: 'center', gap: 16, paddingHorizontal: 32, paddingTop: 56, paddingBottom: 32},
  info: {fontSize: type.body, lineHeight: 24, color: colours.ink, textAlign: 'center'},
  text: {fontSize: type.text, lineHeight: 26, color: colours.soft},
});
