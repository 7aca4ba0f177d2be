import {makeAutoObservable, observable, runInAction} from 'mobx';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {actionCheck, gotoCheck} from '../../ground/shell/powers.ts';
import {isAutoSavePaiPan} from './autoSave.ts';
import {type CastAnswer, castChart} from './castChart.ts';
import {type CastingInput, type MethodData, methodText} from './castingInput.ts';
import {qiguaType} from './enumerations.ts';
import {qiguaInputDao} from './qiguaInputDao.ts';
import {QiguaStore} from './QiguaStore.ts';

/** The question form, as far as a cast needs it. It gives nothing, and says why, when its input makes no cast. */
export type QuestionForm = {getInputData(): CastingInput | undefined; keepTime(time: string): void};

/** The form of the chosen method, as far as a cast needs it. */
export type MethodForm = {
  /** The cast is over: ready for a new one. */
  setDisabled(flag: false): void;
  /** The cast failed: ready to send the same again. */
  setDisabledButKeepData(flag: false): void;
};

/** A solar time older than this is probably one that was left standing. */
const STALE = 3_600_000;

/** What a casting page shows. */
const initialState = {
  /** The chosen method: which form the page shows. */
  qigua: qiguaType.APPOINTED as number,
  inputTime: undefined as string | undefined,
  dateType: 0 as 0 | 1,
  isLeapMonth: false,
  description: '',
  sex: 3,
  userName: '',
  type1: 0,
  type2: 0,
  /** The question form is to take `inputTime` into its date picker. */
  isUpdateDate: false,
  /** From the hand-over of the method data to the answer. */
  isQiguaing: false,
  /** Method data of an unfinished cast, and the method whose form may show it again. */
  restored: undefined as {qigua: number; data: string} | undefined,
  /** Questions that have their chart. With each, and with a restored one, the question form begins anew. */
  asked: 0,
};

/** The casting of one page: its state, and the cast itself. */
export class QiguaAction {
  readonly state = observable({...initialState});

  /** The forms that the page shows at the moment; it sets them as they come and go. */
  qiguaInput: QuestionForm | undefined;
  lyQigua1: MethodForm | undefined;

  private inputData: CastingInput | undefined;

  constructor() {
    makeAutoObservable<this, 'inputData'>(
      this,
      {state: false, qiguaInput: false, lyQigua1: false, inputData: false},
      {autoBind: true},
    );
  }

  /** What the form of the chosen method shows again. */
  get qiguaData() {
    const {restored, qigua} = this.state;
    return restored?.qigua === qigua ? restored.data : '';
  }

  /** Offers the cast again that had no answer when the app ended. */
  async initQiguaInputData() {
    const [row] = await qiguaInputDao._selectFirst().catch(() => []);
    // Who has begun to write is asking something else.
    if (!row || QiguaStore.get()) return;
    const {description, inputTime, userName, qiguaData} = row;
    const qigua = Number(row.qigua);
    runInAction(() =>
      Object.assign(this.state, {
        description,
        qigua,
        inputTime,
        dateType: row.dateType,
        isLeapMonth: row.isLeapMonth === 1,
        sex: row.sex,
        userName,
        type1: row.type1,
        type2: row.type2,
        restored: {qigua, data: qiguaData},
        isUpdateDate: true,
        asked: this.state.asked + 1,
      }),
    );
    // The question is sent from the store, not from the form.
    QiguaStore.set(description ?? '');
    Log.warn(t('bus.qigua.rollback'));
  }

  onQiguaTypeChange(qigua: number, _description?: string) {
    this.state.qigua = qigua;
  }

  /** `isUpdate` is true for a time that was picked, and missing when only its calendar changed. */
  changeInputTime(inputTime: string, dateType: 0 | 1, isLeapMonth: boolean, isUpdate?: boolean) {
    Object.assign(this.state, {inputTime, dateType, isLeapMonth});
    if (isUpdate) this.state.isUpdateDate = true;
  }

  /** Takes the question form's input for the cast; false when there is none. */
  checkInputData(): boolean {
    const record = this.qiguaInput?.getInputData();
    if (record) this.setInputData(record);
    return record !== undefined;
  }

  setInputData(record: CastingInput) {
    Object.assign(this.state, record);
    this.inputData = record;
  }

  /** Casts with the method data that the form hands over. A second call before the answer does nothing. */
  async qigua(qiguaData: MethodData) {
    if (this.state.isQiguaing || !this.inputData) return;
    this.state.isQiguaing = true;
    try {
      await this.send({...this.inputData, description: QiguaStore.get(), qiguaData: methodText(qiguaData)});
    } finally {
      runInAction(() => (this.state.isQiguaing = false));
    }
  }

  goToPaiPanResult(answer: CastAnswer) {
    return gotoCheck('publicResultPage', undefined, answer);
  }

  private async send(casting: CastingInput & {qiguaData: string}) {
    if (this.isStale(casting)) Log.warn(t('bus.qigua.timeError'));
    this.qiguaPrepare(casting);
    if (!(await isAllowed())) {
      currentLogin.toLoginPage();
      return this.lyQigua1?.setDisabled(false);
    }
    const autoSave = await isAutoSavePaiPan();
    const outcome = await castChart({...casting, myDescribe: QiguaStore.myDescribe, autoSave});
    if (outcome.end === 'failed') {
      this.qiguaInput?.keepTime(casting.inputTime);
      return this.lyQigua1?.setDisabledButKeepData(false);
    }
    this.lyQigua1?.setDisabled(false);
    this.qiguaAfter();
    if (outcome.end !== 'cast') return;
    this.askAnew();
    await this.goToPaiPanResult(outcome.answer);
  }

  /** A question that has its chart must not go out with the next one. Method and person stay. */
  private askAnew() {
    QiguaStore.remove();
    const {description, inputTime, dateType, isLeapMonth, type1, type2, isUpdateDate} = initialState;
    const asked = this.state.asked + 1;
    Object.assign(this.state, {description, inputTime, dateType, isLeapMonth, type1, type2, isUpdateDate, asked});
  }

  private isStale({dateType, inputTime}: CastingInput) {
    if (dateType !== 0 || this.state.isUpdateDate) return false;
    return Date.now() - new Date(inputTime.replaceAll('-', '/')).getTime() > STALE;
  }

  /** Keeps this cast, and no other, until it has an answer. */
  private qiguaPrepare(casting: CastingInput & {qiguaData: string}) {
    void qiguaInputDao._deleteAll();
    void qiguaInputDao._insert(casting);
  }

  private qiguaAfter() {
    this.state.restored = undefined;
    void qiguaInputDao._deleteAll();
  }
}

/** Whether the checks that are registered for casting pass. */
const isAllowed = () =>
  actionCheck(
    'qigua',
    undefined,
    undefined,
    undefined,
    () => {},
    () => {},
  ).then(
    () => true,
    () => false,
  );
