/** Whom to call outside of mainland China, by the number that is called there. */
export type Numbers = {
  /** The police, the fire brigade and an ambulance. */
  110: string;
  119: string;
  120: string;
  /** Somebody who listens, by day and night. */
  12356?: string;
  /** Hong Kong, Macao and Taiwan have no Chinese consulate. */
  hasConsul: boolean;
};

const MAINLAND = /^(?:PRC|Asia\/(?:Shanghai|Urumqi|Chongqing|Chungking|Harbin|Kashgar))$/;
/** Browsers that hide where they are say UTC. */
const NOWHERE = /^(?:Etc\/.*|UTC|GMT)?$/;

type Place = [zones: RegExp, police: string, ambulance: string, listens?: string, fire?: string];

/** Where most readers live who aren't in mainland China, and where Chinese are held by swindlers. */
const PLACES: readonly Place[] = [
  [/Hong_Kong/, '999', '999', '18111'],
  [/Maca[uo]/, '999', '999', '2852 5222'],
  [/Taipei/, '110', '119', '1925'],
  [/Tokyo/, '110', '119', '0120 279 338'],
  [/Seoul/, '112', '119', '109'],
  [/Singapore/, '999', '995', '1767'],
  [/Kuala_Lumpur|Kuching/, '999', '999', '03 7627 2929'],
  [/Bangkok/, '191', '1669', '1323', '199'],
  [/Ho_Chi_Minh|Saigon/, '113', '115', undefined, '114'],
  [/Phnom_Penh/, '117', '119', undefined, '118'],
  [/Yangon|Rangoon/, '199', '192', undefined, '191'],
  [/Manila/, '911', '911'],
  [/Kolkata|Calcutta/, '112', '112', '14416'],
  [/^Australia/, '000', '000', '13 11 14'],
  [/Auckland|Chatham/, '111', '111', '1737'],
  [/London|Jersey|Guernsey|Isle_of_Man/, '999', '999', '116 123'],
  [/Dublin/, '112', '112', '116 123'],
  [/Berlin|Busingen/, '110', '112', '116 123'],
  [/Paris/, '112', '112', '3114'],
  [/Madrid|Canary|Ceuta/, '112', '112', '024'],
  [
    /New_York|Detroit|Indiana|Kentucky|Louisville|Chicago|North_Dakota|Denver|Boise|Phoenix|Los_Angeles|Anchorage|Juneau|Honolulu|Toronto|Vancouver|Edmonton|Winnipeg|Regina|Halifax|Moncton|St_Johns|Whitehorse|Iqaluit/,
    '911',
    '911',
    '988',
  ],
  // From every mobile phone these two reach whoever answers emergencies where it is.
  [/^America/, '911', '911'],
  [/./, '112', '112'],
];

/** By the time zone of a phone. There are none where the numbers of mainland China can be called, or may be. */
export function numbersIn(zone: string): Numbers | undefined {
  if (MAINLAND.test(zone) || NOWHERE.test(zone)) return undefined;
  const [, police, ambulance, listens, fire = ambulance] = PLACES.find(([zones]) => zones.test(zone))!;
  return {110: police, 119: fire, 120: ambulance, 12356: listens, hasConsul: !/Hong_Kong|Maca|Taipei/.test(zone)};
}
