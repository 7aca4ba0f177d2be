// The result page of charts. The views of a chart stand in views.ts, which is loaded with the first page that shows one.
export {initResult} from './initResult.ts';
export {resultPlaces} from './places.ts';
export {shareManger, type ShareRecord} from './shareRecord.ts';
