import {StyleSheet, View} from 'react-native';
import {SectionHead} from '../../ground/kit/SectionHead.tsx';
import {space} from '../../ground/skins/look.ts';

/** Above the cards of a part of the page. */
export const PartHead = ({title, note}: {title: string; note?: string}) => (
  <View style={styles.head}>
    <SectionHead title={title} note={note} />
  </View>
);

const styles = StyleSheet.create({head: {marginHorizontal: space.margin + 4, marginTop: 20}});
