export {attention} from './attention.ts';
export {addBlack} from './addBlack.ts';
export {follows, mayWriteTo} from './standing.ts';
