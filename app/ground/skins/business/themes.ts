/*
 * Describes how each theme departs from the default look of the chart business. Functions that
 * take an accent, and constants for what several themes share, yield partial tables called layers;
 * each theme lists its layers and, apart from the default, ends with one of its own. `index.ts`
 * calls a theme's function when that theme's table is first needed, keeps the table, and picks one
 * section at a time out of the layers. Order counts, since a later layer overrides an earlier one.
 */
import type {Changes} from '../entries.ts';
import type {ThemeName} from '../names.ts';
import type {Sections} from './sections.ts';

/**
 * A layer names only what it changes; for a section it leaves out, `index.ts` puts in an empty
 * object. A null is an explicit change, for instance to a width or a tint, and isn't the same as
 * leaving the key out, which changes nothing.
 */
type BusinessChanges = Changes<Sections>;

/**
 * Equal to the `theme` constant in `charts.ts`, but written separately, so a new default accent
 * has to be entered in both places. Themes use it where they want this blue whatever their own
 * accent is.
 */
const azure = '#00AAEE';

/** The marks of an inference once it is open. */
const openInference = (accent: string): BusinessChanges => ({
  reply: {
    LySubExprDisplayStyle: {
      inferShowARIconColor: accent,
      inferShowARTextColor: accent,
      inferShowRPIconColor: accent,
      inferShowRPTextColor: accent,
      inferShowKeyIconColor: accent,
      inferShowTextColor: accent,
      inferButtonColor: accent,
    },
  },
});

/** Red, orange and green put their accent on most of what the default colours. */
const accented = (accent: string): BusinessChanges => ({
  reply: {
    ...openInference(accent).reply,
    replWindow: {defaultLayout2BackgroundColor: accent},
    messageDisplayStyle: {mosaicImg: 'reply/messageDisplay/mosaic.png', otherBackgroundColor: '#ffffff'},
    replyPayWindowStyle: {imgColor: accent},
  },
  release: {
    releaseStyle: {
      releasePageStyle: {
        textBlue: {color: accent},
        releaseButtonTextView: {backgroundColor: accent},
        titleView: {backgroundColor: accent},
      },
      releaseResultPage: {textViewStyle: {backgroundColor: accent}, resultTopText: {color: accent}},
    },
    releaseResultStyle: {btnBackgroundColor: accent, okColor: accent, btnBorderColor: accent},
    newReleaseStyle: {fontColor1: accent, btnBackgroundColor: accent, imageColor: accent},
  },
  researcher: {
    researcherPageStyle: {
      navigatorBackgroundColor: accent,
      buttonColor: accent,
      fielsCheckBoxColor: accent,
      typeCheckBoxColor: accent,
      agreeColor: accent,
      ruleBtnColor: accent,
      submitViewColor: accent,
      successTextColor: accent,
      identityColor: accent,
    },
  },
  qigua: {titleStyle: {titleBackgroundColor: accent}},
  lyResult: {
    lyResultPageStyle: {
      ...resultBorders(accent),
      saveButtonBackgroundColor: accent,
      tintColor: accent,
      compileIcon: 'compile.png',
    },
    savePaiPanSuccessStyle: {
      topBackgroundColor: accent,
      successImgColor: accent,
      successTextColor: accent,
      btnViewColor: accent,
    },
  },
  calendar: {calendarStyle: {calendarButtonStyle: {imgStyle: {tintColor: accent}}}},
  participation: {participationStyle: {showBtnTextView: {color: accent, tintColor: accent}}},
  result: {coverButtonStyle: {closeImg1: {tintColor: accent}, text: {Color: accent}, closeImg2: {tintColor: accent}}},
});

/**
 * Returns bare entries and not a layer, so callers spread it into `lyResultPageStyle`. `accented`
 * stands above it and may still use it, because it runs only when a theme's function is called,
 * after the module has loaded. Calling `accented` at the top level before this line would throw.
 */
const resultBorders = (accent: string) => ({
  borderTopColor: accent,
  descViewBorderColor: accent,
  cancelButtonBorderColor: accent,
  saveButtonBorderColor: accent,
});

/**
 * Names files for the five `oto` sources, which the default leaves without one. Every colour theme
 * but red takes this layer. The expert picture lies in a folder of its own, unlike the other four,
 * so the paths can't be built from one pattern.
 */
