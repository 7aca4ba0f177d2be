export async function copyText(text: string) {
  if (navigator.clipboard) return navigator.clipboard.writeText(text);
  // In a home network, without TLS, browsers still copy what is selected.
  const field = document.createElement('textarea');
  field.value = text;
  document.body.append(field);
  field.select();
  const isCopied = document.execCommand('copy');
  field.remove();
  if (!isCopied) throw new Error('The browser does not copy');
}
