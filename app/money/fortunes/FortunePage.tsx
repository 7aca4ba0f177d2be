/*
 * Draws a finished report by its id. The reply is laid out from top to bottom: a head card with
 * title, summary, the pillars and the time of birth, then one card for each section, with its
 * texts and, where it has a course, the stages of that. Nothing is worked out here except the
 * colour of each sign, which comes from its element.
 */
import {StyleSheet, View} from 'react-native';
import {elementOf} from '../../../almanac/bazi/index.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Card} from '../../ground/kit/Card.tsx';
import {LoadedPage} from '../../ground/kit/LoadedPage.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Stages} from '../../ground/kit/Stages.tsx';
import {usePageData} from '../../ground/kit/usePageData.ts';
import {ask} from '../../ground/network/ask.ts';
import {elementColours} from '../../ground/skins/elements.ts';
import {colours, type} from '../../ground/skins/look.ts';

/**
 * Matched to the pillars by position, so the order must stay that of the reply: the pillar at
 * place 0 is labelled 年, the one at place 3 时. The names also serve as keys.
 */
const NAMES = ['年', '月', '日', '时'];

/** One report, as it is read from the four pillars at its head. */
export function FortunePage() {
  // Opened without an id, the page asks for report 0.
  const {id = 0} = usePageData<'fortunePage'>();
  // Each pillar is a string that is spread into its characters, so a pair such as 甲子 gives two
  // signs, one above the other, each coloured by its own element. Headings serve as keys among the
  // sections, and texts within a section, so neither may repeat there.
  return (
    <LoadedPage title="运势报告" load={() => ask('vipAction', 'readReport', {id})}>
      {({name, title, summary, pillars, bornTime, sections}) => (
        <Page title={name}>
          <Card style={styles.head}>
            <AdaptorText style={styles.title}>{title}</AdaptorText>
            <AdaptorText style={styles.summary}>{summary}</AdaptorText>
            <View style={styles.pillars}>
              {pillars.map((pair, place) => (
                <View key={NAMES[place]} style={styles.pillar}>
                  {[...pair].map((sign, index) => (
                    <AdaptorText
                      key={index}
                      style={[styles.sign, {color: elementColours[elementOf(sign) as keyof typeof elementColours]}]}
                    >
                      {sign}
                    </AdaptorText>
                  ))}
                  <AdaptorText style={styles.note}>{NAMES[place]}</AdaptorText>
                </View>
              ))}
            </View>
            <AdaptorText style={styles.note}>出生于 {bornTime}</AdaptorText>
          </Card>
          {sections.map(({title: heading, texts, course}) => (
            <Card key={heading} title={heading} style={styles.section}>
              {texts.map(text => (
                <AdaptorText key={text} style={styles.text}>
                  {text}
                </AdaptorText>
              ))}
              {course && <Stages stages={course} />}
            </Card>
          ))}
        </Page>
      )}
    </LoadedPage>
  );
}

/**
 * The sign style names no colour, since that is set for each sign as it is drawn.
 */
const styles = StyleSheet.create({
  head: {alignItems: 'center', gap: 6},
  title: {fontSize: type.title, lineHeight: 28, fontWeight: '600', textAlign: 'center', color: colours.ink},
  summary: {fontSize: type.text, lineHeight: 22, textAlign: 'center', color: colours.soft},
  pillars: {flexDirection: 'row', gap: 24, marginVertical: 10},
  pillar: {alignItems: 'center'},
  sign: {fontSize: type.greeting, lineHeight: 34, fontWeight: '600'},
  note: {fontSize: type.side, lineHeight: 20, color: colours.faint},
  section: {gap: 4},
  text: {fontSize: type.text, lineHeight: 25, color: colours.ink},
});
