export {masterAppointments} from './appointments.ts';
export {paiPanGrab} from './grab.ts';
export {offerLists} from './lists.ts';
