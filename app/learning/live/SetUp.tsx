/*
 * Gathers what a broadcast needs before it starts: cover, title, category, price, courseware, the
 * way the picture is held and consent to the terms. LiveVm holds all of these values, so the parts
 * keep no state of their own: they read it as observers and write through setLiveRoomInfo() or the
 * acts from anchorActs. What is lacking comes back as words in `live.missing`, each shown beside
 * the field it belongs to, or at the foot for the name and the agreement. Whether camera or screen
 * is sent is read from LiveApplication instead, and the camera's faults count only in the first
 * case.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import X from 'lucide-react-native/icons/x';
import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {Image, ScrollView, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {Agreement} from '../../ground/kit/Agreement.tsx';
import {TextLink} from '../../ground/kit/TextLink.tsx';
import {Button} from '../../ground/kit/Button.tsx';
import {Input} from '../../ground/kit/Input.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {readable, spellsSigns} from '../../ground/shell/I18n.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';
import {colours, space, type} from '../../ground/skins/look.ts';
import {
  categoryName,
  chooseCategory,
  chooseCourseware,
  chooseCover,
  choosePrice,
  flipCamera,
  priceText,
  showCamera,
  showScreen,
  turnPicture,
} from './anchorActs.ts';
import {Config} from './Config.ts';
import {canShowScreen, LiveApplication} from './LiveApplication.ts';
import type {LiveVm} from './LiveVm.ts';
import {NoCamera} from './NoCamera.tsx';
import {StageSign} from './Stage.tsx';
import {useStageSize} from './useStageSize.ts';

/** The form over the anchor's own picture. It comes filled from the last time. */
export const SetUp = observer(function SetUp({live}: {live: LiveVm}) {
  // The page lies over the whole picture, so the insets are added here to keep the signs and the
  // start button clear of the device's edges.
  const {top, bottom} = useSafeAreaInsets();
  // A negative price means that none has been set. Zero is a price like others and goes through
  // priceText().
  const {missing, price, isAcross} = live;
  // size.isAcross narrows the form to 70 percent of its column. It is kept apart from
  // live.isAcross, which is the anchor's choice and marks the chosen word in the pair below.
  const size = useStageSize(isAcross);
  // A failed check of the name is swallowed here, so it leaves no unhandled rejection and the form
  // stays usable.
  useReturn(() => void live.checkName().catch(() => {}));
  // An empty cameraFault means no fault. A broadcast of the screen needs no camera: with
  // 'forbidden' and isScreen true this is false, so NoCamera stays away and the start button stays
  // enabled.
  const lacksCamera = live.cameraFault !== '' && !LiveApplication.isScreen;
  return (
    <View pointerEvents="box-none" style={[styles.page, {paddingTop: top + 8, paddingBottom: bottom + 12}]}>
      <Head />
      <ScrollView style={styles.scroll} contentContainerStyle={styles.column} keyboardShouldPersistTaps="handled">
        <View style={[styles.form, size.isAcross && styles.narrow]}>
          <CoverAndTitle live={live} />
          <Missing>{missing.title}</Missing>
          <Missing>{missing.cover}</Missing>
          {/* Side by side where the words are short. */}
          <View style={[styles.row, spellsSigns() && styles.below]}>
            <Choice label="分类" value={categoryName(live) ?? '选择分类'} onPress={() => void chooseCategory(live)} />
            <View style={spellsSigns() ? styles.edge : styles.line} />
            <Choice
              label="价格"
              value={price < 0 ? '设置付费价格' : priceText(price)}
              onPress={() => choosePrice(live)}
            />
          </View>
          <Missing>{missing.category}</Missing>
          <Missing>{missing.price}</Missing>
          <View style={styles.row}>
            <Choice
              label="课件"
              value={live.courseWareName || '选填，仅支持 PDF'}
              onPress={() => chooseCourseware(live)}
            />
          </View>
          <Missing>{missing.courseware}</Missing>
          <View style={styles.row}>
            <AdaptorText style={[styles.label, {flex: 1}]}>画面</AdaptorText>
            <Pair
              label="画面"
              names={['竖屏', '横屏']}
              chosen={isAcross ? 1 : 0}
              onChoose={() => void turnPicture(live)}
            />
          </View>
        </View>
        {lacksCamera && <NoCamera live={live} />}
      </ScrollView>
      <View style={styles.foot}>
        {missing.name !== undefined && <NameFirst words={missing.name} />}
        <Missing>{missing.agreement}</Missing>
        <Terms live={live} />
        <Button disabled={lacksCamera} onPress={() => live.onStartBroadcast()}>
          {live.uploaded === undefined ? '开始直播' : `正在上传 ${live.uploaded}%`}
        </Button>
      </View>
    </View>
  );
});

