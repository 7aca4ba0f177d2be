/*
 * Gives, for each theme, the layers of changes that turn the public groups into its look. Each
 * entry is a function that returns its layers in order, in the form that `themed` takes, to be
 * merged field by field. A null field is taken out after the merge, so a later layer can still
 * fill it; a null group is gone from the theme, whatever the other layers say. `amounts`,
 * `updateDialogs` and `newsHeads` return only fields of one group and must be put under its name.
 */
import type {Changes, Layout} from '../entries.ts';
import type {Resolved} from '../table.ts';
import type {ThemeName} from '../names.ts';
import type {publicGroups} from './groups.ts';

type Groups = Resolved<typeof publicGroups>;
/** The groups that some theme does without. Their readers ask `getStyle` for them. */
export type PartlyHeld =
  | 'tabControlStyle'
  | 'shareModalStyle'
  | 'phoneBindWindowStyle'
  | 'invitationStyle'
  | 'weChatNoticeTips'
  | 'personalDataPageStyle';
/**
 * Null has a meaning of its own for a group: `themed` leaves the name out of the theme's table. An
 * absent group instead keeps its usual values, because `merged` copies its base when nothing is
 * laid over it.
 */
type PublicChanges = Omit<Changes<Groups>, PartlyHeld> & {[Key in PartlyHeld]?: Changes<Groups[Key]> | null};

const azure = '#00AAEE';
const grey = '#b2b2b2';

/** The common changes of all six colour themes against the default. */
const coloured = (name: Exclude<ThemeName, 'default'>): PublicChanges => ({
  exButtonStyle: {
    rightBorderViewStyle: null,
    rightBorderImgStyle: null,
    rightBorderSource: null,
    leftSource: `public/skins/${name}/exButton/img/del.png`,
    rightSource: `public/skins/${name}/exButton/img/del.png`,
  },
  newsStyle: {newsCenter: {noMessageText: '#909090'}, message: {backgroundColor: '#FFFFFF'}},
});

/**
 * The style is spread last, so it can replace the centring and the colour too. It takes the place
 * of the default argument as a whole: a caller that passes only a height gets no rounded corners,
 * so the longer layouts in `cool` repeat their `borderRadius`.
 */
const codeButton = (backgroundColor: string, style: Layout = {borderRadius: 10}): Layout => ({
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor,
  ...style,
});

/**
 * `cool` calls this and `codeButton` while the module loads, so both must stay above it. There the
 * one group is spread from the result, since a second `loginPageStyle` in the same literal would
 * replace the first instead of merging with it.
 */
const loginButtons = (accent: string): PublicChanges => ({
  loginPageStyle: {
    buttonColor: accent,
    btnLayout: codeButton(accent, {borderRadius: 5}),
    codeBtnLayout: codeButton(accent),
    codeBtnLayout2: codeButton(grey),
    codeBtnLayout3: codeButton('#F7F7F7'),
  },
});

/** Red, orange and green put their accent wherever the default has one. */
const accented = (accent: string): PublicChanges => ({
  ...loginButtons(accent),
  payPageStyle: {
    selectBorderColor: accent,
    selectBackgroundColor: accent,
    radioBtnColor: accent,
    btnBackgroundColor: accent,
    backgroundColorzfb1: accent,
    backgroundColorwx2: accent,
  },
  payPageStyle2: amounts(accent),
  aboutUsStyle: {headerTintColor: accent},
  aboutProductStyle: {headerTintColor: accent},
  aboutResponsibilityStyle: {headerTintColor: accent},
  soundControl: {headerTintColor: accent, onTintColor: accent},
  homeSetStyle: {headerTintColor: accent, buttonImgTintColor: accent},
  feedbackPageStyle: {successTitleColor: accent},
  downloadStyle: {choicePageStyle: {bottomColor: accent}, ...updateDialogs(accent)},
  newsStyle: {...newsHeads(accent), systemNews: {noSystemNews: accent}},
  publicTitleStyle: {backgroundColor: accent},
  applyMoneyStyle: {btnBackgroundColor: accent, imgColor: accent},
  loginShowStyle: {titleBColor: accent, butColor: accent},
  pictureWindowStyle: {titleBackgroundColor: accent, buttonColor: accent},
  checkPhoneStyle: {guideBackgroundColor: accent, btnBackgroundColor: accent},
  recommendApkStyle: {
    imgColor: accent,
    apkItem: {
      downloadBtn: accent,
      openBtn: accent,
      installBtn: accent,
      continueBtn: accent,
      stopBtn: accent,
      progressColor: accent,
    },
  },
  unionMenuStyle: {scrollIngMenu: {selectColor: accent}, secondMenu: {btnSelectedColor: accent}},
  personalDataPageStyle: {headBackgroundColor: accent},
});

