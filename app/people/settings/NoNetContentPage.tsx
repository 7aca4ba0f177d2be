/*
 * Explains in fixed, translated texts what to do without a network, and leaves the layout to
 * Paragraphs.
 */
import {Page} from '../../ground/kit/Page.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours} from '../../ground/skins/look.ts';
import {Paragraphs} from './Paragraphs.tsx';

/**
 * The third part has an empty heading, so point2 reads on under the heading of point1.
 */
export function NoNetContentPage() {
  const put = (name: string) => t(`public.noNet.${name}`);
  return (
    <Page title={put('noNetUse')} ground={colours.card}>
      <Paragraphs
        parts={[
          [put('noConnectNet'), put('noNetDevice')],
          [put('needNet'), put('point1')],
          ['', put('point2')],
          [put('haveWireless'), put('point3')],
        ]}
      />
    </Page>
  );
}
