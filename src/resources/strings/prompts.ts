/**
 * English texts for prompts, hints, ads and the push opt-in. The wording of the opt-in steps and
 * of `adTracking.subtitle` is for phones; `browser.web.ts` replaces it in browsers, so a change
 * here may need one there too. The hints after `tapAction` start with a space, giving "Tap to view
 * your profile". `push.defaultMessageTitle` is a separate value from `appName`, so overriding one
 * leaves the other as it was.
 */
export const promptTexts = {
  pushOptIn: {
    yesEnable: 'Yes, enable',
    notNow: 'Not now',
    headerText: 'Never miss a thing',
    messageText:
      'New friends, live chats and news are just a ping or vibrate away! Allow notifications & never miss a thing.',
    chatUserHeader: 'Notify me when %1$s responds!',
    discoverHeader: 'Receive the top stories you need to know!',
    groupsHeader: 'Get notified when you’ve been mentioned!',
    modalTitle: 'Turn on push notifications in your phone settings',
    openSettings: 'Open Settings',
    settingsStep: '1. Go to Settings.',
    notificationsStep: '2. Tap Notifications.',
    toggleStep: '3. Set “Allow Notifications” to On.',
  },
  push: {
    defaultMessageTitle: 'Kindrel MS',
  },
  adTracking: {
    subtitle:
      'Allow advertisers to have access to the IDFA (identifier for advertisers), which is a random device identifier assigned by Apple to a user’s device. Advertisers must ask for user consent to access the IDFA',
  },
  whatsNew: {
    podcasts: 'Listen to podcasts created exclusively for MS Pallo. Learn and get inspired!',
    letsGo: 'Let’s go',
    title: 'What’s new',
  },
  hints: {
    tapAction: 'Tap',
    matchToggleHintsText: ' to turn matching on/off',
    viewYourProfile: ' to view your profile',
  },
  ads: {
    advertisement: 'ADVERTISEMENT',
    adRevenue: 'Ad revenue',
    keepsFree: 'keeps our community free for you.',
  },
  devMode: {
    showDeepLinkToMessage: 'Deeplink to message',
  },
};
