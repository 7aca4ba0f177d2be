/*
 * Holds the default look of the chart screens as a table of sections, style groups and entries.
 * `sections.ts` lists each section under its name, and `index.ts` lays the layers of `themes.ts`
 * over it, so key names here must match those used there. Groups that depend on the screen are
 * functions, which puts off measuring until they are called. Entries made with `somePicture()`
 * name no file here; themes bring the files. Flat colours made with `someColour()` are those that
 * some theme sets to null.
 */
import {getScreenWidth} from '../../shell/screen.ts';
import {type Layout, layout, neutral, picture, someColour, somePicture} from '../entries.ts';
import {type} from '../look.ts';
import {setSpText} from '../../shell/scaling.ts';

/** The accent of the default theme. */
const theme = '#00AAEE';
/**
 * Several entries write '#ffffff', '#FFFFFF' or 'white' themselves, so a new value here reaches
 * only those that use the constant. The same goes for `theme` beside the literals '#00aaee' and
 * '#01aaec'.
 */
const white = '#FFFFFF';
/**
 * Shared tones for words, surfaces and lines; a change in `entries.ts` shows in the entries that
 * use them, but not in greys written out here, such as '#BBBBBB'. `accent` colours just the
 * calendar's `todayColor`, while the other blues come from `theme` or literals.
 */
const {ink, soft, faint, ground, card, hairline, accent} = neutral;

/** The two-colour button bar below a chart: rewards on orange, releases on the accent. */
function releaseButton() {
  // Read once per call, so all parts of one bar are measured against the same width. A table built
  // earlier keeps the width it was built with.
  const width = getScreenWidth();
  // One piece of the bar, as wide as its share of the screen: at a width of 400, 0.6 gives 240 and
  // 0.18 gives 72. `style` is spread last, so it can replace any value set before it.
  const part = (share: number, backgroundColor: string, style?: Layout) =>
    layout({
      width: width * share,
      height: 40,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor,
      ...style,
    });
  // Lays a part's children side by side instead of in React Native's default column. The axes swap
  // with it: `justifyContent` then centres along the width and `alignItems` along the height.
  const bar: Layout = {flexDirection: 'row'};
  // Themes leave this orange alone: what `themes.ts` changes in the release button are parts
  // coloured with `theme`. A part moved from one colour to the other needs a matching change
  // there.
  const reward = '#ff7043';
  // The line height equals the 40 of `part`, which centres a single line vertically; change both
  // together. All the text entries below share this one object, so a change made for one label
  // reaches the others.
  const text = layout({color: 'white', fontSize: 18, lineHeight: 40, textAlign: 'center'});
  // Shared by the two `secendLeftImg` entries. The 30 by 30 images are written out separately,
  // because they also carry the orange background.
  const icon = layout({width: 24, height: 24, tintColor: 'white'});

  // Shares that add up to 1 fill the row without overflowing it. At a width of 400,
  // `textViewLeft2Style` with 240 and `rightView2Style` with 160 do so, as do two halves of 200.
  // `exLongStyle` and `exShort2Style` take the whole width. Whoever changes one share has to look
  // at what stands beside it.
  return {
    exShortStyle: part(0.5, reward, bar),
    leftImgStyle: layout({width: 30, height: 30, backgroundColor: reward, tintColor: 'white'}),
    textViewLeftStyle: part(0.5, reward),
    textLeftStyle: text,
    exLong2Style: part(0.5, theme, bar),
    rightViewStyle: part(0.18, theme),
    secendLeftImg2Style: icon,
    exShortRightStyle: text,
    exShortRightStyle2: text,
    leftImg2Style: layout({width: 30, height: 30, backgroundColor: reward, tintColor: 'white'}),
    secendLeftImgStyle: icon,
    leftView2Style: part(0.4, reward),
    rightViewStyleLunGua: part(0.12, theme),
    rightView2Style: part(0.4, theme),
    textLeft2Style: text,
    textViewLeft2Style: part(0.6, reward),
    exShort2Style: part(1, reward, bar),
    exLeftLongStyle: part(0.6, reward, bar),
    longTextStyle: text,
    exLongStyle: part(1, theme, bar),
    textRightStyle: text,
    textViewLongStyle: part(0.6, theme),
    rewardLeftImgStyle: layout({width: 30, height: 30, backgroundColor: reward, tintColor: 'white'}),
    rewardLeftTextStyle: text,
    rewardViewStyle: part(0.5, reward, bar),
  };
}

