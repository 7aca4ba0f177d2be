import {observer} from 'mobx-react-lite';
import type {ComponentProps} from 'react';
import {CheckBox} from '../../ground/kit/CheckBox.tsx';
import {showSheet} from '../../ground/kit/Sheet.tsx';
import {useDraft} from '../../ground/kit/useDraft.ts';
import {WritingSheet} from '../../ground/kit/WritingSheet.tsx';
import {PriceChoice} from './PriceChoice.tsx';
import type {Terms} from './Terms.ts';

/** The longest reply, in signs: it fits on a screen, so that a talk remains one. */
const MOST = 300;
/** In tenths of a coin, until the writer chooses another. */
const USUAL = 10;

type Props = Omit<ComponentProps<typeof WritingSheet>, 'maxLength' | 'choices' | 'children' | 'onSend'> & {
  /** Missing below one's own floor: there one is known as its writer. */
  terms?: Terms;
  /** Whether a part of it can be sold. */
  maySell?: boolean;
  onSend(text: string, paid: string): Promise<boolean>;
};

/** The sheet for writing a reply, with or without a name, and for a price if its writer wants one. */
const ReplySheet = observer(function ReplySheet({terms, maySell = false, onSend, ...writing}: Props) {
  const [paid, write, paidSent] = useDraft(`${writing.draft[0]}Sold`, writing.draft[1]);
  const send = async (text: string) => {
    const isSold = terms !== undefined && terms.price > 0;
    const isSent = await onSend(text, paid);
    if (isSent && isSold) paidSent();
    return isSent;
  };
  const choices = terms && (
    <>
      <CheckBox rightText="匿名" isChecked={terms.isAnonymous} onClick={() => terms.hide(!terms.isAnonymous)} />
      {maySell && (
        <CheckBox
          rightText="收费"
          isChecked={terms.price > 0}
          onClick={() => terms.setPrice(terms.price ? 0 : USUAL)}
        />
      )}
    </>
  );
  return (
    <WritingSheet {...writing} onSend={send} maxLength={MOST} choices={choices}>
      {maySell && terms && terms.price > 0 && (
        <PriceChoice
          oneLine
          terms={terms}
          paid={{text: paid, onChange: write}}
          taste="付费前，别人看不到这条回复写了什么"
        />
      )}
    </WritingSheet>
  );
});

export const writeReply = (props: Props) => showSheet(<ReplySheet {...props} />);
