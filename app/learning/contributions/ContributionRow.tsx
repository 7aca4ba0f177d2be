/*
 * Draws one row for a film that the service holds. A published film shows its plays, and its
 * income if it has a price; another shows its state, worked out by stateOf, and a time. A press
 * opens the film's figures or its details, depending on whether it is published. Under a refused
 * film stands the reason, and mending it goes through correct, which turns the row into the page
 * data that the contribution page starts from.
 */
import {observer} from 'mobx-react-lite';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {coinFigure, tenthsOf} from '../../ground/kit/money.ts';
import {NumberUtil} from '../../ground/kit/NumberUtil.ts';
import {Press} from '../../ground/kit/Press.tsx';
import {Refusal} from '../../ground/kit/Refusal.tsx';
import {router} from '../../ground/shell/router.ts';
import {timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {FilmCover} from './FilmCover.tsx';
import {type Row, VideoAuditStatus} from './OwnFilms.ts';
import {minuteOf, shortTime} from './publishTime.ts';
import {VideoContributeStore} from './VideoContributeStore.ts';

/**
 * The first match wins, so a film that was taken down says so whatever its audit status is.
 * `lacks` counts only if no status matched: if it is falsy the film is being checked, otherwise
 * files are still to come. VideoContributeStore then tells whether this device holds the upload or
 * the user has to go back to the phone they began on.
 */
const stateOf = ({id, auditStatus, isTakenDown, publishTime, lacks}: Row) => {
  if (isTakenDown) return '被管理员下架';
  if (auditStatus === VideoAuditStatus.REJECT) return '未通过';
  if (auditStatus === VideoAuditStatus.TIMED) return `${shortTime(minuteOf(publishTime))} 发布`;
  if (auditStatus === VideoAuditStatus.AUDIT) return '等待审核';
  if (!lacks) return '正在检查';
  return VideoContributeStore.contain(id) ? '还没传完' : '还没传完，请用原来的手机打开 App';
};

/**
 * Carries over what the author wrote, and derives the rest: a price above 0 makes the film
 * charged, and more than one section marks it as a course of several lessons. No path is given, as
 * the service has the film already.
 */
function correct(row: Row) {
  const {id, title, desc, cover, duration, forumId, price, originalFlag, courseWareName, auditResult: reason} = row;
  const about = {title, desc, cover, duration, forumId, originalFlag, courseWareName};
  // A publishing time that has passed is dropped. If it was an hour ago, the flag is false and the
  // time empty, so the film is no longer timed; if it is tomorrow, both are kept, with the time as
  // text to the minute.
  const isTimed = row.publishTime > Date.now();
  const time = {timingPublishFlag: isTimed, publishTime: isTimed ? minuteOf(row.publishTime) : ''};
  const corrects = {...about, ...time, hasLessons: row.sections > 1, id, price, charged: price > 0, reason};
  router.push('contributionPageV2', {corrects});
}

/** One of the user's own films, as the service has it. */
export const ContributionRow = observer(function ContributionRow({row}: {row: Row}) {
  const isPublic = row.auditStatus === VideoAuditStatus.RESOLVE;
  const isRefused = row.auditStatus === VideoAuditStatus.REJECT;
  const open = () =>
    isPublic
      ? router.push('courseEffect', {topicId: row.id, title: row.title, cover: row.cover})
      : router.push('courseDetails', {topicId: row.id, cover: row.cover});
  // A duration of 0 means there is nothing to watch: the press does nothing then and doesn't dim.
  // Refusal stands next to the Press and not inside it, so its own button doesn't open the film. A
  // refused film shows when it was judged, the others when they were submitted.
  return (
    <>
      {/* Not disabled where there is nothing to watch yet: in browsers it would take the press that is to choose it. */}
      <Press activeOpacity={row.duration ? 0.7 : 1} style={styles.row} onPress={() => row.duration && open()}>
        <FilmCover cover={row.cover} duration={row.duration} price={row.price} />
        <View style={styles.texts}>
          <AdaptorText byPeople numberOfLines={1} style={styles.title}>
            {row.title}
          </AdaptorText>
          {isPublic ? (
            <View style={styles.line}>
              <Figure name="播放" value={NumberUtil.formatNumber(row.effectivePlays)} />
              {row.price > 0 && <Figure name="收益" value={coinFigure(tenthsOf(row.totalIncome))} unit="易币" />}
            </View>
          ) : (
            <View style={styles.line}>
              <AdaptorText style={[styles.note, isRefused && styles.refused]}>{stateOf(row)}</AdaptorText>
              <AdaptorText style={[styles.note, styles.whole]}>
                {timestampFormatForSystem(isRefused ? row.auditTime : row.submitTime)}
              </AdaptorText>
            </View>
          )}
        </View>
      </Press>
      {isRefused && <Refusal reason={row.auditResult} onMend={() => correct(row)} />}
    </>
  );
});

/**
 * The value is a text nested in a text, so name, value and unit run on as one line, with the value
 * alone in the stronger style.
 */
const Figure = ({name, value, unit}: {name: string; value: string | number; unit?: string}) => (
  <AdaptorText style={styles.note}>
    {name} <AdaptorText style={styles.figure}>{value}</AdaptorText>
    {unit && ` ${unit}`}
  </AdaptorText>
);

/**
 * `whole` comes after `note` and undoes its shrinking, so in a narrow row the state gives way and
 * the time stays whole.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 8},
  texts: {flex: 1},
  title: {fontSize: type.body, lineHeight: 23, color: colours.ink},
  line: {flexDirection: 'row', justifyContent: 'space-between', gap: 12, marginTop: 5},
  note: {flexShrink: 1, fontSize: type.side, lineHeight: 20, color: colours.soft},
  whole: {flexShrink: 0},
  refused: {fontWeight: '600', color: colours.red},
  figure: {fontSize: type.text, fontWeight: '600', color: colours.ink},
});