/**
 * Spread into two buttons that differ in their corners. A radius of 20 is half the height of 40
 * and makes fully round ends, so a new height needs a new radius there; the other button has 5.
 */
const face: Layout = {height: 40, alignItems: 'center', justifyContent: 'center', backgroundColor: theme};
/**
 * Used for `qiguaInputStyle`, with 2 of padding added. The `btnLayout` of `lyQiguaStyle` is
 * written out on its own, without a height, so a new size here doesn't reach it.
 */
const button: Layout = {width: 120, height: 40, alignItems: 'center'};

/**
 * Casting, results, releases, the calendar and advice.
 * No page reads them: pages go by `look.ts`.
 */
export const charts = {
  release: {
    // A function because `moneyPicker` and `releaseButton()` both need the screen's width: at 360
    // the picker is 36 wide. As a plain object the group would measure the screen when the module
    // loads. Themes nevertheless write their changes to it as a plain object with the keys of the
    // result, for example `releasePageStyle.textBlue`.
    releaseStyle: () => ({
      releasePageStyle: {
        topText: layout({color: 'white', fontSize: type.text, textAlign: 'center'}),
        textBlue: layout({color: theme, fontSize: 23}),
        textGray: layout({color: '#adaaad', fontSize: type.side}),
        clauseText: layout({color: 'black', fontSize: type.side}),
        releaseButtonTextView: layout({...face, borderRadius: 20}),
        releaseButtonText: layout({color: 'white', fontSize: type.bar, textAlign: 'center'}),
        titleView: layout({height: 50, flexDirection: 'row', alignItems: 'center', backgroundColor: theme}),
        moneyPicker: layout({width: getScreenWidth() / 10, height: 40}),
      },
      releaseButton: releaseButton(),
      releaseResultPage: {
        textStyle: layout({color: 'white', fontSize: type.bar, textAlign: 'center'}),
        textViewStyle: layout({...face, borderRadius: 5}),
        resultTopText: layout({color: theme, fontSize: 19}),
      },
    }),
    releaseResultStyle: {
      backgroundColor: ground,
      btnBackgroundColor: theme,
      btnTextColor: '#ffffff',
      btnZhouwei: '#eae8e8',
      okColor: '#00aaee',
      source1: picture('fankui1.png'),
      source2: picture('bbqq1.png'),
      yuandianColorL: '#ff9800',
      mathColor: '#ff9800',
      btnBorderColor: theme,
      otoGiftSource: somePicture(),
      otoGiveSource: somePicture(),
      otoExpertSource: somePicture(),
      otoGroupSource: somePicture(),
      otoTimeSource: somePicture(),
    },
    newReleaseStyle: {
      backgroundColor: card,
      selectBorderColor: '#ff9800',
      noSelectBorderColor: '#bbbbbb',
      fontColor1: '#00AEAE',
      fontColor2: '#b0abab',
      btnBackgroundColor: theme,
      btnZhouwei: '#eae8e8',
      btnTextColor: white,
      imageColor: '#00AEAE',
    },
  },
  checkPaiPanModal: {
    checkPaiPanModalStyle: {
      modalBackgroundColor: 'rgba(135, 134, 135, 0.7)',
      containerBackgroundColor: card,
      topColor: '#e51c23',
      guideBackgroundColor: '#01aaec',
      guideTextColor: white,
      inputLeftTextColor: '#101010',
      unInputLeftTextColor: 'red',
      inputBottomTextColor: faint,
      thanksTextColor: soft,
      btnBackgroundColor: '#01aaec',
      btnTextColor: white,
      secondPickerStyle: layout({marginTop: 8}),
    },
  },
  qigua: {
    qiguaInputStyle: {
      viewBackgroundColor: '#ffffff',
      textColor: '#000000',
      selectedColor: '#A3A0A0',
      errImgColor: 'red',
      datePickerBorderColor: 'transparent',
      datePickerBackgroundColor: 'transparent',
      btnLayout: layout({...button, paddingBottom: 2}),
      qiguaTypePicker: layout({height: 40, flex: 1}),
    },
    numberQiuCeStyle: {
      descTextColor: '#000000',
      desc2TextColor: '#000000',
      textInputBorderColor: '#000000',
      textInputPlaceholderTextColor: '#BBBBBB',
      textInputUnderlineColorAndroid: 'transparent',
      exButtonTextColor: '#ffffff',
      exButtonTextViewBackgroundColor: 'transparent',
      exButtonExStyleBackgroundColor: theme,
    },
    titleStyle: {backImgSource: picture('goBack.png'), titleBackgroundColor: theme, titleTextColor: '#ffffff'},
    yaoguaStyle: {
      frontImgSource: picture('yaogua/front.png'),
      backImgSource: picture('yaogua/back.png'),
      textColor: '#000000',
      attentionColor: '#000000',
    },
    lyQiguaStyle: {
      autoCircle: picture('qigua/autoCircle.png'),
      manualCircle: picture('qigua/manualCircle.png'),
      onLineCircle: picture('qigua/onLineCircle.png'),
      singularCircle: picture('qigua/singularCircle.png'),
      evenCircle: picture('qigua/evenCircle.png'),
      timeCircle: picture('qigua/timeCircle.png'),
      divineNameCircle: picture('qigua/divineNameCircle.png'),
      hanziCircle: picture('qigua/hanziCircle.png'),
      shakeCircle: picture('qigua/shakeCircle.png'),
      select: picture('public/img/select.png'),
      selected: picture('public/img/selected.png'),
      btnLayout: layout({width: 120, alignItems: 'center', marginBottom: 4}),
      viewBackgroundColor: card,
      borderColor: hairline,
      borderBottomColor: '#d3d3d3',
      pickerBoderColor: '#d3d3d3',
      textInputBorderColor: hairline,
      textColor: '#376092',
      btnBackgroundColor: theme,
      btnTextColor: '#ffffff',
      principleTextColor: soft,
      promptMessageTextColor: faint,
      pickerTextColor: '#A3A0A0',
      timeTextColor: ink,
      yaoComponentBorderBottomColor: hairline,
      yaoComponentTextColor: ink,
      yaoComponentPickerTextColor: ink,
      yaoComponentExButtonTextViewBackgroundColor: theme,
      yaoComponentExButtonTextColor: '#ffffff',
      redTextColor: '#e51c23',
      shengYuTextColor: '#5e5d5e',
    },
    yaoGuaQiguaStyle: {yaoIngText: theme, ExButColor: theme, smTitle: theme},
  },
  lyGuaxiang: {lyGuaxiangStyle: {color: '#000000', buttonTextColor: someColour('#000000')}},
  bzQigua: {
    bzQiguaStyle: {
      RadioButtonColor: theme,
      CheckColor: theme,
      SunColor: theme,
      QiGuaBut: theme,
      backgroundColor: theme,
      backImgSource: picture('goBack.png'),
    },
  },
  lyResult: {
    lyResultPageStyle: {
      borderTopColor: '#000000',
      descViewBorderColor: '#000000',
      cancelButtonBorderColor: '#000000',
      saveButtonBorderColor: '#000000',
      saveButtonBackgroundColor: theme,
      editImg: picture('edit.png'),
      tintColor: theme,
      searchButViewBGColor: card,
      searchButShadowColor: '#1F232926',
      searchButTextColor: '#888686',
      compileIcon: somePicture(),
    },
    yaociAssistStyle: {
      btnColor: theme,
      assistTextColor: '#000',
      animatedBgColor: someColour(card),
      openBgColor: someColour(card),
      brieflyYaoCiTitleColor: someColour(soft),
      brieflyYaoCiColor: someColour(ink),
      assistViewBgColor: someColour(card),
    },
    savePaiPanSuccessStyle: {
      topBackgroundColor: theme,
      topTextColor: white,
      successImgColor: theme,
      successTextColor: theme,
      releaseGuideTextColor: soft,
      btnColor: white,
      btnViewColor: theme,
      tabBarColor: undefined as readonly string[] | undefined,
    },
  },
  foldGuaxiang: {
    foldGuaxiangStyle: {
      viewBackgroundColor: card,
      text_Color: '#01B2EE',
      imgBackgroundColor: '#01B2EE',
      topShowBackgroundColor: ground,
      floorButtonLine: hairline,
    },
  },
  calendar: {
    calendarStyle: {
      nowDayViewColor: '#01aaec',
      onPressViewColor: '#B0B0B0',
      notMonthColor: '#BBBBBB',
      restTextColor: '#E51C23',
      onpressText: '#FFFFFF',
      jieqiText1: '#259B24',
      weightText: '800' as const,
      weekBorColor: hairline,
      weekBcolor: card,
      dayBorColor: card,
      jieqiColor: theme,
      jieqiTText: '#FFFFFF',
      jieqiTiText: '#259B24',
      jieqiText: '#ABABAB',
      changeBcolor: '#01aaec',
      changeButcolor: '#BDD7FF',
      timeText: ink,
      sizhuBcolor: card,
      todayColor: accent,
      changeTextColor: '#FFFFFF',
      calendarButtonStyle: {
        imgStyle: layout({width: 18, height: 18, tintColor: theme}),
        imgViewStyle: layout({width: 18, height: 18}),
        exStyle: layout({width: 20, height: 20, alignItems: 'center', justifyContent: 'center', marginTop: 2}),
      },
    },
  },
  qiuce: {
    qiuCeGuideStyle: {
      titleStyle: {
        backImgSource: picture('goBack.png'),
        titleViewBackgroundColor: theme,
        titleTextColor: white,
      },
      scrollTopViewStyle: {
        scrollTopView1ViewTextColor: ink,
        scrollTopView2ViewViewTextColor: soft,
        inputcueImg: somePicture(),
      },
      scrollMiddleViewStyle: {
        scrollMiddleView2ViewTextInputBorderColor: theme,
        scrollMiddleView3ViewExButtonTextColor: '#ffffff',
        scrollMiddleView3ViewExButtonTextViewBackgroundColor: 'transparent',
        scrollMiddleView3ViewExButtonExStyleBackgroundColor: theme,
      },
      scrollBottomViewStyle: {
        scrollBottomLineColor: hairline,
        scrollBottomLineTextColor: faint,
        topUnSelectedImg1: somePicture(),
        topUnSelectedImg2: somePicture(),
      },
    },
  },
  gaiLiangAdvice: {
    gaiLiangAdviceStyle: {
      headerBackgroundColor: card,
      headerTitleColor: '#9ea9e8',
      headerTextColor: soft,
      rootViewBackgroundColor: ground,
      fateTextColor: ink,
      resolveTextColor: ink,
      adviceBackgroundColor: card,
      borderColor: hairline,
      labelColor: soft,
      payColor: '#ff9800',
      btnBackgroundColor: '#00aaee',
    },
  },
  result: {
    coverButtonStyle: {
      guaxiangImg: layout({width: 55, height: 55, tintColor: theme}),
      guaxiangImgSource: picture('guaxiang.png'),
      closeImg1: layout({width: 25, height: 25, tintColor: theme}),
      text: {Color: theme, fontWeight: 'bold' as const},
      closeImg2: layout({width: 35, height: 35, tintColor: theme}),
    },
  },
  zwGuaxiang: {
    zwGuaxiangStyle: {
      gongLineColor: '#666',
      xing: {
        wangDuColor: 'red',
        jiaXingColor: '#fff',
        jiaXingBackColor: '#7E64BD',
        yiXingColor: 'orange',
        yiXingBackColor: '#fff',
        sihuabackColor: '#6ECCAE',
        sihuaColor: '#fff',
      },
      gong: {
        gongNameBackColor: '#5FAC99',
        gongNameColor: '#fff',
        daXianColor: '#5C8FBE',
        shenBorderColor: 'red',
        shenColor: 'red',
        prompt1: 'red',
        prompt2: 'blue',
        prompt3: 'black',
        prompt4: 'yellow',
      },
    },
  },
  shanCeListPage: {
    // A function because `setSpText` computes the size of `hotText` at the time of the call. The
    // empty layouts of `innerItem` and `itemText` aren't leftovers: the tomato theme fills them,
    // and it names the file for `hotImg`. Its own `hotText` size is a plain 16 that doesn't go
    // through `setSpText`.
    shanCeListPageStyle: () => ({
      body: layout({flex: 1, width: '100%', alignItems: 'center'}),
      shanCeItem: layout({flexDirection: 'row', width: '100%', marginBottom: 6}),
      innerItem: layout({}),
      hotText: layout({color: 'rgb(51,51,51)', fontSize: setSpText(34)}),
      itemText: layout({}),
      hotImg: somePicture(),
    }),
  },
};