/**
 * The pair stands here only where canShowScreen() allows it. Index 1 is the screen and index 0 the
 * camera, in `chosen` as well as in onChoose, so the order of the two names must not change alone.
 */
const Head = observer(function Head() {
  // While the screen is sent there is no lens to flip. An empty view as wide as a StageSign takes
  // the sign's place, because `space-between` would otherwise push the pair to the right edge.
  const {isScreen} = LiveApplication;
  return (
    <View pointerEvents="box-none" style={styles.head}>
      <StageSign icon={X} label="关闭" onPress={() => router.goBack()} />
      {canShowScreen() && (
        <Pair
          label="直播"
          names={['视频直播', '录屏直播']}
          chosen={isScreen ? 1 : 0}
          onChoose={index => void (index === 1 ? showScreen() : showCamera())}
        />
      )}
      {isScreen ? (
        <View style={styles.space} />
      ) : (
        <StageSign icon={RefreshCw} label="翻转镜头" onPress={() => void flipCamera()} />
      )}
    </View>
  );
});

/**
 * The title may wrap over several lines but holds no line breaks: each one typed or pasted is
 * taken out before it is stored, so "a\nb" becomes "ab". The sign that clears it is there only
 * while there is something to clear.
 */
const CoverAndTitle = observer(function CoverAndTitle({live}: {live: LiveVm}) {
  // An empty coverAddress means no cover, and then no Image is made at all. The caption comes
  // after the image so that it is painted over the picture's lower edge.
  const {title, coverAddress} = live;
  return (
    <View style={styles.first}>
      <Press style={styles.cover} onPress={() => void chooseCover(live)}>
        {coverAddress !== '' && (
          <Image source={{uri: DomainUtil.getImgUrl(coverAddress)}} style={StyleSheet.absoluteFill} />
        )}
        <AdaptorText style={styles.caption}>{coverAddress ? '更换封面' : '添加封面'}</AdaptorText>
      </Press>
      <Input
        aria-label="直播标题"
        placeholder="请编辑您的直播标题"
        placeholderTextColor={colours.onVeilSoft}
        multiline
        maxLength={60}
        value={title}
        onChangeText={text => live.setLiveRoomInfo({title: text.replace(/\n/g, '')})}
        style={styles.title}
      />
      {title !== '' && (
        <Press aria-label="清空标题" onPress={() => live.setLiveRoomInfo({title: ''})} style={styles.clear}>
          <Sign icon={X} size={18} color={colours.onVeilSoft} weight={2} />
        </Press>
      )}
    </View>
  );
});

/**
 * SetUp draws this when missing.name is set. Unlike the other gaps this one cannot be filled in
 * the form, so the words come with a way to the page for identity checks.
 */
const NameFirst = ({words}: {words: string}) => (
  <View style={styles.agreement}>
    <AdaptorText style={styles.word}>{words}</AdaptorText>
    <Press reach={10} onPress={() => void gotoCheck('identityVerifyImagePage')}>
      <AdaptorText style={styles.link}>去认证</AdaptorText>
    </Press>
  </View>
);

/**
 * Built once when the module loads, so Config.agreement is read at that moment and later changes
 * to it are not seen here.
 */
const TERMS = {qId: Config.agreement, title: 'Ruvazu 平台开播协议'};

/**
 * The tick is stored in the LiveVm beside the title, and a toggle writes the opposite of what is
 * shown. The link within the label leads to the terms themselves and leaves the tick to onToggle.
 */
const Terms = observer(({live}: {live: LiveVm}) => (
  <Agreement
    isTicked={live.hasAgreed}
    label="同意开播协议"
    style={styles.word}
    onToggle={() => live.setLiveRoomInfo({hasAgreed: !live.hasAgreed})}
  >
    同意
    <TextLink style={styles.link} onPress={() => void gotoCheck('usualQuestionDetail', undefined, TERMS)}>
      《Ruvazu 平台开播协议》
    </TextLink>
  </Agreement>
));

/**
 * Nothing is drawn for undefined or an empty string, so callers hand over fields of `missing`
 * without testing them. The alert role lets screen readers speak the words when they appear.
 */
const Missing = ({children}: {children: ReactNode}) =>
  children ? (
    <AdaptorText role="alert" style={styles.missing}>
      {children}
    </AdaptorText>
  ) : null;

