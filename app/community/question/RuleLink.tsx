/*
 * Shows the title of a rule as pressable text that leads to the page of its topic.
 */
import {StyleSheet} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {colours, type} from '../../ground/skins/look.ts';
import {Config} from './Config.ts';

/**
 * A key is what callers pass and also the end of the title's key under bus.question, so a new rule
 * needs its text there. The ids are read once, when the module loads.
 */
const topics = {
  rewardRules: Config.page.usualPage.peopleRewardRuleTopicId,
  conduct: Config.page.usualPage.platformRuleTopicId,
};

/** In a line of text: what masters are held to, or how rewards are shared out. */
export function RuleLink({rule}: {rule: keyof typeof topics}) {
  const title = t(`bus.question.${rule}`);
  return (
    <AdaptorText
      style={[styles.link, {color: colours.accentStrong}]}
      onPress={() => leadTo('usualQuestionDetail', {qId: topics[rule], title})}
    >
      {title}
    </AdaptorText>
  );
}

const styles = StyleSheet.create({link: {fontSize: type.side, lineHeight: 18}});
