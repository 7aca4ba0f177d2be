/*
 * Offers four kinds of contribution and the ways back to earlier work in one bottom sheet. A
 * ContributionModalVm supplies the newest draft, the number of drafts and the standing of sent
 * work, while each press closes the sheet and leads on through the same helper. An article opens
 * the editor directly, without a draft or with the newest one; the other entries go through leadTo
 * by name.
 */
import {observer} from 'mobx-react-lite';
import {useEffect, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import {useShown} from '../../ground/editor/useShown.ts';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Hairline} from '../../ground/kit/Card.tsx';
import {useOverlay} from '../../ground/kit/overlay.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Row} from '../../ground/kit/Row.tsx';
import {Sheet, showSheet} from '../../ground/kit/Sheet.tsx';
import {leadTo} from '../../ground/shell/powers.ts';
import {timestampFormat} from '../../ground/shell/timeTexts.ts';
import {CONTRIBUTION_GRID, contributionArt} from '../../ground/skins/pictures/contributions.ts';
import {Drawing} from '../../ground/skins/pictures/Drawing';
import {colours, space, type} from '../../ground/skins/look.ts';
import {ContributionModalVm, type Newest} from './ContributionModalVm.ts';
import {goRichEditor} from './goRichEditor.ts';

/** Contributions begin here: an article, films, a course of them, or an earlier draft. */
export const ContributionModal = observer(function ContributionModal() {
  const overlay = useOverlay();
  // The initialiser runs once per mount, so redraws keep the same model and a sheet opened later
  // begins with a new one.
  const [vm] = useState(() => new ContributionModalVm());
  // The sheet doesn't wait for this: it is drawn with the model's first values and redrawn as the
  // observed ones change.
  useEffect(() => void vm.updateDraftInfo(), [vm]);
  // Builds a press handler. The next step is handed to close() as its callback rather than called
  // beside it, so the overlay decides when it runs. Its result is dropped, so a step must deal
  // with its own failures.
  const go = (next: () => unknown) => () => overlay.close(() => void next());
  // getDraftCount is read as a value, not called. Without a newest draft both its row and the line
  // below it are left out, and without a standing the last row has no value.
  const {newest, getDraftCount: count, standing} = vm;
  return (
    <Sheet title="投稿" choices flush={false}>
      <View style={styles.kinds}>
        <Kind art="article" name="文章" note="写心得、卦例" onPress={go(() => goRichEditor())} />
        <Kind art="video" name="视频" note="可一次选多个" onPress={go(() => leadTo('contributionPageV2'))} />
        <Kind art="course" name="课程" note="几节课一起卖" onPress={go(() => leadTo('contribution'))} />
        <Kind art="album" name="视频集" note="收集发布过的视频" onPress={go(() => leadTo('contributionVideoAlbums'))} />
      </View>
      <View style={styles.rows}>
        {newest && <Latest draft={newest} onPress={go(() => goRichEditor(newest))} />}
        {newest && <Hairline />}
        <Row title="草稿箱" value={`${count} 篇草稿`} onPress={go(() => leadTo('DraftPage', {pageType: 0}))} />
        <Hairline />
        <Row
          title="我的投稿"
          value={
            standing && (
              <AdaptorText style={[styles.note, standing.isUrgent && styles.urgent]}>{standing.words}</AdaptorText>
            )
          }
          onPress={go(() => leadTo('MyContribution'))}
        />
      </View>
    </Sheet>
  );
});

/**
 * Callers get no handle to the sheet; it closes itself through useOverlay.
 */
export const showContributionModal = () => void showSheet(<ContributionModal />);

/**
 * `art` is limited to the keys of contributionArt, so a kind without a drawing fails to compile.
 */
type KindProps = {art: keyof typeof contributionArt; name: string; note: string; onPress(): void};

/**
 * The label joins name and note into one phrase for screen readers, and the drawing is hidden from
 * them.
 */
const Kind = ({art, name, note, onPress}: KindProps) => (
  <Press aria-label={`${name}，${note}`} style={styles.kind} onPress={onPress}>
    <View aria-hidden>
      <Drawing shapes={contributionArt[art]} grid={CONTRIBUTION_GRID} color={colours.ink} size={68} width={96} />
    </View>
    <AdaptorText style={styles.name}>{name}</AdaptorText>
    <AdaptorText style={styles.note}>{note}</AdaptorText>
  </Press>
);

/**
 * A component of its own because useShown is a hook: it may run only where a draft exists, and
 * ContributionModal couldn't call it conditionally. Only the button reacts to a press, not the
 * row. `byPeople` is set for a title the author wrote, not for the placeholder.
 */
function Latest({draft, onPress}: {draft: Newest; onPress(): void}) {
  // With nothing to show there is no image, and the texts move to the left edge.
  const source = useShown(draft.cover);
  return (
    <View style={styles.latest}>
      {source && <Image aria-hidden source={{uri: source}} style={styles.cover} />}
      <View style={styles.texts}>
        <AdaptorText byPeople={!!draft.title} numberOfLines={1} style={styles.title}>
          {draft.title || '暂无标题'}
        </AdaptorText>
        <AdaptorText style={styles.note}>{`文章草稿 · ${timestampFormat(draft.at)}`}</AdaptorText>
      </View>
      <Button small kind="soft" onPress={onPress}>
        接着写
      </Button>
    </View>
  );
}

/**
 * The 45% basis puts the kinds in pairs. In a width of 300, two take 135 + 10 + 135 = 280, and a
 * third would need 425, so it wraps; flexGrow then widens each to 145. A much larger gap or basis
 * would leave one in a row.
 */
const styles = StyleSheet.create({
  kinds: {flexDirection: 'row', flexWrap: 'wrap', gap: 10},
  kind: {
    flexGrow: 1,
    flexBasis: '45%',
    alignItems: 'center',
    gap: 4,
    borderRadius: space.radius,
    paddingTop: 8,
    paddingBottom: 12,
    paddingHorizontal: 4,
    backgroundColor: colours.ground,
  },
  name: {fontSize: type.body, fontWeight: '600', color: colours.ink},
  note: {fontSize: type.side, lineHeight: 18, color: colours.soft, textAlign: 'center'},
  urgent: {fontWeight: '600', color: colours.red},
  // Rows bring a margin of their own.
  rows: {marginHorizontal: -space.padding},
  latest: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: space.padding, paddingVertical: 10},
  cover: {width: 52, height: 40, borderRadius: 6, backgroundColor: colours.ground},
  texts: {flex: 1, alignItems: 'flex-start'},
  title: {fontSize: type.body, lineHeight: 23, color: colours.ink},
});
