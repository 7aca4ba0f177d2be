/*
 * Holds two pages of switches: one for features of the charts, one for how new messages are
 * announced. Both read the kept choices after mounting and draw a switch only once its value is
 * known. A toggle changes the state first, so the switch answers at once, and then writes to
 * storage. The notice page adds a row for WeChat, whose state comes from WeChatNoticeCommon and
 * not from the record of sound and vibration.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {getShanceSwitchFromStorage} from '../../charts/casting/index.ts';
import {isAutoSavePaiPan} from '../../charts/paipan/index.ts';
import {readRinging, RINGING, type Ringing} from './ringing.ts';
import {WeChatNoticeCommon} from '../weChat/index.ts';
import {Rows} from '../../ground/kit/Card.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {Config} from './Config.ts';

const SHAN_CE_SWITCH_KEY = 'shanceSwitch';
const AUTO_SAVE_PAN_KEY = 'autoSavePan';

/** Until a choice has been read the switch isn't there: it would jump. */
type Chosen = boolean | undefined;

/**
 * A switch needs two things to appear: enable in Config, and a value that has been read. The reads
 * are separate, so one row may come before the other.
 */
export function CommonFunctionSwitch() {
  const {sanCe, autoSavePan} = Config.commonFunctionSwitches;
  const [isShanceOpen, setShance] = useState<Chosen>();
  const [isAutoSave, setAutoSave] = useState<Chosen>();
  useEffect(() => {
    void getShanceSwitchFromStorage().then(setShance);
    void isAutoSavePaiPan().then(setAutoSave);
  }, []);
  // Besides being stored, the new value is sent as an event, so that listeners get it without
  // reading storage. The stored object uses the field name that Config has for this switch.
  const turnShance = (sanCeIsOpen: boolean) => {
    setShance(sanCeIsOpen);
    put(SHAN_CE_SWITCH_KEY, 1, {sanCeIsOpen});
    emitter.emit('isShanceOpen', sanCeIsOpen);
  };
  // Stored in the same shape, under its own key, but no event is sent.
  const turnAutoSave = (autoSaveIsOpen: boolean) => {
    setAutoSave(autoSaveIsOpen);
    put(AUTO_SAVE_PAN_KEY, 1, {autoSaveIsOpen});
  };
  return (
    <Page title={t('public.commonFunctionSwitch.title')}>
      <Rows>
        {sanCe.enable && isShanceOpen !== undefined && (
          <Row
            title={t('public.commonFunctionSwitch.sanCeText')}
            note="在排盘页显示常问的问题"
            on={isShanceOpen}
            onToggle={turnShance}
          />
        )}
        {autoSavePan.enable && isAutoSave !== undefined && (
          <Row
            title={t('public.commonFunctionSwitch.autoSavePan')}
            note="起出的卦直接放进“我的排盘”"
            on={isAutoSave}
            onToggle={turnAutoSave}
          />
        )}
      </Rows>
    </Page>
  );
}

export const NoticeSettingPage = observer(function NoticeSettingPage() {
  const [ringing, setRinging] = useState<Ringing>();
  // readRinging falls back to true for a missing flag and for a failed read, so the two rows show
  // up even for somebody who has never chosen.
  useEffect(() => {
    void readRinging().then(setRinging);
  }, []);
  // Takes just the flag that was toggled, such as {isSound: false}; the other keeps its value.
  const turn = async (change: Partial<Ringing>) => {
    setRinging(present => present && {...present, ...change});
    // Others keep their own fields in this record.
    const kept = await get<object>(RINGING, 1).catch(() => ({}));
    // Later spreads win. Here ringing is still the state from before the tap, so change has to
    // come last: with both flags on and {isSound: false} toggled, the record gets isSound false
    // and isShock true.
    put(RINGING, 1, {...kept, ...ringing, ...change});
  };
  return (
    <Page title="通知与提醒">
      {ringing && (
        <Rows>
          <Row title="声音" note="新消息到时响一声" on={ringing.isSound} onToggle={isSound => void turn({isSound})} />
          <Row title="震动" on={ringing.isShock} onToggle={isShock => void turn({isShock})} />
        </Rows>
      )}
      {WeChatNoticeCommon.isOffered() && (
        <Rows>
          <Row
            title="微信通知"
            note="在微信里收到解读、回复和邀请"
            dot={WeChatNoticeCommon.isShowDot()}
            value={WeChatNoticeCommon.isOpenNotice ? '已开启' : '推荐开启'}
            onPress={() => leadTo('weChatNoticePage')}
          />
        </Rows>
      )}
    </Page>
  );
});
