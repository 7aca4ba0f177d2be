export {type Membership, VipVm} from './VipVm.ts';
