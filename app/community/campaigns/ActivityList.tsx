/*
 * Lists campaigns of one type and one state, page by page, as cards with a picture, dates and
 * conditions. Pressing a card hands its whole entry, the user's totals included, to the detail
 * page, which can then draw without a request.
 */
import {useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {PagedRows} from '../../ground/kit/PagedRows.tsx';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {t} from '../../ground/shell/I18n.ts';
import {router} from '../../ground/shell/router.ts';
import {timestampFormatDateStr} from '../../ground/shell/timeTexts.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {ActivityModel} from './ActivityModel.ts';
import {type ActivityEntry, ActivityState, type ActivityType} from './campaign.ts';
import {conditionsOf} from './conditions.ts';

type Props = {activityType: ActivityType; state: number};

/** The campaigns that run, come, or are over. */
export function ActivityList({activityType, state}: Props) {
  // The list is made on the first render, and its loader keeps the type and state from then. To
  // show another type or state, the component has to be mounted anew, for instance under another
  // key. The `id` option is needed because an entry carries its id one level down, in `activity`.
  const [list] = useState(
    () =>
      new PagedList<ActivityEntry>(
        ({start, limit}) => ActivityModel.getActivitiesByType(activityType, state, start, limit),
        {id: ({activity}) => activity.id},
      ),
  );
  return <PagedRows list={list} row={row} empty={t('biz_ui.activity.empty')} />;
}

/**
 * Kept outside the component, so `PagedRows` is handed the same function at every render.
 */
const row = (entry: ActivityEntry) => <YCActivityItem info={entry} />;

/**
 * Running campaigns are red and ended ones faint. Everything else falls through to gold, so a
 * state added later would look like one that is still to come.
 */
const tagOf = (state: number) => {
  if (state === ActivityState.inProgress) return {ground: colours.redSoft, text: colours.red};
  if (state === ActivityState.end) return {ground: colours.ground, text: colours.faint};
  return {ground: colours.goldSoft, text: colours.gold};
};

/**
 * The state is used three times: for the tag's colours, for its words, which are looked up under
 * `biz_ui.activity.` and the state's value, and for the faint name once the campaign is over. A
 * new state therefore needs a text under its value. Each condition is its own key, so the lines of
 * one campaign have to differ from each other.
 */
function YCActivityItem({info}: {info: ActivityEntry}) {
  const {activity, totalIncome, totalTopics} = info;
  const {name, image, state, startTime, endTime} = activity;
  const tag = tagOf(state);
  const isOver = state === ActivityState.end;
  return (
    <Card onPress={() => router.push('activityDetail', {activity, totalIncome, totalTopics})}>
      <View style={styles.row}>
        <View>
          <Image aria-hidden source={{uri: DomainUtil.getImgUrl(image)}} style={styles.picture} />
          <View style={[styles.tag, {backgroundColor: tag.ground}]}>
            <AdaptorText style={[styles.tagText, {color: tag.text}]}>{t(`biz_ui.activity.${state}`)}</AdaptorText>
          </View>
        </View>
        <View style={styles.texts}>
          <AdaptorText role="heading" numberOfLines={2} style={[styles.name, isOver && styles.over]}>
            {name}
          </AdaptorText>
          <AdaptorText style={styles.note}>
            {`${timestampFormatDateStr(startTime.time)} – ${timestampFormatDateStr(endTime.time)}`}
          </AdaptorText>
          {conditionsOf(activity).map(line => (
            <AdaptorText key={line} style={styles.note}>
              {line}
            </AdaptorText>
          ))}
        </View>
      </View>
    </Card>
  );
}

/**
 * The tag lies over the picture's upper left corner and takes no room in the row. The picture has
 * a fixed size and a ground colour, so the row keeps its shape while the image loads.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: 12},
  picture: {width: 100, height: 100, borderRadius: 8, backgroundColor: colours.ground},
  tag: {position: 'absolute', left: 6, top: 6, borderRadius: 6, paddingHorizontal: 8, paddingVertical: 2},
  tagText: {fontSize: type.caption, fontWeight: '600'},
  texts: {flex: 1, gap: 2},
  name: {marginBottom: 2, fontSize: type.body, lineHeight: 23, fontWeight: '600', color: colours.ink},
  over: {color: colours.faint},
  note: {fontSize: type.side, lineHeight: 20, color: colours.soft},
});
