import type {PaiPan} from './chart.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    /** A chart that its caster has looked at, and that is saved now. */
    chartSaved: Pick<PaiPan, 'input' | 'theTime'>;
  }
}

export const CHART_SAVED = 'chartSaved';
