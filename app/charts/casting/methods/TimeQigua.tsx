import {action, actionBound, makeObservable, observable} from 'mobx';
import {observer} from 'mobx-react-lite';
import {useEffect, useRef} from 'react';
import {StyleSheet, View} from 'react-native';
import {civilOf, lunarOf, lunarText} from '../../../../almanac/calendar/index.ts';
import {qiguaType} from '../../paipan/index.ts';
import {AdaptorText} from '../../../ground/kit/AdaptorText.tsx';
import {t} from '../../../ground/shell/I18n.ts';
import {Log} from '../../../ground/shell/Log.ts';
import {colours, type} from '../../../ground/skins/look.ts';
import {dateText, fieldsOf, isLunarDate, nowText} from '../inputs/dates.ts';
import {DatePicker, type DatePickerHandle} from '../inputs/index.ts';
import {Entry} from './Entry.tsx';
import {Heading, LyQiguaKuang} from './LyQiguaKuang.tsx';
import {MethodAction, type MethodHost} from './MethodAction.ts';
import {type MethodProps, useMethod} from './useMethod.ts';

type CastTime = {
  inputTime?: string;
  /** 0 solar, 1 lunar */
  dateType?: 0 | 1;
  isLeapMonth?: boolean;
};

export type TimeHost = MethodHost &
  CastTime & {
    /** The page keeps the same time for the question. The last argument is true when the time itself was picked. */
    timeCallbackValue(time: string, dateType: 0 | 1, isLeapMonth: boolean, isUpdate?: boolean): void;
  };

/** The time itself makes the hexagram. */
export class TimeQiguaAction extends MethodAction<TimeHost> {
  inputTime = nowText();
  dateType: 0 | 1 = 0;
  isLeapMonth = false;

  constructor(host: TimeHost) {
    super(host);
    this.receiveProps(host);
    makeObservable<this, 'report'>(this, {
      inputTime: observable,
      dateType: observable,
      isLeapMonth: observable,
      receiveProps: action,
      onTimePickerChange: actionBound,
      changeDateType: actionBound,
      changeLeap: actionBound,
      report: false,
    });
  }

  receiveProps({inputTime, dateType, isLeapMonth}: CastTime) {
    this.inputTime = inputTime ?? this.inputTime;
    this.dateType = dateType ?? this.dateType;
    this.isLeapMonth = isLeapMonth ?? this.isLeapMonth;
  }

  onTimePickerChange(time: string) {
    this.inputTime = time;
    this.report(true);
  }

  changeDateType() {
    this.dateType = this.dateType === 1 ? 0 : 1;
    if (this.dateType === 0) this.isLeapMonth = false;
    this.report();
  }

  changeLeap(list?: readonly {checked: boolean}[]) {
    this.isLeapMonth = list ? (list[0]?.checked ?? false) : !this.isLeapMonth;
    this.report();
  }

  protected read() {
    const {inputTime, dateType} = this;
    const isLeapMonth = dateType === 1 && this.isLeapMonth;
    if (dateType === 0 || isLunarDate(inputTime, isLeapMonth)) return {inputTime, dateType, isLeapMonth};
    Log.warn(t('bus.qigua.qiguaInput.nlTimeError'));
  }

  private report(isUpdate?: true) {
    this.host.timeCallbackValue(this.inputTime, this.dateType, this.isLeapMonth, isUpdate);
  }
}

export const TimeQigua = observer(function TimeQigua(props: MethodProps & TimeHost) {
  const action = useMethod(TimeQiguaAction, props);
  const picker = useRef<DatePickerHandle>(null);
  const {inputTime, dateType, isLeapMonth} = props;
  useEffect(() => {
    action.receiveProps({inputTime, dateType, isLeapMonth});
    picker.current?.updateDate(action.inputTime, {isLunar: action.dateType === 1, isLeapMonth: action.isLeapMonth});
  }, [action, inputTime, dateType, isLeapMonth]);
  const isLunar = action.dateType === 1;
  return (
    <LyQiguaKuang
      qigua={qiguaType.TIME}
      privateView={
        <Entry action={action}>
          <Heading>以这个时间起卦</Heading>
          <View style={styles.time}>
            <DatePicker
              ref={picker}
              title="起卦时间"
              time={action.inputTime}
              isLunar={isLunar}
              isLeapMonth={action.isLeapMonth}
              isShowLunar
              isShowLunarText
              onTypeChange={action.changeDateType}
              onLeapMonthChange={action.changeLeap}
              timeCallbackValue={action.onTimePickerChange}
              inputTimeText={styles.text}
            />
            <AdaptorText style={styles.twin}>{twinOf(action)}</AdaptorText>
          </View>
        </Entry>
      }
    />
  );
});

/** The same day in the other calendar. */
function twinOf({inputTime, dateType, isLeapMonth}: TimeQiguaAction) {
  const [year, month, day] = fieldsOf(inputTime);
  if (dateType === 0) return `农历${lunarText(lunarOf({year, month, day}))}`;
  const civil = civilOf({year, month, day, isLeap: isLeapMonth});
  return civil ? `公历${dateText([civil.year, civil.month, civil.day])}` : '';
}

const styles = StyleSheet.create({
  time: {alignItems: 'center', borderRadius: 10, paddingBottom: 12, backgroundColor: colours.ground},
  text: {fontSize: 20, fontWeight: '600', color: colours.ink, textAlign: 'center'},
  twin: {fontSize: type.side, color: colours.soft},
});
