/** Phones choose voice and fonts by a language of their own. */
export function setPageLanguage(_language: string) {}
