import {useState} from 'react';
import {Selection} from '../../ground/kit/Selection.ts';
import {ArticleDrafts} from './ArticleDrafts.ts';
import {DraftArticleView} from './DraftArticleView.tsx';

/** The same on a page that holds other drafts, too. */
export function Drafts({empty}: {empty?: string}) {
  const [vm] = useState(() => new ArticleDrafts());
  const [selection] = useState(() => new Selection<string>());
  return <DraftArticleView vm={vm} selection={selection} empty={empty} />;
}
