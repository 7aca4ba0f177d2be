/**
 * The page in which people write. It runs apart from the app, which sends it commands and hears what has been written. Text from
 * elsewhere comes in as words alone. Its marks are font tags and the like, since what it reports is turned into forum markup.
 */
const script = String.raw`
  const area = document.getElementById('area');
  const app = window.ReactNativeWebView || {postMessage: text => parent.postMessage(text, '*')};
  const tell = message => app.postMessage(JSON.stringify(message));
  const MARKS = ['bold', 'italic', 'underline', 'strikeThrough'];
  const STATES = [...MARKS, 'insertUnorderedList', 'insertOrderedList', 'justifyLeft', 'justifyCenter', 'justifyRight'];
  const isOn = state => document.queryCommandState(state);

  // Pictures have lasting addresses, which nothing here can open: the app sends what they show.
  const withAddresses = html => html.replace(/<img\b[^>]*\bdata-kept="([^"]+)"[^>]*>/g, '<img src="$1">');
  const pictureHtml = (address, content) => '<img data-kept="' + address + '" src="' + URL.createObjectURL(content) + '">';
  const blobOf = async content => typeof content === 'string' ? (await fetch(content)).blob() : content;
  const open = html => {
    // In a document that isn't shown nothing is loaded.
    const {body} = new DOMParser().parseFromString(html, 'text/html');
    for (const picture of body.querySelectorAll('img[src^="kept:"]')) {
      picture.dataset.kept = picture.getAttribute('src');
      picture.removeAttribute('src');
      tell({type: 'picture', address: picture.dataset.kept});
    }
    area.replaceChildren(...body.childNodes);
  };

  let reporting;
  const report = (isAnswer = false) => {
    reporting = clearTimeout(reporting);
    const isEmpty = !area.textContent.trim() && !area.querySelector('img');
    tell({type: 'change', html: withAddresses(area.innerHTML), isEmpty, isAnswer});
  };
  // A long text takes its time on the way, so it goes when its writer pauses.
  const changed = () => {
    const isBare = !area.textContent.trim() && !area.querySelector('img');
    // Whoever deletes everything leaves an empty line, which still counts as content.
    const isEmpty = isBare && !area.querySelector('li');
    if (area.toggleAttribute('data-empty', isEmpty) !== wasEmpty) report();
    wasEmpty = isEmpty;
    clearTimeout(reporting);
    reporting = setTimeout(report, 250);
  };
  let wasEmpty = true;
  const where = () => tell({type: 'state', active: STATES.filter(isOn),
    size: document.queryCommandValue('fontSize'), color: document.queryCommandValue('foreColor')});

  // Toolbar and keyboard take their room from below, where people write.
  const follow = () => {
    const selection = getSelection();
    if (!selection.rangeCount || document.activeElement !== area) return;
    const caret = selection.getRangeAt(0).cloneRange();
    const {startContainer: node, startOffset} = caret;
    // In an empty line it has no place of its own.
    if (node.nodeType === 1 && node.childNodes[startOffset]) caret.selectNode(node.childNodes[startOffset]);
    const {top, bottom} = caret.getBoundingClientRect();
    if (bottom > innerHeight - 12) scrollBy(0, bottom - innerHeight + 12);
    else if (top < 0) scrollBy(0, top - 12);
  };

  document.execCommand('styleWithCSS', false, false);
  document.execCommand('defaultParagraphSeparator', false, 'div');
  area.addEventListener('input', () => {
    changed();
    follow();
  });
  area.addEventListener('focus', () => tell({type: 'focus'}));
  // Phones may end an app that nobody sees.
  document.addEventListener('visibilitychange', () => reporting && report());
  area.addEventListener('blur', () => {
    if (reporting) report();
    tell({type: 'blur'});
  });
  addEventListener('resize', follow);
  document.addEventListener('selectionchange', where);

  // What was cut out here comes back as it was, with its pictures.
  let taken = {words: '', html: ''};
  const flat = words => words.replace(/\s+/g, ' ').trim();
  const take = event => {
    const selection = getSelection();
    if (selection.isCollapsed) return;
    event.preventDefault();
    const range = selection.getRangeAt(0);
    const box = document.createElement('div');
    box.append(range.cloneContents());
    const around = [];
    for (let node = range.commonAncestorContainer; node !== area; node = node.parentNode) around.push(node);
    // Browsers make styles of a font that stands around another mark, and those are no markup.
    for (const names of [/^FONT$/, /^(B|I|U|STRIKE)$/])
      for (const node of around.filter(({nodeName}) => names.test(nodeName))) {
        const mark = node.cloneNode(false);
        mark.append(...box.childNodes);
        box.append(mark);
      }
    taken = {words: selection.toString().trim() ? selection.toString() : '［图片］', html: box.innerHTML};
    event.clipboardData.setData('text/plain', taken.words);
    event.clipboardData.setData('text/html', taken.html.replace(/<img\b[^>]*>/g, ''));
    if (event.type === 'cut') document.execCommand('delete');
  };
  area.addEventListener('copy', take);
  area.addEventListener('cut', take);
  area.addEventListener('paste', event => {
    event.preventDefault();
    const words = event.clipboardData.getData('text/plain');
    const isOwn = taken.html && flat(words) === flat(taken.words);
    document.execCommand(isOwn ? 'insertHTML' : 'insertText', false, isOwn ? taken.html : words);
  });
  area.addEventListener('drop', event => event.preventDefault());

  // Whoever hasn't touched the text yet goes on at its end.
  const enter = () => {
    const isTouched = area.contains(getSelection().anchorNode);
    area.focus();
    if (isTouched) return;
    getSelection().selectAllChildren(area);
    getSelection().collapseToEnd();
  };

  const inList = () => {
    const node = getSelection().anchorNode;
    return node && (node.nodeType === 1 ? node : node.parentElement).closest('li');
  };
  // A line without words loses the look that was chosen for them when it is moved.
  const align = command => {
    const marks = MARKS.filter(isOn);
    const [size, colour] = ['fontSize', 'foreColor'].map(value => document.queryCommandValue(value));
    document.execCommand(command);
    if (!getSelection().isCollapsed) return;
    for (const mark of MARKS) if (isOn(mark) !== marks.includes(mark)) document.execCommand(mark);
    if (size !== document.queryCommandValue('fontSize')) document.execCommand('fontSize', false, size);
    if (colour !== document.queryCommandValue('foreColor')) document.execCommand('foreColor', false, colour);
  };
  const show = async ({address, content}) => {
    const source = content && URL.createObjectURL(await blobOf(content));
    for (const picture of area.querySelectorAll('img[data-kept="' + address + '"]'))
      source ? (picture.src = source) : picture.remove();
  };
  const commands = {
    content: ({value}) => open(value),
    report() {},
    async picture({address, content}) {
      if (inList()) return tell({type: 'imageError', data: 'imageLiError'});
      const picture = pictureHtml(address, await blobOf(content));
      enter();
      document.execCommand('insertHTML', false, picture + '<div><br></div>');
    },
  };
  addEventListener('message', async ({data}) => {
    const {command, value} = data;
    if (command === 'show') return show(data);
    if (Object.hasOwn(commands, command)) await commands[command](data);
    else {
      enter();
      if (command.startsWith('justify')) align(command);
      else document.execCommand(command, false, value);
      where();
    }
    changed();
    report(command === 'report');
    follow();
  });
  tell({type: 'ready'});
`;

/**
 * Each value goes into the page's style sheet as it stands, so a colour has to be written as CSS
 * takes it, and `size` is a bare number because `px` is added behind it. With a `size` of 16 the
 * lines are 28px high, since the line height is a factor of 1.75. `ink` is also what the page
 * reports as the current colour where no other was chosen, because `where` asks for `foreColor` at
 * the caret. `faint` colours the hint alone, `accent` the caret, and `card` the ground behind the
 * whole page.
 */
type Look = {ink: string; faint: string; accent: string; card: string; size: number};

/**
 * The script stands behind `#area` because it looks that element up as soon as it runs.
 * `data-empty` is there from the start to agree with `wasEmpty = true`; otherwise the first input
 * would be taken for a change between empty and filled. The hint is drawn by `::before` from
 * `data-hint`, so it is no part of `innerHTML` and is never reported as text. Its absolute
 * position keeps it from taking up room. The heights of 100% let a tap below a short text still
 * reach the editable area, and `border-box` counts the padding in, so an empty page doesn't
 * scroll.
 */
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
