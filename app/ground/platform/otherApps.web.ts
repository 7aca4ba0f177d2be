/** A page in a browser knows nothing of the apps around it. */
export const isAppInstalled = async (_packageName: string) => false;
export const openApk = (_packageName: string) => {};
export const installPackage = async (_path: string) => {};
export const openWeChatClient = () => void location.assign('weixin://');
export const openQQChat: ((number: string) => void) | undefined = undefined;
