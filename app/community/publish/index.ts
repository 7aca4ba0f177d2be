declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** Chooses who may answer a question that has been paid. */
    releaseModeChoicePage: {paiPanId: number; orderId?: number};
    /** The same, for a question whose asker wants to appoint masters. */
    appointMasterPage: {paiPanId: number; priceLevel?: number; orderId?: number};
  }
}

export {initPublish} from './initPublish.ts';
