/** Every test of the phones uses the same editions. */
export {buildPhones as setup} from '../../scripts/build.ts';
