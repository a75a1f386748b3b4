/**
 * This edition's main colour for both themes: the original, the closest one that is readable as text, and the closest one that
 * is readable as a background of white text. The last two need a contrast of 4.5:1 on all backgrounds of the app, which the
 * journeys check.
 */
export const mainColor = {
  light: { plain: '#DB2464', text: '#c91f5a', background: '#DB2464' },
  dark: { plain: '#EF2B7B', text: '#f45a99', background: '#d9155f' },
};

const toVariables = ({ plain, text, background }: typeof mainColor.light) => ({
  $buttonPrimary: plain,
  $hint: plain,
  $primary: plain,
  $primaryText: text,
  $buttonBackground: background,
});

/** This edition's overrides of the shared style variables. */
export const stylesheet = {
  ...toVariables(mainColor.light),
  $liveBackground: '#FBF3F7',
  $messagesChatBubbleUser: '#FAEAF2',
  $primaryLight: '#fde8f2',
  $welcomeCardColor1: '#FBF5ED',
  $welcomeCardColor2: '#FBF5ED',
  $welcomeCardColor3: '#FBF5ED',
};

export const darkStylesheet = {
  ...toVariables(mainColor.dark),
  $liveBackground: '#400024',
  $messagesChatBubbleUser: '#400024',
};