/**
 * The label keeps its width and the value gives way, wrapping to a second line before it is cut.
 * Two choices in one row share the width by the length of their words, as both grow and shrink
 * from their natural size.
 */
const Choice = ({label, value, onPress}: {label: string; value: string; onPress(): void}) => (
  <Press style={styles.choice} onPress={onPress}>
    <AdaptorText style={styles.label}>{label}</AdaptorText>
    <AdaptorText numberOfLines={2} style={styles.value}>
      {value}
    </AdaptorText>
    <Sign icon={ChevronRight} size={16} color={colours.onVeilSoft} weight={2} />
  </Press>
);

/**
 * `chosen` is 0 or 1, an index into `names`, and the names must differ because they serve as keys.
 * onChoose is not called for the word already in force. SetUp relies on this for turnPicture(),
 * which gets no index: with `chosen` 1 a press on the second word does nothing, and one on the
 * first turns the picture.
 */
type PairProps = {label: string; names: readonly [string, string]; chosen: number; onChoose(index: number): void};

/** Two words of which one is in force, over a picture. */
const Pair = ({label, names, chosen, onChoose}: PairProps) => (
  <View role="radiogroup" aria-label={readable(label, true)} style={styles.pair}>
    {names.map((name, index) => (
      <Press
        key={name}
        role="radio"
        aria-checked={index === chosen}
        reach={{top: 7, bottom: 7, left: 0, right: 0}}
        style={[styles.option, index === chosen && styles.on]}
        onPress={() => index !== chosen && onChoose(index)}
      >
        <AdaptorText style={[styles.word, index === chosen && styles.onWord]}>{name}</AdaptorText>
      </Press>
    ))}
  </View>
);

/**
 * The cover's 112 by 63 is 16:9. `edge` and `line` are the same divider for two layouts: flat
 * between choices stacked by `below`, upright and 20 high between choices side by side. An option
 * is 30 high, and the reach of 7 above and below brings its touch area to 44.
 */
const styles = StyleSheet.create({
  page: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, gap: 12},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: space.margin},
  space: {width: space.touch},
  scroll: {flex: 1},
  column: {alignItems: 'center', paddingHorizontal: space.margin},
  form: {width: '100%', borderRadius: space.radius, paddingHorizontal: 14, backgroundColor: colours.veil},
  narrow: {width: '70%'},
  first: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12},
  cover: {
    width: 112,
    height: 63,
    justifyContent: 'flex-end',
    borderRadius: 8,
    backgroundColor: colours.veilLine,
    overflow: 'hidden',
  },
  caption: {
    fontSize: type.caption,
    lineHeight: 20,
    color: colours.onVeil,
    textAlign: 'center',
    backgroundColor: colours.veil,
  },
  title: {flex: 1, minHeight: 48, fontSize: type.body, lineHeight: 24, fontWeight: '600', color: colours.onVeil},
  clear: {alignItems: 'center', marginLeft: -12, marginRight: -12},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 52,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colours.veilLine,
  },
  below: {flexDirection: 'column', alignItems: 'stretch'},
  edge: {height: StyleSheet.hairlineWidth, backgroundColor: colours.veilLine},
  line: {width: StyleSheet.hairlineWidth, height: 20, marginHorizontal: 12, backgroundColor: colours.veilLine},
  choice: {flexGrow: 1, flexShrink: 1, minHeight: space.row, flexDirection: 'row', alignItems: 'center', gap: 12},
  label: {flexShrink: 0, fontSize: type.text, color: colours.onVeilSoft},
  value: {flexGrow: 1, flexShrink: 1, flexBasis: 'auto', fontSize: type.text, fontWeight: '500', color: colours.onVeil},
  missing: {paddingBottom: 8, fontSize: type.side, lineHeight: 18, color: colours.onVeilGold, textAlign: 'center'},
  pair: {flexDirection: 'row', borderRadius: 18, padding: 3, backgroundColor: colours.veil},
  option: {minHeight: 30, borderRadius: 15, paddingHorizontal: 14},
  on: {backgroundColor: colours.card},
  word: {fontSize: type.text, color: colours.onVeil},
  onWord: {fontWeight: '600', color: colours.ink},
  foot: {gap: 8, paddingHorizontal: space.padding},
  agreement: {
    flexDirection: 'row',
    alignSelf: 'center',
    alignItems: 'center',
    gap: 6,
    height: 36,
    borderRadius: 18,
    paddingHorizontal: 14,
    backgroundColor: colours.veil,
  },
  link: {fontSize: type.text, color: colours.onVeil, textDecorationLine: 'underline'},
});
