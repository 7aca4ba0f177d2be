import {ask} from '../../ground/network/ask.ts';
import {speech} from '../../ground/platform/speech';
import type {Dialect} from '../../ground/platform/speechWith.ts';
import {LoginContext, userZyDataStore} from '../../ground/account/index.ts';

export type Language = Dialect & {desc: string};

/** `masterLevel` is the least that a dictating user needs, 0 lets everybody. */
type SpeechConfig = {permission: {masterLevel: number}; languages: Language[]};

let config: SpeechConfig | undefined;

/** Says who may dictate, and in which languages. The service is asked once per run. */
export const AsrController = {
  async loadConfig() {
    config ??= await ask('appConfig', 'getAsrConfig').catch(() => undefined);
  },

  available() {
    if (!config || !LoginContext.isLogged() || !speech.available()) return false;
    const {masterLevel} = config.permission;
    return masterLevel === 0 || (masterLevel > 0 && (userZyDataStore.getMasterLevel()?.level ?? 0) >= masterLevel);
  },

  languages() {
    if (!config) throw new Error('未加载语音识别相关配置');
    return config.languages;
  },
};
