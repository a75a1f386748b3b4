/** This edition's colours, laid over the shared ones. */
export const stylesheet = {
  $buttonPrimary: '#DB2464',
  $hint: '#DB2464',
  $liveBackground: '#FBF3F7',
  $messagesChatBubbleUser: '#FAEAF2',
  $primary: '#DB2464',
  $primaryLight: '#fde8f2',
  $welcomeCardColor1: '#FBF5ED',
  $welcomeCardColor2: '#FBF5ED',
  $welcomeCardColor3: '#FBF5ED',
};

export const darkStylesheet = {
  $liveBackground: '#400024',
  $messagesChatBubbleUser: '#400024',
  $primary: '#EF2B7B',
  $buttonPrimary: '#EF2B7B',
  $hint: '#EF2B7B',
};