/**
 * Can stand below its caller `accented`, because that runs only when a theme's layers are asked
 * for. Where these fields are spread, fields written after them win, as blue's
 * `btnBackgroundColor` does with '#2F86FF' over the azure from here.
 */
const amounts = (accent: string) => ({
  btnBackgroundColor: accent,
  moneyFont1: accent,
  checkBox: accent,
  sktImg: accent,
  sktFont2: accent,
});
const updateDialogs = (accent: string) => ({
  downloadPageStyle: {bottomColor: accent, titleBackgroundColor: accent},
  loadProgressPageStyle: {
    bottomColor: accent,
    titleBackgroundColor: accent,
    progressColor: accent,
    downloadTextColor: accent,
  },
});
const newsHeads = (accent: string) => ({
  newsCenter: {headBackgroundColor: accent},
  headBack: {headBackgroundColor: accent},
});

/** Red and orange go further than green, and lack what was made after them. */
const warm = (accent: string): PublicChanges => ({
  navigatorStyle: {
    activeTintColor: accent,
    inactiveTintColor: '#808080',
    headerTintColor: accent,
    headerBackGroundColor: accent,
  },
  radioButtonStyle: {buttonColor: accent},
  payPageStyle: {buttonColor: accent},
  payPageStyle2: {radioBtnColor: '#bbbbbb'},
  feedbackPageStyle: {navigatorBackgroundColor: accent, feedbackPopupStyle: {popupPraiseBtnBgColor: accent}},
  checkPhoneStyle: {topColor: accent},
  personalDataPageStyle: {changeTextColor: accent, codeButtonBackgroundColor: accent},
  tabControlStyle: null,
  shareModalStyle: null,
  phoneBindWindowStyle: null,
});

/** The look that blue, tomato and white share. */
const cool: PublicChanges = {
  loginPageStyle: {
    ...loginButtons(azure).loginPageStyle,
    codeBtnLayout4: codeButton(azure, {height: 20, borderRadius: 10}),
    codeBtnLayout5: codeButton(grey, {flexDirection: 'row', height: 25, borderRadius: 6}),
    codeBtnLayout6: codeButton(azure, {height: 20, borderRadius: 10, paddingHorizontal: 6}),
    codeBtnLayout7: codeButton(grey, {flexDirection: 'row', height: 25, borderRadius: 7, paddingHorizontal: 25}),
  },
  aboutUsStyle: {headerTintColor: azure},
  aboutProductStyle: {headerTintColor: azure},
  aboutResponsibilityStyle: {headerTintColor: azure},
  soundControl: {headerTintColor: azure, onTintColor: azure},
  checkPhoneStyle: {codeView: {marginBottom: null}},
};

/** The message pages of every theme but red and orange. */
const quietNews: PublicChanges = {
  newsStyle: {
    newsCenter: {bodyBackgroundColor: '#EBEBEB'},
    message: {onPressBackgroundColor: '#FFFFFF', borderColor: '#EBEBEB'},
  },
};

/** The invitation pages look the same in red, orange and blue. */
const invitation: PublicChanges = {
  invitationStyle: {
    invitationInfoBg: null,
    savePhoneBtnTextColor: null,
    myMoneyPackageTextColor: '#ed7850',
    invitationFriendTextColor: '#ffffff',
    qrCodeTitleTextColor: '#ffb685',
    qrCodeScanTextColor: '#138bdc',
    invitationFriendTitleColor: '#148bdc',
    btnTextColor: '#FFFFFF',
    defaultFriendTextColor: '#444444',
    ybAmountTextColor: '#ff6b38',
    invitationBtnColor: '',
  },
};

/**
 * Green, tomato and white have neither group in their tables. `getStyle` then goes on to the
 * default's table, so pages that ask through it get the default's values, while `getSkin` answers
 * undefined.
 */
const noCampaigns: PublicChanges = {invitationStyle: null, weChatNoticeTips: null};

/**
 * The header's background is the second argument and the inactive tint the third; swapping the two
 * still compiles. Green, tomato and white get '#A6A6A6' for inactive tabs, blue passes '#666666',
 * and red and orange take their navigator colours from `warm`.
 */
const bars = (activeTintColor: string, headerBackGroundColor: string, inactiveTintColor = '#A6A6A6') => ({
  navigatorStyle: {activeTintColor, inactiveTintColor, headerTintColor: '#FFFFFF', headerBackGroundColor},
});

