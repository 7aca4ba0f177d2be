/*
 * Shows a campaign in one of two ways, depending on what the page was opened with. An entry from a
 * list brings the campaign and the user's totals along, so figures and rules are drawn at once
 * without a request. A bare id has the campaign fetched first, and then only the rules appear, as
 * no totals come with it. Both ways end in the same card of rich text, whose links lead on into
 * the app.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {RichText} from '../../ground/kit/RichText.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {t} from '../../ground/shell/I18n.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {useScreen} from '../../ground/shell/screen.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {ActivityDetailVm} from './ActivityDetailVm.ts';
import {type Activity, type ActivityEntry, ActivityState, ActivityType} from './campaign.ts';

const text = (name: string) => t(`biz_ui.activity.${name}`);

/** One campaign: how the user's own contributions do, and its rules. Opened with an entry of a list, or with an id. */
export function ActivityDetailsPage() {
  const {activity, totalTopics, totalIncome, activityId} = usePageData<'activityDetail'>();
  // An id outweighs an entry: if both are given, the rules are fetched and no figures are shown. A
  // campaign that hasn't started has no figures either, only its rules. With neither id nor entry
  // the page keeps just its title.
  const hasData = !!activity && !activityId && activity.state !== ActivityState.noStart;
  return (
    <Page title={text('details.title')}>
      {hasData && <Figures activity={activity} totalTopics={totalTopics} totalIncome={totalIncome} />}
      {activityId ? <FetchedRules activityId={Number(activityId)} /> : activity && <Rules activity={activity} />}
    </Page>
  );
}

/**
 * The view model is made once and kept over later renders. The id serves as the key, so a
 * different id mounts `Loaded` anew and doesn't leave the former campaign's rules standing. A
 * failed request and an answer without a campaign are told apart: the first shows the failure
 * text, the second the empty state.
 */
function FetchedRules({activityId}: {activityId: number}) {
  const [vm] = useState(() => new ActivityDetailVm());
  return (
    <Loaded key={activityId} load={() => vm.getDetail(activityId)} failure="活动没有打开，请检查网络">
      {activity => (activity ? <Rules activity={activity} /> : <EmptyState text="没有找到这个活动" />)}
    </Loaded>
  );
}

function Rules({activity}: {activity: Activity}) {
  // The rich text is told its width, which is the screen less margin and padding on both sides. If
  // these were 16 and 12, a screen of 390 would leave 390 - 2 × 28 = 334. A card with other insets
  // needs this sum changed too.
  const width = useScreen().width - 2 * (space.margin + space.padding);
  return (
    <Card title={text('details.content')}>
      <RichText byApp html={activity.content ?? ''} width={width} textStyle={styles.paragraph} gotoPage={openLinked} />
    </Card>
  );
}

/** A picture of the rules can lead to any page, and to a tab of the circle. */
function openLinked(page: string, params: Record<string, string>) {
  // The page is asked for first, and then the tab. Parameters are strings, so an index of '2' is
  // turned into 2; without an index it is tab 0. Any text in `toZyCircle` that isn't empty counts
  // as a yes.
  leadTo(page, params);
  if (params.toZyCircle) ListenerManager.sendListener('zyCircleChangePage', Number(params.index ?? 0));
}

/**
 * Totals that weren't handed over count as 0. With no contributions the link to their list is
 * disabled and turns faint, text and arrow alike. Income always has two decimals, so 3 reads as
 * 3.00.
 */
function Figures({activity, totalTopics = 0, totalIncome = 0}: Partial<ActivityEntry> & {activity: Activity}) {
  const {id: activityId, type: activityType} = activity;
  const hasTopics = totalTopics > 0;
  const colour = hasTopics ? colours.accentStrong : colours.faint;
  return (
    <Card>
      <View style={styles.head}>
        <AdaptorText role="heading" style={styles.title}>
          {text('details.info')}
        </AdaptorText>
        <Press
          role="link"
          disabled={!hasTopics}
          style={styles.link}
          onPress={() => router.push('activityInfoDetail', {activityId, activityType})}
        >
          <AdaptorText style={[styles.linkText, {color: colour}]}>{text('details.toInfo')}</AdaptorText>
          <Sign icon={ChevronRight} size={16} color={colour} />
        </Press>
      </View>
      <View style={styles.figures}>
        <Figure label={text(activityType === ActivityType.TOPIC ? 'details.topics' : 'details.videos')}>
          {String(totalTopics)}
        </Figure>
        <Figure label={text('details.income')} unit={text('YB')}>
          {totalIncome.toFixed(2)}
        </Figure>
      </View>
    </Card>
  );
}

/**
 * The unit is nested in the number's own text, so both share one line and are cut together when
 * room is short. Without a unit only the number is drawn.
 */
const Figure = ({label, unit, children}: {label: string; unit?: string; children: string}) => (
  <View style={styles.figure}>
    <AdaptorText numberOfLines={1} style={styles.number}>
      {children}
      {unit && <AdaptorText style={styles.label}> {unit}</AdaptorText>}
    </AdaptorText>
    <AdaptorText numberOfLines={1} style={styles.label}>
      {label}
    </AdaptorText>
  </View>
);

const styles = StyleSheet.create({
  // The link is as high as a finger, and the card no higher for it.
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginVertical: -8},
  title: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  link: {flexDirection: 'row', alignItems: 'center', marginRight: -4},
  linkText: {fontSize: type.side},
  figures: {flexDirection: 'row', marginTop: 12},
  figure: {flex: 1, alignItems: 'center', gap: 2},
  number: {fontSize: type.title, fontWeight: '600', color: colours.ink, fontVariant: ['tabular-nums']},
  label: {fontSize: type.side, fontWeight: '400', color: colours.soft},
  paragraph: {color: colours.soft, lineHeight: 26, fontSize: type.text},
});
