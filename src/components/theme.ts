import { Platform, StyleSheet, type TextStyle } from 'react-native';

export const Colors = {
  PRIMARY_COLOR: '#11448d',
  PRIMARY_COLOR_LIGHT: '#11448d70',
  PRIMARY_COLOR_DARK: '#11448d',
  ERROR: '#BC2500',
  APP_BACKGROUND_DARK: '#252113',
  APP_BACKGROUND_LIGHT: '#F4F3F1',
  WHITE: '#ffffff',
  BLACK: '#000000',
  FILLED_TEXTINPUT: '#1C1C1C1A',
  EMPTY_TEXTINPUT: '#1C1C1C3D',
  GREY_1: '#ECECEC',
  GREY_2: '#898987',
  GREY_3: '#363636',
  GREY_4: '#1C1C1C',
  /** Dims what is below a dialog or spinner. */
  BACKDROP: '#00000050',
  ACCENT: '#F7CA19',
  ACCENT_DARK: '#EBAA08',
  FOOTER: '#27303A',
  /** The background of feeds, search fields and disabled buttons. */
  GROUND: '#E3E3E3',
  /** Behind the messages of a conversation. */
  CHAT_GROUND: '#E4EAF2',
  /** Behind the cards of vouchers and stamps. */
  LIST_GROUND: '#F6F6F6',
} as const;

/** On iOS a family has several weights, elsewhere each weight is a family. Browsers first show a fallback. */
const font = (family: string, iosFamily: string, weight?: TextStyle['fontWeight']): TextStyle =>
  Platform.select<TextStyle>({
    ios: { fontFamily: iosFamily, ...(weight && { fontWeight: weight }) },
    web: { fontFamily: `${family}, sans-serif` },
    default: { fontFamily: family },
  });

const fonts = {
  heeboRegular: font('Heebo-Regular', 'Heebo'),
  heeboLight: font('Heebo-Light', 'Heebo', '300'),
  heeboMedium: font('Heebo-Medium', 'Heebo', '600'),
  heeboBold: font('Heebo-Bold', 'Heebo', '700'),
  dimboRegular: font('Dimbo Regular', 'Dimbo'),
  robotoBold: font('Roboto-Bold', 'Roboto', '700'),
  robotoMedium: font('Roboto-Medium', 'Roboto', '500'),
  robotoThin: font('Roboto-Thin', 'Roboto', '300'),
  robotoLight: font('Roboto-Light', 'Roboto', '500'),
};

const styles = StyleSheet.create({
  header: { backgroundColor: Colors.PRIMARY_COLOR, elevation: 0, borderBottomWidth: 0 },
  headerIcon: { width: 22, height: 22 },
  headerTitle: { ...fonts.dimboRegular, color: Colors.WHITE, fontSize: 25, textAlign: 'center' },
  headerLogo: { width: 120, height: 120 },
  headerDimboWhite: { ...fonts.dimboRegular, color: Colors.WHITE, fontSize: 26 },
  headerDimboBlack: { ...fonts.dimboRegular, color: Colors.BLACK, fontSize: 26 },
  searchBar: { elevation: 0, borderBottomWidth: 0 },
  searchBarItem: { paddingHorizontal: 10, borderRadius: 10, backgroundColor: Colors.WHITE },
  searchBarInput: { ...fonts.heeboRegular, fontSize: 14 },
  tabContainer: { backgroundColor: Colors.PRIMARY_COLOR },
  activeTabContainer: { backgroundColor: Colors.PRIMARY_COLOR },
  activeTabText: { ...fonts.heeboMedium, color: Colors.BLACK },
  tabText: { ...fonts.heeboLight, color: Colors.BLACK },
  iosShadow: { boxShadow: '0px 2px 3.84px #00000040' },
  iosShadow2: { boxShadow: '0px 2px 1.2px #00000033' },
  /** An overlay that keeps touches off the content below. A double click on it must not select text either. */
  shield: { ...StyleSheet.absoluteFill, userSelect: 'none' },
  /** For press and hold: otherwise browsers scroll or select text, which ends the press. */
  toHold: { touchAction: 'none', userSelect: 'none', WebkitTouchCallout: 'none' } as object,
  textInputStyle: {
    width: '100%',
    height: 44,
    paddingHorizontal: 12,
    borderWidth: 1.5,
    borderRadius: 10,
    borderColor: Colors.GREY_2,
    backgroundColor: Colors.WHITE,
    // With a smaller font, browsers on phones zoom in when the field gets the focus.
    fontSize: 16,
  },
});

export const CommonStyles = { ...fonts, ...styles };
