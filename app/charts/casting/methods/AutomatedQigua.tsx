import {t} from '../../../ground/shell/I18n.ts';
import {Heading} from './LyQiguaKuang.tsx';
import type {MethodProps} from './MethodProps.ts';

/** Six lines without any entry. */
export const AutomatedQigua = ({children}: MethodProps) => (
  <>
    <Heading>{t('bus.newLy.qiguaInput.autoQiGua')}</Heading>
    {children}
  </>
);
