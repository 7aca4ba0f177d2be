/*
 * Lets somebody choose a kind of question and, where that kind has any, a direction within it. The
 * choice lives in the sheet's own state and reaches `onChoose` only through the sheet's action.
 */
import {useState} from 'react';
import {Chips} from '../../ground/kit/Chips.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {Sheet} from '../../ground/kit/Sheet.tsx';
import {menuData, WHOLE} from './menuData.ts';

type Choice = {
  /** Position in `menuData`. */
  type: number;
  /**
   * A `value` from the kind's own `values`. Choosing a kind sets it back to `WHOLE`, as a
   * direction of the former kind would mean nothing there.
   */
  type2: number | string;
};

/** All kinds of questions at one glance. */
export function FilterSheet({chosen, onChoose}: {chosen: Choice; onChoose(choice: Choice): void}) {
  const overlay = useOverlay();
  // `chosen` gives only the first state: a later change of it doesn't reach an open sheet.
  const [{type, type2}, choose] = useState(chosen);
  const {values} = menuData[type];
  return (
    <Sheet title="筛选" action="查看" onAction={() => overlay.close(() => onChoose({type, type2}))}>
      <SectionHead title="类别" />
      <Chips
        names={menuData.map(({name}) => name)}
        chosen={type}
        onChoose={index => choose({type: index, type2: WHOLE})}
      />
      {values.length > 0 && (
        <>
          <SectionHead title="方向" />
          <Chips
            names={values.map(({name}) => name)}
            chosen={values.findIndex(({value}) => value === type2)}
            onChoose={index => choose({type, type2: values[index].value})}
          />
        </>
      )}
    </Sheet>
  );
}
