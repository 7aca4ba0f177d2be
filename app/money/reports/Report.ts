/*
 * Names the service's answer to `queryReport`, so the type follows the contract.
 */
import type {Reply} from '../../ground/network/contract.ts';

export type Report = Reply<'ExclusiveReportAction', 'queryReport'>;