/** The changes of each theme to the default's groups; a later layer has the last word. */
export const publicThemes: Record<ThemeName, () => PublicChanges[]> = {
  // For this group `getStyle` passes over the default and reaches blue, its last resort. Blue
  // drops no group at all, and has to stay that way for the search to end with a find.
  default: () => [{personalDataPageStyle: null}],

  // `accented` and `warm` both touch `feedbackPageStyle`, and the merge keeps both parts:
  // `successTitleColor` from the first, `navigatorBackgroundColor` and the popup's button from the
  // second.
  red: () => [
    coloured('red'),
    accented('#f64a2f'),
    warm('#f64a2f'),
    invitation,
    {
      publicState: {indicatorColor: 'red'},
      exButtonStyle: {textViewStyle: {backgroundColor: '#f64a2f'}},
      newsStyle: {newsControl: {backgroundColor: '#ffffff'}},
    },
  ],

  // The last layer changes single fields: `accented` sets both colours of `loginShowStyle` to
  // '#FFB90F', then `titleBColor` becomes '#FFD100' and `butColor` stays. The null `lineHeight`
  // removes that field from `textStyle` and leaves the rest.
  orange: () => [
    coloured('orange'),
    accented('#FFB90F'),
    warm('#FFB90F'),
    invitation,
    {
      publicState: {indicatorColor: '#FFB90F'},
      exButtonStyle: {textViewStyle: {justifyContent: 'center'}, textStyle: {lineHeight: null}},
      loginPageStyle: {pageButtonColor: '#FFB90F'},
      soundControl: {trackColor: {true: '#FFB90F', false: '#bbbbbb'}, thumbColor: '#ffffff'},
      dropDownListStyle: {defaultImage: 'public/img/share/more3.png'},
      loginShowStyle: {titleBColor: '#FFD100'},
      weChatNoticeTips: {
        textColor: '#666666',
        tintColor: '#666666',
        btnBorderColor: '#FF920F',
        btnBackgroundColor: 'transparent',
        btnTextColor: '#FF920F',
      },
    },
  ],

  // Three layers build `newsStyle.newsCenter`: `coloured` brings `noMessageText`, `quietNews` the
  // body's background and the last one the head's '#2F86FF'. In `payPageStyle2` the spread has to
  // come first, or the azure button background would win.
  blue: () => [
    coloured('blue'),
    cool,
    quietNews,
    invitation,
    bars('#2f86ff', azure, '#666666'),
    {
      payPageStyle2: {
        ...amounts(azure),
        selectBorderColor: azure,
        radioBtnColor: '#ffffff',
        btnBackgroundColor: '#2F86FF',
        promptHelpText: azure,
      },
      homeSetStyle: {headerTintColor: '#2F86FF'},
      dropDownListStyle: {triangle: {backgroundColor: '#FFFFFF'}, defaultImage: 'public/img/share/more3.png'},
      downloadStyle: updateDialogs('#2F86FF'),
      newsStyle: {
        newsCenter: {headBackgroundColor: '#2F86FF'},
        headBack: {headBackgroundColor: '#FFFFFF', headColor: '#000000'},
      },
      publicTitleStyle: {backgroundColor: '#2F86FF', imgColor: '#333333', textColor: '#333333'},
      loginShowStyle: {titleBColor: '#2F86FF', butColor: azure},
      unionMenuStyle: {secondMenu: {btnSelectedColor: '#2F86FF'}},
    },
  ],

  green: () => [
    coloured('green'),
    accented('#28B7A3'),
    quietNews,
    noCampaigns,
    bars('#28B7A3', '#28B7A3'),
    {
      payPageStyle2: {radioBtnColor: '#28B7A3'},
      phoneBindWindowStyle: {titleBackgroundColor: '#28B7A3', buttonColor: '#28B7A3'},
    },
  ],

  // Azure from `cool` remains on the login buttons, the about pages and the sound control, and
  // `bars` puts it behind the header; '#d11817' goes on the active tab and the groups below.
  tomato: () => [
    coloured('tomato'),
    cool,
    quietNews,
    noCampaigns,
    bars('#d11817', azure),
    {
      payPageStyle2: {...amounts('#d11817'), radioBtnColor: '#d11817'},
      homeSetStyle: {headerTintColor: '#d11817', buttonImgTintColor: '#d11817'},
      feedbackPageStyle: {navigatorBackgroundColor: '#d11817', successTitleColor: '#d11817'},
      newsStyle: newsHeads('#d11817'),
      loginShowStyle: {titleBColor: '#d11817', butColor: '#d11817'},
      pictureWindowStyle: {titleBackgroundColor: '#d11817', buttonColor: '#d11817'},
      personalDataPageStyle: {headBackgroundColor: '#d11817'},
    },
  ],

  white: () => [
    coloured('white'),
    cool,
    quietNews,
    noCampaigns,
    bars('#1B92ED', azure),
    {
      payPageStyle2: {...amounts(azure), promptHelpText: azure},
      homeSetStyle: {headerTintColor: azure},
      loginShowStyle: {titleBColor: azure, butColor: azure},
    },
  ],
};