const oneToOnePictures: BusinessChanges = {
  release: {
    releaseResultStyle: {
      otoGiftSource: 'otoGift.png',
      otoGiveSource: 'otoGive.png',
      otoExpertSource: 'oto/otoExpert.png',
      otoGroupSource: 'otoGroup.png',
      otoTimeSource: 'otoTime.png',
    },
  },
};

/** The second set of the personal centre's icons, which every colour theme takes. */
const icons: BusinessChanges = {
  personalCenter: {
    personalCenterStyle: {
      rechargeImg: 'personalCenter/rechargex.png',
      feedbackImg: 'personalCenter/feedbackx.png',
      praiseImg: 'personalCenter/praisex.png',
      settingImg: 'personalCenter/settingx.png',
      appShareImg: 'personalCenter/appSharex.png',
      calendarImg: 'personalCenter/calendar.png',
      calendarImg2: 'personalCenter/calendarx.png',
      coloseImg: 'personalCenter/colseImg.png',
    },
  },
};

/** Blue, green, tomato and white go on from there. */
const later: BusinessChanges = {
  personalCenter: {
    personalCenterStyle: {recommendApkImg: 'personalCenter/appRecommendx.png', honor: 'personalCenter/honor.png'},
  },
  qigua: {lyQiguaStyle: {btnLayout: {height: 18, justifyContent: 'center', marginBottom: null}}},
};

/**
 * Page and lines get the same grey, so a line shows only where it crosses another surface. Green,
 * tomato and white take this layer; blue sets the same line colour itself but has a lighter page.
 */
const greyCentre: BusinessChanges = {
  personalCenter: {personalCenterStyle: {pageBackgroundColor: '#EBEBEB', lineColor: '#EBEBEB'}},
};

/**
 * The colour becomes part of the file name, capital included: 'Red' gives `inputcueRed.png` and
 * `imageRadioButton/numberRed.png`. The type therefore admits just the two spellings in use. A
 * theme needn't match its own colour: orange and green both take the blue pictures.
 */
const guidePictures = (colour: 'Red' | 'Blue'): BusinessChanges => ({
  qiuce: {
    qiuCeGuideStyle: {
      scrollTopViewStyle: {inputcueImg: `inputcue${colour}.png`},
      scrollBottomViewStyle: {
        topUnSelectedImg1: `imageRadioButton/number${colour}.png`,
        topUnSelectedImg2: `imageRadioButton/handGeneralize${colour}.png`,
      },
    },
  },
});

/**
 * Recolours the guide's title bar, input border and button, which the default paints with its own
 * accent. It is separate from `guidePictures` because the two don't always go together: orange
 * takes the pictures alone, so its guide keeps the default blue in these three places.
 */
const guideColours = (accent: string): BusinessChanges => ({
  qiuce: {
    qiuCeGuideStyle: {
      titleStyle: {titleViewBackgroundColor: accent},
      scrollMiddleViewStyle: {
        scrollMiddleView2ViewTextInputBorderColor: accent,
        scrollMiddleView3ViewExButtonExStyleBackgroundColor: accent,
      },
    },
  },
});

/**
 * Only the first description colour varies by theme; the second and the input border are fixed
 * greys in place of the default's black. The page's button isn't covered here. Red and green set
 * `exButtonExStyleBackgroundColor` in their own layers, and blue stays with the default.
 */
const numberPage = (descTextColor: string): BusinessChanges => ({
  qigua: {numberQiuCeStyle: {descTextColor, desc2TextColor: '#909090', textInputBorderColor: '#C9C9C9'}},
});

/**
 * Taken by red and blue. The buttons of the reward window stay azure in both, so this layer takes
 * no accent. Each of the two adds its own `messageViewFontColor` and `rewardFromFontColor` in its
 * last layer; those keys are left out here because the values differ.
 */
const rewards: BusinessChanges = {
  reply: {
    rewardStyle: {
      rewardMessageStyle: {rewardToFontColor: '#f55d4d', rewardFontColor: '#eb8a00'},
      rewardWindowStyle: {
        selectButtonViewColor: azure,
        submitButtonTextViewBackgroundColor: azure,
        btnLayout: {color: 'white', fontSize: 14, paddingBottom: 10},
      },
    },
  },
};

/**
 * Four colours, the given one twice and then white twice; the default has undefined instead of a
 * list. The argument needn't be the theme's accent: red, green and tomato pass the default blue,
 * and orange its own. Blue writes a list with one colour four times, and white has none.
 */
