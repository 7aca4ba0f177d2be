import {useCallback, useEffect, useState} from 'react';

/** What a provider at the root is drawn with and a page deep below switches. */
type Kind = 'Locale' | 'Theme';

const keepers: Record<Kind, Set<(name: string) => void>> = {Locale: new Set(), Theme: new Set()};

/** Keeps the current name of one kind for the view that draws its provider. */
export function useUpdateConfig(start: string, kind: Kind) {
  const [name, updateConfig] = useState(start);
  useEffect(() => {
    keepers[kind].add(updateConfig);
    return () => void keepers[kind].delete(updateConfig);
  }, [kind]);
  return {name, updateConfig};
}

/** The given switch, after which the provider is drawn with the new name; otherwise its next drawing would switch back. */
export function useSwitchConfig<Name extends string>(kind: Kind, operation: (name: Name) => Promise<Name | undefined>) {
  return useCallback(
    async (name: Name) => {
      const switched = await operation(name);
      if (switched) for (const update of keepers[kind]) update(switched);
      return switched;
    },
    [kind, operation],
  );
}
