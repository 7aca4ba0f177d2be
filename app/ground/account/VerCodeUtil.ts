import AsyncStorage from '@react-native-async-storage/async-storage';
import {Toast} from '../shell/Toast.ts';
import {Countdown} from './Countdown.ts';
import {CommonUtil} from './formats.ts';
import {AccountType} from './LoginType.ts';
import {neighbours} from './neighbours.ts';
import {SmsModel} from './SmsModel.ts';

/** When the pause ends, in epoch milliseconds. There is one for the whole app, whatever the number. */
const KEY = 'VER_CODE_CACHE';
/** No pause is this long: an entry that says so is damaged, or the phone's clock was changed. */
const HOUR = 3600;

type OnUpdate = (left: number) => void;
let callback: OnUpdate = () => {};
const countdown = new Countdown();

export const VerCodeSliderVerifyModal = {
  show: (phoneNumber: string, onSuccess: () => void) =>
    neighbours.showSliderCheck(
      {
        account: phoneNumber,
        accountType: AccountType.PHONE,
        send: locationX => SmsModel.sendVerCode(phoneNumber, locationX),
        onSuccess,
      },
      {onClose: () => {}},
    ),
};

/** Sends codes to phones with a pause between them that outlives the app's run. */
export const VerCodeUtil = {
  async onUpdate(update: OnUpdate) {
    callback = update;
    VerCodeUtil.countDown(await VerCodeUtil.getRemainTimeToLocal(), update);
  },

  async sendCode(phoneNumber: string, seconds = 60) {
    if (!CommonUtil.isPhone(phoneNumber)) return Toast.show('请输入正确的手机号');
    if (countdown.isRunning) return;
    const pause = () => {
      void AsyncStorage.setItem(KEY, String(Date.now() + seconds * 1000)).catch(() => {});
      VerCodeUtil.countDown(seconds, callback);
    };
    const {isVerification, isSend, msg} = await SmsModel.sendVerCode(phoneNumber);
    if (isVerification) VerCodeSliderVerifyModal.show(phoneNumber, pause);
    else if (isSend) pause();
    else if (msg) Toast.show(msg);
  },

  /** The callback gets each value from `seconds` down to 0. A countdown that runs already keeps its own. */
  countDown(seconds: number, onTick: OnUpdate) {
    if (!countdown.isRunning) countdown.start(seconds, {onTick, onEnd: VerCodeUtil.cleanTimer});
  },

  async getRemainTimeToLocal() {
    const end = await AsyncStorage.getItem(KEY).catch(() => null);
    if (end === null) return 0;
    const left = Math.floor((Number(end) - Date.now()) / 1000);
    if (left <= HOUR) return left;
    void AsyncStorage.removeItem(KEY).catch(() => {});
    return 0;
  },

  cleanTimer() {
    countdown.stop();
    void AsyncStorage.removeItem(KEY).catch(() => {});
  },
};