const tabBar = (accent: string): BusinessChanges => ({
  lyResult: {savePaiPanSuccessStyle: {tabBarColor: [accent, accent, '#FFFFFF', '#FFFFFF']}},
});

/**
 * Puts the contents of the second picker side by side, centred across the row. Blue and tomato
 * take it. The default's top margin of 8 isn't named here, so this layer doesn't change it.
 */
const pickerRow: BusinessChanges = {
  checkPaiPanModal: {checkPaiPanModalStyle: {secondPickerStyle: {flexDirection: 'row', alignItems: 'center'}}},
};

/** The changes of each theme to the default's groups; a later layer has the last word. */
export const businessThemes: Record<ThemeName, () => BusinessChanges[]> = {
  // No layers, so the groups stay as `sections.ts` gives them. The entry is still needed:
  // `index.ts` builds the default table through the same call as the other themes.
  default: () => [],

  // `accented` doesn't reach the release button, so its six accent parts are recoloured here one
  // by one, while the orange parts stay. `recommendApkImg` and `honor` name the same files as in
  // `later`; taking that layer instead would also change the `btnLayout` of `lyQiguaStyle`. The
  // personal centre uses a red of its own, '#f64a2f', so a new accent doesn't carry over to it.
  red: () => [
    accented('#E51C23'),
    icons,
    rewards,
    guideColours('#E51C23'),
    guidePictures('Red'),
    numberPage('#E51C23'),
    tabBar('#00aaee'),
    {
      reply: {
        functionButton: {zhunImage: null},
        messageDisplayStyle: {afterSavePaiPan: 'replyPage/ask_divination.png'},
        rewardStyle: {rewardMessageStyle: {messageViewFontColor: '#f55d4d', rewardFromFontColor: '#f55d4d'}},
        subFloorsStyle: {textColorStyle: {textInput: '#e51c23'}, feedBackImgUrl: null, pumpAskImgUrl: null},
        masterStyle: {consultTextColor: '#000000'},
      },
      release: {
        releaseStyle: {
          releaseButton: {
            exLong2Style: {backgroundColor: '#E51C23'},
            rightViewStyle: {backgroundColor: '#E51C23'},
            rightViewStyleLunGua: {backgroundColor: '#E51C23'},
            rightView2Style: {backgroundColor: '#E51C23'},
            exLongStyle: {backgroundColor: '#E51C23'},
            textViewLongStyle: {backgroundColor: '#E51C23'},
          },
        },
        releaseResultStyle: {source1: 'fankui2.png'},
      },
      checkPaiPanModal: {checkPaiPanModalStyle: {guideBackgroundColor: '#E51C23', btnBackgroundColor: '#E51C23'}},
      researcher: {researcherPageStyle: {saveTextColor: '#E51C23', codeButtonBackgroundColor: '#E51C23'}},
      qigua: {
        numberQiuCeStyle: {textInputPlaceholderTextColor: '#888888', exButtonExStyleBackgroundColor: '#E51C23'},
        yaoGuaQiguaStyle: {yaoIngText: '#E51C23', ExButColor: '#E51C23', smTitle: '#E51C23'},
      },
      lyGuaxiang: {lyGuaxiangStyle: {buttonTextColor: null}},
      bzQigua: {
        bzQiguaStyle: {
          RadioButtonColor: '#E51C23',
          CheckColor: '#E51C23',
          SunColor: '#E51C23',
          QiGuaBut: '#E51C23',
          backgroundColor: '#E51C23',
        },
      },
      personalCenter: {
        personalCenterStyle: {
          topBackgroundColor: '#f64a2f',
          moneyBackgroundColor: '#f64a2f',
          toLoginTextColor: '#f64a2f',
          btnLeftImgColor: '#f64a2f',
          unLoginImg: 'personalCenter/unLoginRed.png',
          recommendApkImg: 'personalCenter/appRecommendx.png',
          honor: 'personalCenter/honor.png',
          praise: 'personalCenter/praise.png',
        },
      },
      foldGuaxiang: {foldGuaxiangStyle: {text_Color: '#E51C23', imgBackgroundColor: '#E51C23'}},
      calendar: {calendarStyle: {nowDayViewColor: '#E51C23', changeBcolor: '#E84F46', changeButcolor: '#F2B413'}},
      similarPaipan: {similarPaipanStyle: {suspensionImg: 'similarPaipan/suspension.png'}},
      result: {
        coverButtonStyle: {guaxiangImg: {tintColor: '#E51C23'}, guaxiangImgSource: 'guideImg/guaxiang.png'},
      },
    },
  ],

  // Three layers meet in `releaseResultStyle`: colours from `accented`, the `oto` pictures from
  // the shared layer, and `source1` and `source2` from here. Of the release button only
  // `exLongStyle` turns orange; its other accent parts keep the default blue. The cover picture
  // goes from 55 by 55 to 121 by 70, and its tint is set to null, since a tint would paint the
  // whole picture in one colour.
  orange: () => [
    accented('#FFB90F'),
    icons,
    oneToOnePictures,
    guidePictures('Blue'),
    tabBar('#ffb90f'),
    {
      reply: {
        functionButton: {zhunImage: 'reply/feedbackWindow/select_accurate_bz.png'},
        messageDisplayStyle: {afterSavePaiPan: 'replyPage/ask_divination_bz.png'},
        unifyFeedbackStyle: {
          btnBackgroundColor: '#FFB90F',
          verificationBtnBackground: '#FFB90F',
          isVerAndTimeColor: null,
          appendFeedbackBtnTextColor: null,
          touchAbleUnderlayColor: null,
          unifyFeedbackBgColor: null,
          lineBgColor: null,
          mainBgColor: null,
          titleTextColor: null,
        },
        accusationStyle: {headLineUser: '#FFB90F'},
        replyLengthMinStyle: {lineColor: '#FFFFFF', knownBorderColor: '#FFFFFF'},
      },
      release: {
        releaseStyle: {releaseButton: {exLongStyle: {backgroundColor: '#FFB90F'}}},
        releaseResultStyle: {source1: 'fankui3.png', source2: 'bbqq3.png'},
      },
      checkPaiPanModal: {
        checkPaiPanModalStyle: {topColor: '#FFB90F', guideBackgroundColor: '#FFB90F', btnBackgroundColor: '#FFB90F'},
      },
      lyGuaxiang: {lyGuaxiangStyle: {buttonTextColor: azure}},
      bzQigua: {
        bzQiguaStyle: {
          RadioButtonColor: '#C0C0C0',
          CheckColor: '#C0C0C0',
          SunColor: '#FFB90F',
          QiGuaBut: '#FFB90F',
          backgroundColor: '#FFB90F',
        },
      },
      personalCenter: {
        personalCenterStyle: {
          topBackgroundColor: '#FFD100',
          moneyBackgroundColor: '#FFB90F',
          toLoginTextColor: '#FFB90F',
          btnLeftImgColor: '#FFB90F',
          unLoginImg: 'personalCenter/unLogin1.png',
          boyImg: 'personalCenter/boy16.png',
          girlImg: 'personalCenter/girl17.png',
        },
      },
      foldGuaxiang: {foldGuaxiangStyle: {text_Color: '#FFB90F', imgBackgroundColor: '#FFB90F'}},
      calendar: {
        calendarStyle: {
          nowDayViewColor: '#FFB90F',
          jieqiColor: '#FFB90F',
          changeBcolor: '#FFB90F',
          todayColor: '#FFB90F',
          changeButcolor: '#FFFFFF',
        },
      },
      similarPaipan: {similarPaipanStyle: {searchButImg: 'similarPaipan/search1.png'}},
      caseBase: {
        caseBaseStyle: {caseBaseInletImg: 'caseBase/search2.png', chooseFeatures: {totalNumBGColor: '#FFB90F'}},
      },
      result: {
        coverButtonStyle: {guaxiangImg: {width: 121, height: 70, tintColor: null}, guaxiangImgSource: 'mingpan.png'},
      },
    },
  ],

  // Doesn't use `accented`, so entries not listed keep the default's '#00AAEE' beside this theme's
  // '#2F86FF'. The `btnLayout` of `lyQiguaStyle` comes from three places: the default's width of
  // 120 and bottom margin of 4, then `later` with a height of 18 and null for the margin, and last
  // the null for the width here. Both the cover picture and the calendar button get a new size and
  // a null tint.
  blue: () => [
    icons,
    later,
    oneToOnePictures,
    rewards,
    numberPage(azure),
    pickerRow,
    {
      reply: {
        replWindow: {joinDisscussMarkedWordsColor: azure},
        rewardStyle: {rewardMessageStyle: {messageViewFontColor: '#333333', rewardFromFontColor: '#333333'}},
        subFloorsStyle: {textColorStyle: {textInput: '#FFE4E1'}},
        masterStyle: {checkImgColor: '#dddddd'},
        replyLengthMinStyle: {lineColor: '#FFFFFF', knownBorderColor: '#ffffff'},
      },
      release: {newReleaseStyle: {fontColor1: azure, imageColor: azure}},
      qigua: {
        qiguaInputStyle: {textColor: '#333333', btnLayout: {width: null, paddingBottom: null}},
        lyQiguaStyle: {
          btnBackgroundColor: '#2F86FF',
          yaoComponentExButtonTextViewBackgroundColor: '#2F86FF',
          textColor: '#2F86FF',
          btnLayout: {width: null},
        },
      },
      lyResult: {
        lyResultPageStyle: {...resultBorders(azure), compileIcon: 'compile.png'},
        savePaiPanSuccessStyle: {
          topBackgroundColor: '#2F86FF',
          successImgColor: '#2F86FF',
          successTextColor: '#2F86FF',
          btnViewColor: '#2F86FF',
          tabBarColor: ['#2F86FF', '#2F86FF', '#2F86FF', '#2F86FF'],
        },
      },
      personalCenter: {
        personalCenterStyle: {
          boyImg: 'personalCenter/boy4.png',
          girlImg: 'personalCenter/girl5.png',
          pageBackgroundColor: '#F5F6F7',
          topBackgroundColor: '#2F86FF',
          lineColor: '#EBEBEB',
          praise: 'personalCenter/praise.png',
        },
      },
      foldGuaxiang: {foldGuaxiangStyle: {floorButtonLine: '#FFFFFF'}},
      calendar: {
        calendarStyle: {
          calendarButtonStyle: {
            imgStyle: {width: 22, height: 22, tintColor: null},
            exStyle: {width: 22, height: 22, marginTop: null},
          },
        },
      },
      userInfo: {userInfoStyle: {editUserViewBack: '#2F86FF'}},
      caseBase: {caseBaseStyle: {chooseFeatures: {totalNumBGColor: '#2F86FF'}}},
      userData: {userDataStyle: {attentionBorderColor: '#E8E8E8'}},
      result: {
        coverButtonStyle: {
          guaxiangImg: {width: 70, height: 106, tintColor: null},
          guaxiangImgSource: 'guideImg/guaxiang.png',
        },
      },
    },
  ],

  // The own layer fills in what the shared ones don't cover, such as the number page's button and
  // the tint of `guaxiangImg`, as `accented` sets only the other three colours of that group. In
  // `yaociAssistStyle` five colours become null and just the button gets the accent.
  // `foldGuaxiang`, `bzQigua` and `checkPaiPanModal` are in none of these layers, so they look as
  // in the default.
  green: () => [
    accented('#28B7A3'),
    icons,
    later,
    greyCentre,
    oneToOnePictures,
    guideColours('#28B7A3'),
    guidePictures('Blue'),
    numberPage('#28B7A3'),
    tabBar('#00aaee'),
    {
      reply: {
        replWindow: {joinDisscussMarkedWordsColor: '#28B7A3'},
        inferBuyWindow: {promptTextColor: '#28B7A3'},
        replyFloor: {usernameColor: '#28B7A3'},
      },
      qigua: {
        qiguaInputStyle: {btnLayout: {paddingBottom: null}},
        numberQiuCeStyle: {exButtonExStyleBackgroundColor: '#28B7A3'},
        lyQiguaStyle: {
          btnBackgroundColor: '#28B7A3',
          yaoComponentExButtonTextViewBackgroundColor: '#28B7A3',
          textColor: '#28B7A3',
        },
        yaoGuaQiguaStyle: {yaoIngText: '#28B7A3', ExButColor: '#28B7A3', smTitle: '#28B7A3'},
      },
      lyGuaxiang: {lyGuaxiangStyle: {buttonTextColor: '#28B7A3'}},
      lyResult: {
        yaociAssistStyle: {
          btnColor: '#28B7A3',
          animatedBgColor: null,
          openBgColor: null,
          brieflyYaoCiTitleColor: null,
          brieflyYaoCiColor: null,
          assistViewBgColor: null,
        },
      },
      personalCenter: {
        personalCenterStyle: {
          unLoginImg: 'personalCenter/unLoginGreen.png',
          topBackgroundColor: '#28B7A3',
          toLoginTextColor: '#28B7A3',
        },
      },
      calendar: {calendarStyle: {jieqiColor: '#28B7A3'}},
      gaiLiangAdvice: {gaiLiangAdviceStyle: {btnBackgroundColor: '#28B7A3'}},
      similarPaipan: {
        similarPaipanStyle: {
          similarPaipanItem: {openReplyButton: '#28B7A3'},
          paipanReplyFloor: {replyContentColor: '#222'},
        },
      },
      caseBase: {
        caseBaseStyle: {chooseFeatures: {totalNumBGColor: '#28B7A3'}, chooseDrawer: {confirmButBGColor: '#28B7A3'}},
      },
      result: {coverButtonStyle: {guaxiangImg: {tintColor: '#28B7A3'}}},
    },
  ],

  // Sets '#d11817' entry by entry instead of through `accented`, so what isn't named stays blue,
  // for example `saveButtonBackgroundColor`. This is why the cover button needs all four of its
  // colours here. No other theme changes `shanCeListPageStyle`: the margin below an item grows
  // from 6 to 20, and the empty default layouts get their values.
  tomato: () => [
    icons,
    later,
    greyCentre,
    oneToOnePictures,
    pickerRow,
    tabBar('#00aaee'),
    {
      release: {releaseResultStyle: {btnBackgroundColor: '#d11817', btnBorderColor: '#d11817'}},
      checkPaiPanModal: {checkPaiPanModalStyle: {guideBackgroundColor: '#d11817', btnBackgroundColor: '#d11817'}},
      qigua: {lyQiguaStyle: {textColor: azure}},
      lyResult: {yaociAssistStyle: {brieflyYaoCiColor: '#000', brieflyYaoCiTitleColor: null}},
      personalCenter: {
        personalCenterStyle: {
          boyImg: 'personalCenter/boy2.png',
          girlImg: 'personalCenter/girl4.png',
          topBackgroundColor: '#d11817',
          praise: 'personalCenter/praise.png',
          cardImg: null,
        },
      },
      calendar: {calendarStyle: {nowDayViewColor: '#d11817'}},
      similarPaipan: {similarPaipanStyle: {paipanReplyFloor: {replyContentColor: '#222'}}},
      result: {
        coverButtonStyle: {
          guaxiangImg: {tintColor: '#d11817'},
          closeImg1: {tintColor: '#d11817'},
          text: {Color: '#d11817'},
          closeImg2: {tintColor: '#d11817'},
          guaxiangImgSource: 'coverButton/mingpan.png',
        },
      },
      shanCeListPage: {
        shanCeListPageStyle: {
          hotImg: 'shance/hot2.png',
          shanCeItem: {marginBottom: 20},
          hotText: {color: 'rgb(209,24,23)', fontSize: 16},
          body: {marginTop: 10, paddingBottom: 30, backgroundColor: '#fff'},
          innerItem: {alignItems: 'center', justifyContent: 'center'},
          itemText: {color: 'rgb(51,51,51)', fontSize: 14, marginTop: 10},
        },
      },
    },
  ],

  // Has no accent of its own: title bars and most buttons keep the default blue, `bzQiguaStyle`
  // mixes grey with '#FFB90F', and the personal centre's top is '#1B92ED'. Both `btnLayout`
  // entries have a null width; the one in `lyQiguaStyle` still takes its height of 18 from
  // `later`. Without `tabBar` and `guidePictures`, those entries stay as the default has them.
  white: () => [
    icons,
    later,
    greyCentre,
    oneToOnePictures,
    {
      qigua: {
        qiguaInputStyle: {btnLayout: {width: null, paddingBottom: null}},
        lyQiguaStyle: {textColor: azure, btnLayout: {width: null}},
      },
      bzQigua: {
        bzQiguaStyle: {
          RadioButtonColor: '#666666',
          CheckColor: '#666666',
          SunColor: '#FFB90F',
          QiGuaBut: '#FFB90F',
          backgroundColor: '#FFB90F',
        },
      },
      personalCenter: {
        personalCenterStyle: {topBackgroundColor: '#1B92ED', praise: 'personalCenter/praise.png'},
      },
    },
  ],
};
