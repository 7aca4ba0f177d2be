declare module '../../ground/platform/emitter.ts' {
  interface Events {
    changeDivineNamePicker: ChosenName;
  }
}

/** Sent by the page on which a hexagram is chosen by its name. */
export const NAME_CHOSEN = 'changeDivineNamePicker';
export type ChosenName = {type: number; value: string};

/** The choice is the main hexagram; any other type is the changed one. */
export const MAIN = 1;
