import type {Feature} from '../../ground/feature.ts';
import {copyRoutes} from './dataCopy.ts';
import {peopleDesk} from './desk.ts';

export const lookup: Feature = {tables: [], desk: peopleDesk, routes: copyRoutes};
