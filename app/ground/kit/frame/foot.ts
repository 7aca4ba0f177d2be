import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect, useState, useSyncExternalStore} from 'react';
import type {LayoutChangeEvent} from 'react-native';

/** What stands at the bottom edge of a page. */
class Foot {
  height = 0;
  readonly isSeen: () => boolean;

  constructor(isSeen: () => boolean) {
    this.isSeen = isSeen;
  }

  measure = ({nativeEvent}: LayoutChangeEvent) => {
    this.height = nativeEvent.layout.height;
    for (const tell of followers) tell();
  };
}

/** The feet of all open pages: those that lie below others are still there. */
const feet = new Set<Foot>();
const followers = new Set<() => void>();

/** Measures the footer of the calling page, so that toasts keep clear of it. */
export function useFoot() {
  const navigation = useContext(NavigationContext);
  const [foot] = useState(() => new Foot(() => navigation?.isFocused() ?? true));
  useEffect(() => {
    feet.add(foot);
    return () => void feet.delete(foot);
  }, [foot]);
  return foot.measure;
}

const footHeight = () => Math.max(0, ...[...feet].filter(foot => foot.isSeen()).map(foot => foot.height));

function follow(tell: () => void) {
  followers.add(tell);
  return () => void followers.delete(tell);
}

/** A footer grows when something is written in it. */
export const useFootHeight = () => useSyncExternalStore(follow, footHeight, footHeight);
