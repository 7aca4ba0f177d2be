export {addPages, named} from '../../testing/pages.ts';
