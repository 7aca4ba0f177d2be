/** The colours that the running theme gives to controls and pages. */
const blue = {
  currentTheme: {
    themeColor: '#2F86FF',
    gradientColor: ['#2F86FF', '#128adc'],
    themeOpacityColor: 'rgba(47,134,255,0.6)',
  },
  navigatorStyle: {
    activeTintColor: '#2f86ff',
    inactiveTintColor: '#666666',
    backgroundColor: '#FFFFFF',
    iconStyle: {},
    labelStyle: {fontSize: 11},
    headerTintColor: '#FFFFFF',
    headerBackGroundColor: '#00AAEE',
  },
  publicTitleStyle: {
    backgroundColor: '#2F86FF',
    backImg: 'public/img/goBack.png',
    imgColor: '#333333',
    textColor: '#333333',
  },
  publicState: {backgroundColor: '#000000', backgroundOpacity: 0.3, indicatorColor: 'gray'},
  exButtonStyle: {textViewStyle: {backgroundColor: '#1A94E6'}, textStyle: {color: '#FFFFFF'}, textValue: '提交'},
  errorPageStyle: {buttonColor: '#2F86FF'},
};

export type SkinName = 'default' | 'red' | 'orange' | 'blue' | 'green' | 'tomato' | 'white';
export type Skin = typeof blue;

/**
 * Undefined until setSkin is first called.
 */
let name: string | undefined;

/**
 * Each call gives a new object that inherits from blue. Setting a top-level section on it stays
 * with that object, but a write inside a section reaches blue and so everyone. Sections added
 * later show through in objects handed out before, unless they set their own.
 */
export const getSkin = (): Skin => Object.create(blue);
export const getSkinName = () => name;
export const getThemeColor = () => blue.currentTheme.themeColor;
export const setSkin = (selection: {name: SkinName; theme?: Record<string, unknown>}) => void (name = selection.name);
/**
 * Takes over only the blue entry, and section by section: a given currentTheme replaces the whole
 * old one, so it must bring all its colours.
 */
export const addSkins = (skins: Partial<Record<SkinName, object>>) => void Object.assign(blue, skins.blue);
