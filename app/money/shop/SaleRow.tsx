import {Avatar} from '../../ground/kit/Avatar.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import type {Sale} from './records.ts';

/** One sale of a product. Buyers are not named in full. */
export const SaleRow = ({userName, ordersInfo, payTime}: Sale) => (
  <Row
    icon={<Avatar name={userName} size={34} />}
    title={userName}
    name="title"
    note={ordersInfo}
    value={timestampFormat(payTime)}
  />
);
