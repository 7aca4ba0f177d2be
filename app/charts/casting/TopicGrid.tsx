import {StyleSheet, View} from 'react-native';
import {lyTypeData, type QuestionType} from '../paipan/index.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {colours, space} from '../../ground/skins/look.ts';
import {qiguaEntity} from './QiguaEntity.ts';
import {TopicButton} from './TopicButton.tsx';

const topics = lyTypeData.filter(({value}) => value > 0);

const ask = ({name, value, values: [second], text = ''}: QuestionType) =>
  gotoCheck(
    'page_yaoGua',
    undefined,
    qiguaEntity({
      type1Id: value,
      type1Name: name,
      type2Id: second.value,
      type2Name: second.name,
      desc: second.name,
      text,
    }),
  );

/** Everything that people ask about, but for what stands elsewhere on the page. */
export const TopicGrid = ({without}: {without?: number}) => (
  <View style={styles.grid}>
    {topics
      .filter(({value}) => value !== without)
      .map(topic => (
        <TopicButton
          key={topic.value}
          type1Id={topic.value}
          title={topic.name}
          width="25%"
          onPress={() => void ask(topic)}
        />
      ))}
  </View>
);

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    margin: space.margin,
    borderRadius: space.radius,
    paddingVertical: 12,
    backgroundColor: colours.card,
  },
});
