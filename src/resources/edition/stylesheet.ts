/**
 * This edition's main colour, in both themes: as it is, the nearest one that can be read as text, and the nearest one that
 * white text can be read on. Each of the two needs a contrast of 4.5 : 1, on all grounds of the app: journeys measure it.
 */
export const mainColor = {
  light: { plain: '#DB2464', text: '#c91f5a', ground: '#DB2464' },
  dark: { plain: '#EF2B7B', text: '#f45a99', ground: '#d9155f' },
};

const drawnIn = ({ plain, text, ground }: typeof mainColor.light) => ({
  $buttonPrimary: plain,
  $hint: plain,
  $primary: plain,
  $primaryText: text,
  $buttonGround: ground,
});

/** This edition's colours, laid over the shared ones. */
export const stylesheet = {
  ...drawnIn(mainColor.light),
  $liveBackground: '#FBF3F7',
  $messagesChatBubbleUser: '#FAEAF2',
  $primaryLight: '#fde8f2',
  $welcomeCardColor1: '#FBF5ED',
  $welcomeCardColor2: '#FBF5ED',
  $welcomeCardColor3: '#FBF5ED',
};

export const darkStylesheet = {
  ...drawnIn(mainColor.dark),
  $liveBackground: '#400024',
  $messagesChatBubbleUser: '#400024',
};
