export type LocaleName = 'zh_CN' | 'zh_TW' | 'en_US' | 'ja_JP';
export const LOCALES: readonly LocaleName[] = ['zh_CN', 'zh_TW', 'en_US', 'ja_JP'];

/** The first of these languages that we speak. Who names only others reads English; `otherwise` is for those who name none. */
export function localeOf(languages: readonly string[], otherwise: LocaleName): LocaleName {
  for (const language of languages) {
    const [name, ...rest] = language.toLowerCase().split(/[-_]/);
    if (name === 'zh') return rest.some(part => /^(hant|tw|hk|mo)$/.test(part)) ? 'zh_TW' : 'zh_CN';
    const known = LOCALES.find(locale => locale.startsWith(`${name}_`));
    if (known) return known;
  }
  return languages.some(language => /^[a-z]/i.test(language)) ? 'en_US' : otherwise;
}
