/** Every journey uses the same built app. */
export {buildWeb as setup} from '../scripts/build.ts';
