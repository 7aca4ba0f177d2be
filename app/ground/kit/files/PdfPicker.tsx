/*
 * Opens the phone's picker for PDF documents as soon as it is mounted, and hands what is chosen to
 * `onSelect`. A single result goes there at once; several are kept in state and drawn as rows,
 * each of which hands over its document when pressed. While there are no rows, a button in their
 * place starts the same search again.
 */
import FileText from 'lucide-react-native/icons/file-text';
import {useEffect, useEffectEvent, useState} from 'react';
import {FlatList, StyleSheet, View} from 'react-native';
import type {DocumentEntry} from '../../platform/DocumentEntry.ts';
import {pickFiles} from '../../platform/files';
import {colours, type} from '../../skins/look.ts';
import {AdaptorText} from '../AdaptorText.tsx';
import {Hairline} from '../Card.tsx';
import {Press} from '../Press.tsx';
import {Sign} from '../Sign.tsx';
import {EmptyState} from '../States.tsx';
import {getVisualizeSize} from './getVisualizeSize.ts';

/** The user's PDF documents, to choose one from. */
export function PdfPicker({onSelect}: {onSelect(document: DocumentEntry): void}) {
  const [data, setData] = useState<readonly DocumentEntry[]>([]);
  // Users have named what is listed in the phone's own picker: of a single document nobody asks again. Without access to the files
  // the list stays empty, and says so.
  const look = () =>
    pickFiles('application/pdf').then(
      found => (found.length === 1 ? onSelect(found[0]) : setData(found)),
      () => {},
    );
  // As an effect event it may be left out of the dependencies below, and still starts with the
  // `onSelect` of the latest render.
  const begin = useEffectEvent(() => look());
  // The empty list keeps later renders from opening the picker again. `void` drops the promise, as
  // React takes what an effect returns for its cleanup.
  useEffect(() => void begin(), []);
  // Two documents can share a name, so the index keeps their keys apart: two called a.pdf become
  // a.pdf_0 and a.pdf_1.
  return (
    <FlatList
      data={data}
      keyExtractor={({name}, index) => `${name}_${index}`}
      contentContainerStyle={styles.list}
      ItemSeparatorComponent={Hairline}
      ListEmptyComponent={<EmptyState text="还没有选好 PDF 文件" action="选择文件" onPress={look} />}
      renderItem={({item}) => (
        <Press style={styles.row} pressedStyle={styles.pressed} onPress={() => onSelect(item)}>
          <View style={styles.icon}>
            <Sign icon={FileText} size={35} color={colours.red} />
          </View>
          <View style={styles.column}>
            <AdaptorText numberOfLines={1} style={styles.name}>
              {item.name}
            </AdaptorText>
            <AdaptorText style={styles.size}>{getVisualizeSize(item.size)}</AdaptorText>
          </View>
        </Press>
      )}
    />
  );
}

/**
 * `flexGrow` stretches the content to the height of the list, which gives the empty state the
 * whole page to stand in.
 */
const styles = StyleSheet.create({
  list: {flexGrow: 1},
  row: {height: 80, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start', paddingLeft: 15},
  pressed: {backgroundColor: colours.ground},
  icon: {marginHorizontal: 10},
  column: {flex: 1, minHeight: 48, justifyContent: 'space-between'},
  name: {maxWidth: '90%', fontSize: type.text, fontWeight: '600', color: colours.ink},
  size: {marginLeft: 10, fontSize: type.side, color: colours.faint},
});
