import {reaction} from 'mobx';
import {useEffect, useRef} from 'react';
import {keptFiles} from '../platform/keptFiles';
import {Draft} from '../shell/drafts.ts';
import {Toast} from '../shell/Toast.ts';
import type {MediaItem, MediaList} from './MediaStore.ts';

/**
 * Keeps a form's pictures and films as `useDraft` keeps its words, as files. Without a name none are kept. Returns what to call once
 * the service has taken them.
 */
export function useMediaDraft(list: MediaList, name: string | undefined, id: string | number) {
  const draft = useRef<Draft<readonly MediaItem[]>>(undefined);
  useEffect(() => {
    if (!name) return undefined;
    /** The address of each that has been kept, or is being kept. */
    const places = new Map<MediaItem, Promise<string | undefined>>();

    const restore = async (kept: readonly MediaItem[]) => {
      const known = await Promise.all(places.values());
      const missing = kept.filter(({path}) => !known.includes(path));
      const shown = await Promise.all(missing.map(({path}) => keptFiles.shown(path).catch(() => undefined)));
      const items = missing.flatMap((item, place) => {
        const path = shown[place];
        if (!path) return [];
        const restored = {...item, path};
        places.set(restored, Promise.resolve(item.path));
        return restored;
      });
      // Somebody may have picked others already.
      if (items.length) list.hold([...items, ...list.getMedias()]);
    };
    const own = new Draft<readonly MediaItem[]>(name, id, kept => void restore(kept));
    draft.current = own;

    const keep = (item: MediaItem) =>
      own.keepFile(item).catch(() => {
        Toast.show('存储空间不足，离开后图片不会保留');
        return undefined;
      });
    let latest: readonly MediaItem[] = [];
    const stop = reaction(
      () => list.getMedias(),
      async items => {
        latest = items;
        for (const item of items) if (!places.has(item)) places.set(item, keep(item));
        const addresses = await Promise.all(items.map(item => places.get(item)));
        // Somebody has picked or removed others meanwhile.
        if (latest !== items) return;
        const kept = items.flatMap((item, place) => (addresses[place] ? {...item, path: addresses[place]} : []));
        own.write(kept);
        own.keep();
        own.keepOnly(kept.map(({path}) => path));
      },
    );
    return () => {
      stop();
      own.close();
    };
  }, [list, name, id]);
  return () => draft.current?.sent();
}
