export {AsrController} from './AsrController.ts';
export {AsrPanel} from './AsrPanel.tsx';
