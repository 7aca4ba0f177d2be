export {masterAppointments} from './appointments.ts';
export {paiPanGrab} from './grab.ts';
export {inviteMaster} from './invitations.ts';
export {offerLists} from './lists.ts';
