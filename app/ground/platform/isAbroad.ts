const MAINLAND = /^(?:PRC|Asia\/(?:Shanghai|Urumqi|Chongqing|Chungking|Harbin|Kashgar))$/;
/** Browsers that hide where they are say UTC. */
const NOWHERE = /^(?:Etc\/.*|UTC|GMT)?$/;

/** Whether the phone keeps the time of a place from which the short numbers of mainland China can't be called. */
export function isAbroad(zone = Intl.DateTimeFormat().resolvedOptions().timeZone ?? '') {
  return !MAINLAND.test(zone) && !NOWHERE.test(zone);
}
