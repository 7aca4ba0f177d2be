import {chartDocuments} from './charts/paipan/shance.ts';
import {courseDocuments} from './learning/courses/index.ts';
import {officialAccount} from './ground/weChat.ts';

/**
 * Changes to the app's built-in settings, without a new edition: `data` is laid out like them. With `isGroupObtain` they hold
 * only for members of `groups`, user group ids with commas between them.
 */
const serverConfig = () => ({
  isGroupObtain: false,
  groups: '',
  data: {
    weChatNoticeEnable: officialAccount() !== '',
    weChatNotice: {officialAccount: officialAccount()},
    ...contacts(),
  },
});

/** How people can reach the operator. What isn't set stays as the app has it. */
function contacts() {
  const {SERVICE_QQ, SERVICE_WECHAT, SERVICE_EMAIL} = process.env;
  return {
    shop: {...(SERVICE_QQ && {qq: SERVICE_QQ}), ...(SERVICE_WECHAT && {weChat: SERVICE_WECHAT})},
    ...(SERVICE_EMAIL && {customerService: {email: SERVICE_EMAIL}}),
  };
}

/** JSON documents that the app fetches by their address. */
const files: Record<string, () => object> = {
  '/config/sx/android.json': serverConfig,
  '/config/sx/ios.json': serverConfig,
  ...chartDocuments,
  ...courseDocuments,
};

export function documents(path: string): object | undefined {
  return Object.hasOwn(files, path) ? files[path]() : undefined;
}
