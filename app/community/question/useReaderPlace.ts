import {useEffect, useRef, useState} from 'react';
import type {FlatList, NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance} from 'react-native';
import type {ResultPageHandler} from '../../charts/result/index.ts';

/** The height of the folded chart. It appears when only this much of the whole one is left to see. */
export const FOLDED = 64;

/** Where somebody reads on the page of a chart, and whether the chart has gone out of sight. */
export function useReaderPlace(page: ResultPageHandler, onScroll: (y: number) => void) {
  const [isPast, setPast] = useState(false);
  const chartEnd = useRef(Infinity);
  const place = useRef(0);
  const plain = useRef<ScrollViewInstance>(null);
  const list = useRef<FlatList<any>>(null);
  const toOffset = (y: number, animated = false) => {
    plain.current?.scrollTo({y, animated});
    list.current?.scrollToOffset({offset: y, animated});
  };
  const {isPictured} = page;
  useEffect(() => {
    // The reader comes back to where they were.
    if (isPictured) return () => void toOffset(place.current);
  }, [isPictured]);
  return {
    isPast,
    toOffset,
    plain,
    list,
    endChartAt: (y: number) => void (chartEnd.current = y),
    scroll: {
      onContentSizeChange: (_: number, height: number) => page.measured(height),
      scrollEventThrottle: 50,
      onScroll({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) {
        const {y} = nativeEvent.contentOffset;
        if (!page.isPictured) place.current = y;
        setPast(y > chartEnd.current - FOLDED);
        onScroll(y);
      },
    },
  };
}
