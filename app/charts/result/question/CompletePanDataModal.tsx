import {categoryOf} from '../../../../almanac/liuyao/asked/cardFor.ts';
import type {PaiPan} from '../../paipan/index.ts';
import {isLyPaiPan, isOfBirth, isXsPaiPan, PaiPanService, SexEnum, sexNames, typeData} from '../../paipan/index.ts';
import type {OverlayHandle} from '../../../ground/kit/overlay.tsx';
import {showSheet} from '../../../ground/kit/Sheet.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {Log} from '../../../ground/shell/Log.ts';
import {type Need, QuestionForm} from './QuestionForm.ts';
import {QuestionSheet} from './QuestionSheet.tsx';

/** All that the sheet shows and saves: what a record lacked would be lost to the chart. */
type Incomplete = Pick<PaiPan, 'id' | 'paiPanTypeId' | 'desc' | 'name' | 'sex' | 'age' | 'type1' | 'type2'> &
  Partial<Pick<PaiPan, 'offerState' | 'profession' | 'myDescribe'>>;

/** Women and men ask about love under headings of their own, which tell who asks. */
const ASKS_ABOUT_LOVE: Record<number, SexEnum> = {2: SexEnum.man, 3: SexEnum.woman};

export class CompletePanData {
  readonly form: QuestionForm;
  private readonly paipan: Incomplete;

  constructor(paipan: Incomplete, needs: readonly Need[] = [], isNameless = false) {
    this.paipan = paipan;
    this.form = new QuestionForm(needs);
    const {desc, name, sex, age, profession = '', myDescribe = ''} = paipan;
    const {type1, type2} = isLyPaiPan(paipan.paiPanTypeId) ? categoryOf(paipan) : paipan;
    this.form.checkTitle(desc);
    if (!isNameless) this.form.checkName(name);
    this.form.checkProfession(profession);
    this.form.checkDescribe(myDescribe);
    this.form.setSex(sexNames[sex] ? sex : (ASKS_ABOUT_LOVE[type1] ?? sex));
    this.form.setAge(Math.max(age, 0));
    if (type1) this.form.onTypeSelected([type1, type2]);
  }

  /** Masters read it with the chart. Once they have, it stays. */
  get tellsSituation() {
    return this.paipan.myDescribe !== undefined && !this.paipan.offerState;
  }

  /** A category that was never chosen goes out as the first of the list. */
  getSelectTypeData() {
    const {typeIds, typeNames} = this.form;
    if (typeIds.length === 2) return {type1: typeIds[0], type2: typeIds[1], ...typeNames};
    const [first] = typeData;
    const [second] = first.values;
    return {type1: first.value, type2: second.value, type1Name: first.name, type2Name: second.name};
  }

  record() {
    const {description, sex, sexName, name, age} = this.form;
    const {id, paiPanTypeId} = this.paipan;
    return {paiPanId: id, description, ...this.getSelectTypeData(), sex, sexName, name, age, paiPanTypeId};
  }

  /** Hands the data to `returnValue`, or has the service keep it. Answers whether that is done. */
  async submit(returnValue?: ReturnValue | null) {
    if (!this.form.beforeSubmit()) return false;
    const record = this.record();
    if (returnValue) {
      returnValue(record);
      return true;
    }
    const {type1, type2, sex, name, age, description: desc} = record;
    const {profession, myDescribe} = this.form;
    // Nobody may lose what the record didn't bring along.
    const situation = this.tellsSituation ? {profession, myDescribe} : {};
    const changed = {desc, type1, type2, sex, name, age, ...situation};
    try {
      await PaiPanService.completePaiPanData({id: this.paipan.id, ...changed});
    } catch {
      Log.warn(t('bus.release.releaseProcess.completeModal.error'));
      return false;
    }
    // The record changes only now: a page that shows it must not show what was refused.
    Object.assign(this.paipan, changed);
    return true;
  }
}

type CompletedPanData = ReturnType<CompletePanData['record']>;
type ReturnValue = (record: CompletedPanData) => void;

let open: OverlayHandle | undefined;

/** Lets the owner of a chart complete its question. Without `returnValue` the service keeps the answer. */
export const showCompletePanDataModal = (paiPanData: Incomplete, returnValue: ReturnValue | null = null) =>
  void complete(new CompletePanData(paiPanData), paiPanData, returnValue);

/** The facts that masters need before they answer for money. Pictures show the person, and births tell the age. */
function needsOf({paiPanTypeId}: Incomplete): readonly Need[] {
  if (isXsPaiPan(paiPanTypeId)) return [];
  return isOfBirth(paiPanTypeId) ? ['sex'] : ['sex', 'age'];
}

const toOneMaster = {title: '这几行只给这位大师看', note: '同一卦，问的人不同，断法也不同。'};
const toEverybody = {title: '这几行会和占问一起公开', note: '谁都看得到，不用写真名。'};

/** The charts whose owners have gone through all that becomes public with them. */
const seen = new Set<number>();

/**
 * Whether the chart holds what masters need. Its owner is asked for the rest first, and reads who will see it and what comes next.
 * What they have noted for themselves isn't published before they have looked at it, and a name only when they write one for that.
 */
export async function completeForMasters(paipan: Incomplete, action: string, isPublic = true) {
  const isUnseen = isPublic && !seen.has(paipan.id);
  const data = new CompletePanData(paipan, needsOf(paipan), isUnseen);
  const hasNotes = Boolean(paipan.name || paipan.profession || paipan.myDescribe);
  if (data.form.isComplete && !(isUnseen && hasNotes)) return true;
  const words = {title: '大师需要知道', told: isPublic ? toEverybody : toOneMaster, action};
  const isDone = await complete(data, paipan, null, words);
  if (isDone && isPublic) seen.add(paipan.id);
  return isDone;
}

const usualWords = () => {
  const text = (key: string) => t(`bus.release.releaseProcess.completeModal.${key}`);
  return {title: text('title'), tip: text('tip'), action: text('submit')};
};

async function complete(
  data: CompletePanData,
  paiPanData: Incomplete,
  returnValue: ReturnValue | null,
  words: Pick<Parameters<typeof QuestionSheet>[0], 'title' | 'tip' | 'told' | 'action'> = usualWords(),
) {
  closeCompletePanDataModal();
  let isDone = false;
  const sheet = showSheet(
    <QuestionSheet
      {...words}
      form={data.form}
      isOfBirth={isOfBirth(paiPanData.paiPanTypeId)}
      tellsSituation={!returnValue && data.tellsSituation}
      fixed={paiPanData.offerState ? paiPanData : undefined}
      onAction={async () => {
        isDone = await data.submit(returnValue);
        if (isDone) sheet.close();
      }}
    />,
  );
  open = sheet;
  await sheet.closed;
  return isDone;
}

function closeCompletePanDataModal() {
  open?.close();
  open = undefined;
}
