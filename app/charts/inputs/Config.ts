import {addSettings} from '../../ground/shell/Config.ts';

export const Config = addSettings({
  /** Charts are cast for these years. */
  DatePick: {minDate: '1900-01-31', maxDate: '2100-12-31'},
});
