/*
 * Draws the judgements of an answer one below the other, each with its label, conclusion and
 * grounds. The suggestion is optional and is left out when it is the empty text, while the grounds
 * are drawn in every case. Both go through Fact, so they look alike.
 */
import {StyleSheet, View} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {t} from '../../ground/shell/I18n.ts';
import {colours, type} from '../../ground/skins/look.ts';
import type {Judgement} from './AssertionStore.ts';

/** An answer that speaks of single sides of a life: each under its label, with its grounds. */
export const Judgements = ({judgements}: {judgements: readonly Judgement[]}) => (
  <View style={styles.list}>
    {judgements.map(({id, name, assertion, inference, suggestion}) => (
      <View key={id}>
        <AdaptorText style={[styles.label, {color: colours.accentStrong, backgroundColor: colours.accentSoft}]}>
          {name}
        </AdaptorText>
        <AdaptorText selectable style={styles.text}>
          {assertion}
        </AdaptorText>
        <Fact name={t('bus.judgement.because')} text={inference} />
        {suggestion !== '' && <Fact name={t('bus.judgement.advice')} text={suggestion} />}
      </View>
    ))}
  </View>
);

/**
 * The name keeps its own width and the text takes the rest of the row, so long reasons wrap beside
 * the name and not beneath it.
 */
const Fact = ({name, text}: {name: string; text: string}) => (
  <View style={styles.fact}>
    <AdaptorText style={styles.name}>{name}</AdaptorText>
    <AdaptorText selectable style={styles.reason}>
      {text}
    </AdaptorText>
  </View>
);

/**
 * The label starts at the left edge to be no wider than its text, and hides its overflow so that
 * the background keeps to the round corners.
 */
const styles = StyleSheet.create({
  list: {gap: 14, marginTop: 12},
  label: {
    alignSelf: 'flex-start',
    paddingHorizontal: 8,
    borderRadius: 5,
    fontSize: type.side,
    lineHeight: 22,
    fontWeight: '600',
    overflow: 'hidden',
  },
  text: {marginTop: 4, fontSize: type.body, lineHeight: 27, color: colours.ink},
  fact: {flexDirection: 'row', gap: 10, marginTop: 2},
  name: {fontSize: type.text, lineHeight: 24, color: colours.faint},
  reason: {flex: 1, fontSize: type.text, lineHeight: 24, color: colours.soft},
});
