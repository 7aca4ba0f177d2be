/*
 * Joins the editor's page to its view model: commands reach the page through the view that is
 * stored there, and the page's messages go to hear.
 */
import {observer} from 'mobx-react-lite';
import {useState} from 'react';
import {EditorView} from '../platform/editorView';
import {readable} from '../shell/I18n.ts';
import {colours, type} from '../skins/look.ts';
import {editorDocument} from './editorDocument.ts';
import type {RichEditorVm} from './RichEditorVm.ts';

type Props = {vm: RichEditorVm; placeholder: string};

/** The editor for a text with headings, colours and pictures. It scrolls by itself. */
export const RNRichEditor = observer(function RNRichEditor({vm, placeholder}: Props) {
  const {ink, faint, accentStrong: accent, card} = colours;
  // Built once, on the first render. A later placeholder or colour doesn't change the document
  // under a text that is being written.
  const [page] = useState(() => editorDocument(readable(placeholder), {ink, faint, accent, card, size: type.body}));
  return <EditorView ref={view => void (vm.view = view)} document={page} title="正文" onMessage={vm.hear} />;
});
