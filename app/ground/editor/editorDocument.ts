/**
 * The page in which people write. It runs apart from the app, which sends it commands and hears what has been written; pasted
 * text comes in as words alone. Its marks are font tags and the like, since what it reports is turned into forum markup.
 */
const script = `
  const area = document.getElementById('area');
  const app = window.ReactNativeWebView || {postMessage: text => parent.postMessage(text, '*')};
  const tell = message => app.postMessage(JSON.stringify(message));
  const STATES = ['bold', 'italic', 'underline', 'strikeThrough', 'insertUnorderedList', 'insertOrderedList',
    'justifyLeft', 'justifyCenter', 'justifyRight'];
  const report = () => {
    const isEmpty = !area.textContent.trim() && !area.querySelector('img');
    // Whoever deletes everything leaves an empty line, which still counts as content.
    area.toggleAttribute('data-empty', isEmpty && !area.querySelector('li'));
    tell({type: 'change', html: area.innerHTML, isEmpty});
  };
  const where = () => tell({type: 'state', active: STATES.filter(state => document.queryCommandState(state)),
    size: document.queryCommandValue('fontSize'), color: document.queryCommandValue('foreColor')});

  document.execCommand('styleWithCSS', false, false);
  document.execCommand('defaultParagraphSeparator', false, 'div');
  area.addEventListener('input', report);
  area.addEventListener('focus', () => tell({type: 'focus'}));
  area.addEventListener('blur', () => tell({type: 'blur'}));
  document.addEventListener('selectionchange', where);
  area.addEventListener('paste', event => {
    event.preventDefault();
    document.execCommand('insertText', false, event.clipboardData.getData('text/plain'));
  });
  area.addEventListener('drop', event => event.preventDefault());

  const inList = () => {
    const node = getSelection().anchorNode;
    return node && (node.nodeType === 1 ? node : node.parentElement).closest('li');
  };
  addEventListener('message', ({data}) => {
    const {command, value} = JSON.parse(data);
    if (command === 'content') {
      area.innerHTML = value;
      return report();
    }
    area.focus();
    if (command === 'picture' && inList()) return tell({type: 'imageError', data: 'imageLiError'});
    if (command === 'picture') document.execCommand('insertHTML', false, value + '<div><br></div>');
    else document.execCommand(command, false, value);
    report();
    where();
  });
  tell({type: 'ready'});
`;

export type Look = {ink: string; faint: string; accent: string; card: string; size: number};

export const editorDocument = (placeholder: string, {ink, faint, accent, card, size}: Look) => `<!doctype html>
<meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<style>
  html, body { margin: 0; height: 100%; background: ${card} }
  #area { box-sizing: border-box; min-height: 100%; padding: 4px 16px 40px; outline: 0; caret-color: ${accent}; color: ${ink};
    font: ${size}px/1.75 "Noto Sans CJK SC", system-ui, sans-serif; overflow-wrap: anywhere; -webkit-user-select: text }
  #area[data-empty]::before { position: absolute; content: attr(data-hint); color: ${faint} }
  img { display: block; max-width: 100%; margin: 10px auto; border-radius: 8px }
  blockquote { margin: 0 0 0 12px } ul, ol { padding-left: 24px }
</style>
<div id="area" data-empty contenteditable="true" role="textbox" aria-multiline="true" aria-label="正文" data-hint="${placeholder}"></div>
<script>${script}</script>`;
