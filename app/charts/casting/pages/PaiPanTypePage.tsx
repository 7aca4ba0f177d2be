import {Page} from '../../../ground/kit/Page.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {TopicGrid} from '../TopicGrid.tsx';

export const PaiPanTypePage = () => (
  <Page title={t('bus.paiPanTypePage.moreQiuCe')}>
    <TopicGrid />
  </Page>
);
