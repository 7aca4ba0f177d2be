/*
 * Shows the total income for one activity type above a pager with one campaign list per state. The
 * `tabs` table drives both the titles and the lists, while the income is loaded apart from them. A
 * failure there therefore leaves the lists untouched.
 */
import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {Pager} from '../../ground/kit/Pager.tsx';
import {SimpleTabBar} from '../../ground/kit/SimpleTabBar.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {t} from '../../ground/shell/I18n.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {ActivityList} from './ActivityList.tsx';
import {ActivityModel} from './ActivityModel.ts';
import {ActivityState, type ActivityType} from './campaign.ts';

const text = (name: string) => t(`biz_ui.activity.${name}`);
/**
 * Each pair holds the key of a title and the state its list asks for. The titles and the pager's
 * children are both mapped from this table, so their order must come from here alone.
 */
const tabs = [
  ['tab.inProgress', ActivityState.inProgress],
  ['tab.before', ActivityState.noStart],
  ['tab.after', ActivityState.end],
] as const;

/** What the user has earned with contributions of one kind, and the campaigns for them. */
export const YCActivityScrollTab = ({activityType}: {activityType: ActivityType}) => (
  <>
    <ActivityIncome activityType={activityType} />
    <AdaptorText role="heading" style={styles.head}>
      {text('list')}
    </AdaptorText>
    <Pager tabs={tabs.map(([name]) => text(name))} bar={controls => <SimpleTabBar {...controls} />}>
      {tabs.map(([name, state]) => (
        <ActivityList key={name} activityType={activityType} state={state} />
      ))}
    </Pager>
  </>
);

function ActivityIncome({activityType}: {activityType: ActivityType}) {
  // Until the first reply the card reads 0.00, as there is no separate loading state.
  const [income, setIncome] = useState(0);
  // A failed request is swallowed and keeps the figure shown before. `void` makes the function
  // return nothing, which matters because React takes what an effect returns as its cleanup.
  const load = () => void ActivityModel.getActivityIncome(activityType).then(setIncome, () => {});
  useEffect(load, [activityType]);
  useReturn(load);
  return (
    <Card style={styles.card}>
      <AdaptorText style={styles.label}>{text('totalIncome')}</AdaptorText>
      <AdaptorText style={styles.income}>
        {income.toFixed(2)}
        <AdaptorText style={styles.label}> {text('YB')}</AdaptorText>
      </AdaptorText>
    </Card>
  );
}

const styles = StyleSheet.create({
  head: {
    paddingHorizontal: space.padding,
    paddingTop: 14,
    fontSize: type.body,
    fontWeight: '600',
    color: colours.ink,
    backgroundColor: colours.card,
  },
  card: {marginBottom: 12, backgroundColor: colours.goldSoft},
  label: {fontSize: type.side, fontWeight: '400', color: colours.gold},
  income: {fontSize: type.greeting, fontWeight: '600', color: colours.gold, fontVariant: ['tabular-nums']},
});
