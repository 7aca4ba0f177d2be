/*
 * Keeps two separate things for the forums: the colour of the chosen theme, in a module variable
 * behind a getter and a setter, and a table of styles for each page set. `getSkin` takes a
 * template and a skin name from the forum's current record and looks the pair up in `skin`. The
 * page sets share one base style, which community and zyCircle spread first and then override.
 */
import {slot} from '../shell/slot.ts';
import {layout, picture} from './entries.ts';
import {colours, type} from './look.ts';

let themeColor = '';

/** The colour of the chosen theme, empty before one is chosen; the forums' home pages prefer it to their own. */
export const getCurrentThemeColor = () => themeColor;
/**
 * `void` drops the assigned string, so callers get nothing back. Nobody is told of the change; a
 * reader sees it at its next call of the getter.
 */
export const setCurrentThemeColor = (colour: string) => void (themeColor = colour);

/**
 * Built once as the module loads: `jing` copies the accent of that moment, and a later `setAccent`
 * doesn't reach it.
 */
const homePageStyle = {
  homePageColor: '#28B7A3',
  imageColor: '#ffffff',
  topLeftImageStyle: layout({flex: 1.5, marginLeft: 15}),
  topRightImageStyle: layout({flex: 1.5, marginRight: 15, alignItems: 'flex-end'}),
  loadViewColor: '#ffffff',
  anewColor: '#00AAEE',
  updateViewColor: '#DDDDDD',
  forumListColor: '#ffffff',
  bottomStyle: layout({borderBottomWidth: 2, borderBottomColor: '#ff9800'}),
  recentColor: '#fff',
  topicBigView: '#F3F2F0',
  userNameColor: colours.soft,
  topicSubjectColor: colours.ink,
  topicText: colours.faint,
  jing: colours.accent,
  textStyle: layout({color: colours.soft, fontSize: type.side}),
  attentionBtn: layout({height: 20, borderRadius: 2, backgroundColor: '#ffffff'}),
  attentionTextColor: '#19a084',
  topicPage: {modalBGColor: colours.ground},
  subjectColor: colours.ink,
  themeColor: '#28B7A3',
  backImg: picture('public/img/homeSet/back.png'),
  updateTextColor: colours.soft,
};

const sameLifeHomeStyle = {openSameLifeText: '#28B7A3', sameLifeList: {refreshText: '#28B7A3'}};

const deliverStyle = {
  releaseArticlePage: {
    addPaiPanImg: picture('public/img/pictureTextEditor/add_picture.png'),
    tuoGaInfo: picture('bus/cms/zycircle/image/deliver/tuoGaInfo.png'),
  },
  myPaiPanList: {saveView_backgroundColor: '#00AAEE'},
};

/**
 * The looks of the forums' page sets, whatever the theme.
 * No page reads them: the forum goes by `look.ts`.
 */
export const skin = {
  sameLife: {default: {homePageStyle, sameLifeHomeStyle}},
  community: {default: {homePageStyle: {...homePageStyle, homePageColor: '#1B92ED'}}},
  zyCircle: {
    default: {
      homePageStyle: {
        ...homePageStyle,
        homePageColor: '#FFFFFF',
        imageColor: '#000000',
        updateViewColor: 'skyblue',
        topLeftImageStyle: layout({...homePageStyle.topLeftImageStyle, height: 45}),
      },
      sameLifeHomeStyle,
      deliverStyle,
    },
  },
};

/**
 * Only the home page style is there in each set; community has neither of the others, so check
 * before reading them.
 */
type ForumSkin = {
  homePageStyle: typeof homePageStyle;
  sameLifeHomeStyle?: typeof sameLifeHomeStyle;
  deliverStyle?: typeof deliverStyle;
};
type ForumRecord = {template?: string | null; skin?: string | null};

const forum = slot({current: (): ForumRecord => ({})});
/** The forum store says which page set is in use. */
export const provideForum = forum.fill;

export function getSkin(): ForumSkin {
  const {template, skin: name} = forum.use.current();
  // The wider type lets any string be looked up and admits that a template may be unknown.
  const skins: Record<string, Record<string, ForumSkin> | undefined> = skin;
  // Template 'community' with skin 'default' finds its own set; 'community' with 'red', or an
  // empty or null name, ends at sameLife's default.
  return (template && name && skins[template]?.[name]) || skin.sameLife.default;
}
