import {QiguaAction} from './QiguaAction.ts';

let casting: QiguaAction | undefined;

/** The cast on the tab. In browsers it may begin before the tab's page has come. */
export const tabCasting = () => (casting ??= new QiguaAction());
