/*
 * Finds the scroll position that centres the active item of a horizontal bar. The caller passes on
 * the layout events of the bar and of each item, and the effect scrolls once both widths are
 * known, and again when the active item or the bar's width changes.
 */
import {useEffect, useRef, useState} from 'react';
import type {LayoutChangeEvent, LayoutRectangle, ScrollView} from 'react-native';
import {isStill} from '../move.ts';

/** Scrolls a row so that the active one stands in the middle, as soon as both have been measured. */
export function useCentred(active: number) {
  const list = useRef<React.ComponentRef<typeof ScrollView>>(null);
  const places = useRef<LayoutRectangle[]>([]);
  const [bar, setBar] = useState(0);
  const [measured, setMeasured] = useState(false);
  // False until the first scroll, which therefore jumps into place; later ones glide unless
  // `isStill()` holds.
  const shown = useRef(false);

  useEffect(() => {
    const place = places.current[active];
    if (!place || !bar) return;
    // An item 60 wide at 200 in a bar of 300 gives 200 + 30 - 150 = 80. Near the left end the
    // result would be negative and is held at 0.
    const x = Math.max(0, place.x + place.width / 2 - bar / 2);
    list.current?.scrollTo({x, animated: shown.current && !isStill()});
    shown.current = true;
  }, [active, bar, measured]);

  return {
    list,
    measureBar: ({nativeEvent}: LayoutChangeEvent) => setBar(nativeEvent.layout.width),
    measure(index: number, {nativeEvent}: LayoutChangeEvent) {
      places.current[index] = nativeEvent.layout;
      // Places sit in a ref and redraw nothing, so the active item's arrival has to wake the
      // effect through state.
      if (index === active) setMeasured(true);
    },
  };
}
