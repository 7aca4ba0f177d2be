import {observer} from 'mobx-react-lite';
import {type ComponentProps, useState} from 'react';
import {CheckBox} from '../../ground/kit/CheckBox.tsx';
import {showSheet} from '../../ground/kit/Sheet.tsx';
import {WritingSheet} from '../../ground/kit/WritingSheet.tsx';
import {PriceChoice} from './PriceChoice.tsx';
import type {Terms} from './Terms.ts';

/** As many signs as fit on a screen, so that a talk stays one. */
const MOST = 300;
/** In tenths of a coin, until the writer chooses another. */
const USUAL = 10;

type Props = Omit<ComponentProps<typeof WritingSheet>, 'maxLength' | 'choices' | 'children'> & {
  /** Missing below one's own floor, where one is whoever has written that. */
  terms?: Terms;
  /** A part that is sold. Words within a floor have none. */
  paid?: {text: string; onChange(text: string): void};
};

/** Where a reply is written, with or without a name, and for a price if its writer wants one. */
const ReplySheet = observer(function ReplySheet({terms, paid, ...writing}: Props) {
  const [sold, sell] = useState(paid?.text ?? '');
  const change = (text: string) => {
    sell(text);
    paid?.onChange(text);
  };
  const choices = terms && (
    <>
      <CheckBox rightText="匿名" isChecked={terms.isAnonymous} onClick={() => terms.hide(!terms.isAnonymous)} />
      {paid && (
        <CheckBox
          rightText="收费"
          isChecked={terms.price > 0}
          onClick={() => terms.setPrice(terms.price ? 0 : USUAL)}
        />
      )}
    </>
  );
  return (
    <WritingSheet {...writing} maxLength={MOST} choices={choices}>
      {paid && terms && terms.price > 0 && (
        <PriceChoice
          oneLine
          terms={terms}
          paid={{text: sold, onChange: change}}
          taste="付费前，别人看不到这条回复写了什么"
        />
      )}
    </WritingSheet>
  );
});

export const writeReply = (props: Props) => showSheet(<ReplySheet {...props} />);
