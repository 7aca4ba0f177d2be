import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {FrequencyControlButton} from '../../ground/kit/press/FrequencyControlButton.tsx';
import {BoxShadowCard} from '../../ground/kit/BoxShadowCard.tsx';
import {RichText} from '../../ground/kit/RichText.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {EmptyState} from '../../ground/kit/States.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {t} from '../../ground/shell/I18n.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {useScreen} from '../../ground/shell/screen.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {ActivityDetailVm} from './ActivityDetailVm.ts';
import {type Activity, type ActivityEntry, ActivityState, ActivityType} from './campaign.ts';

const text = (name: string) => t(`biz_ui.activity.${name}`);

/** One campaign: how the user's own contributions do, and its rules. Opened with an entry of a list, or with an id. */
export function ActivityDetailsPage() {
  const {activity, totalTopics, totalIncome, activityId} = usePageData<'activityDetail'>();
  const hasData = !!activity && !activityId && activity.state !== ActivityState.noStart;
  return (
    <Page title={text('details.title')} ground={colours.card}>
      {hasData && <DataCard activity={activity} totalTopics={totalTopics} totalIncome={totalIncome} />}
      <AdaptorText role="heading" style={styles.heading}>
        {text('details.content')}
      </AdaptorText>
      {activityId ? <FetchedRules activityId={Number(activityId)} /> : activity && <Rules activity={activity} />}
    </Page>
  );
}

function FetchedRules({activityId}: {activityId: number}) {
  const [vm] = useState(() => new ActivityDetailVm());
  return (
    <Loaded key={activityId} load={() => vm.getDetail(activityId)} failure="活动没有打开，请检查网络">
      {activity => (activity ? <Rules activity={activity} /> : <EmptyState text="没有找到这个活动" />)}
    </Loaded>
  );
}

function Rules({activity}: {activity: Activity}) {
  const width = useScreen().width - 40;
  return (
    <View style={styles.rules}>
      <RichText html={activity.content ?? ''} width={width} textStyle={styles.paragraph} gotoPage={openLinked} />
    </View>
  );
}

/** A picture of the rules can lead to any page, and to a tab of the circle. */
function openLinked(page: string, params: Record<string, string>) {
  gotoNamed(page, params).catch(() => {});
  if (params.toZyCircle) ListenerManager.sendListener('zyCircleChangePage', Number(params.index ?? 0));
}

function DataCard({activity, totalTopics = 0, totalIncome = 0}: Partial<ActivityEntry> & {activity: Activity}) {
  const {width} = useScreen();
  const {id: activityId, type: activityType} = activity;
  const hasTopics = totalTopics > 0;
  return (
    <BoxShadowCard
      boxShadowWidth={width - 10}
      shadowOpacity={0.1}
      shadowColor="#666"
      shadowBorder={3}
      shadowRadius={10}
      style={{width: width - 10, alignSelf: 'center', marginTop: 10}}
    >
      <View style={[styles.card, {width: width - 20}]}>
        <View style={styles.header}>
          <AdaptorText style={styles.title}>{text('details.info')}</AdaptorText>
          <FrequencyControlButton
            role="link"
            disabled={!hasTopics}
            style={[styles.link, !hasTopics && {opacity: 0.5}]}
            onPress={() => router.push('activityInfoDetail', {activityId, activityType})}
          >
            <AdaptorText style={styles.linkText}>{text('details.toInfo')}</AdaptorText>
          </FrequencyControlButton>
        </View>
        <View style={styles.figures}>
          <Figure label={text(activityType === ActivityType.TOPIC ? 'details.topics' : 'details.videos')}>
            {String(totalTopics)}
          </Figure>
          <View style={styles.line} />
          <Figure label={text('details.income')} unit={text('YB')}>
            {totalIncome.toFixed(2)}
          </Figure>
        </View>
      </View>
    </BoxShadowCard>
  );
}

function Figure({label, unit, children}: {label: string; unit?: string; children: string}) {
  return (
    <View style={styles.figure}>
      <AdaptorText numberOfLines={1} style={styles.label}>
        {label}
      </AdaptorText>
      <AdaptorText numberOfLines={1} style={styles.number}>
        {children}
        {unit && <AdaptorText style={styles.label}>{unit}</AdaptorText>}
      </AdaptorText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {height: 124, alignSelf: 'center', borderRadius: 10, backgroundColor: colours.card},
  header: {height: 48, justifyContent: 'center'},
  title: {fontSize: type.body, fontWeight: '600', color: colours.ink, textAlign: 'center'},
  link: {position: 'absolute', right: 12, top: 2},
  linkText: {fontSize: type.side, color: colours.accent},
  figures: {flexDirection: 'row', alignItems: 'center'},
  figure: {flex: 1, alignItems: 'center', gap: 4},
  line: {width: 1, height: 53, backgroundColor: '#DEDEDE'},
  label: {fontSize: type.side, fontWeight: '400', color: colours.soft},
  number: {fontSize: 20, fontWeight: '700', color: colours.ink},
  heading: {
    marginTop: 30,
    marginBottom: 12,
    marginLeft: 20,
    fontSize: type.title,
    fontWeight: '600',
    color: colours.ink,
  },
  rules: {alignItems: 'center'},
  paragraph: {color: '#666666', lineHeight: 26, fontSize: type.text},
});
