import type {KindName} from './fortunes.ts';

/** The names of the form and the finished report of each kind in links. */
const names: Record<KindName, [form: string, report: string]> = {
  birthday: ['birthdayLuckIndex', 'listBirthdayLuck'],
  year: ['oxYearQiGuaIndex', 'listOxQiGua'],
  name: ['nameQiGuaIndex', 'listNameQiGua'],
  phone: ['phoneQiGuaIndex', 'listPhoneQiGua'],
};

/** Links to fortunes open the app's own pages, which ask who it is. Any other leads to the list of them. */
export function fortuneAddress(page: string, id: number) {
  const kind = Object.keys(names).find(each => names[each as KindName].includes(page)) as KindName | undefined;
  const link = (name: string, pageData: object) => `/?name=${name}&pageParams=${encodeURI(JSON.stringify(pageData))}`;
  if (!kind) return link('vipReportPage', {});
  return page === names[kind][0] ? link('fortuneFormPage', {kind}) : link('fortunePage', {id});
}
