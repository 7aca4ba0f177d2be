/** By it browsers choose the forms of signs, which Japan writes otherwise than China, and readers for the blind their voice. */
export function setPageLanguage(language: string) {
  document.documentElement.lang = language;
}
