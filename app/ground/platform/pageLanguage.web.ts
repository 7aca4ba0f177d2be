/** Browsers choose the forms of signs by it, which Japan writes otherwise than China, and readers for the blind their voice. */
export function setPageLanguage(language: string) {
  document.documentElement.lang = language;
}
