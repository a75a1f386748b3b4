/*
 * Shows the sheet held in `currentSheet` as a modal: the banner, which can only be left by
 * answering, or the preferences, which also state the present choice and can be closed without a
 * new one. The component keeps no state of its own. Either answer clears the sheet and goes to
 * `consent.save`, which stores it, queues a record and tells the listeners if consent was given or
 * withdrawn.
 */
import { Image } from '@/platform/Image';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { Modal } from '@/platform/Modal';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useObservable } from '@/platform/observable';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { consent } from '.';
import { currentSheet, showSheet } from './sheet';

/**
 * `allowed` and `notAllowed` appear only in the preferences. A member who has never answered has
 * the status -1, which `showPreferences` turns into `isGiven: false`, so they read `notAllowed`.
 */
const texts = {
  title: 'Your data, your choice',
  question:
    'May we and our partners use data about you to show you ads that suit you and to measure our audience?',
  refusal:
    'If you say no, neither of these uses anything about you. Either way, services that help us run, improve and advertise the app learn how you use it and what your profile says.',
  explanation:
    'The community works just the same. You can change your answer at any time under Privacy Settings.',
  allowed: 'At the moment you allow this.',
  notAllowed: 'At the moment you don’t allow this.',
  allow: 'Allow',
  reject: 'Don’t allow',
  close: 'Close',
};

/** Renders the consent banner or preferences over any page. */
export function ConsentHost() {
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  const { $grayIcon } = useStyleVariables();
  const sheet = useObservable(currentSheet);
  // Has to stay below the hooks, because React needs the same hooks in the same order on every
  // render, with or without a sheet.
  if (!sheet) return null;

  // Stores no answer, so closing the preferences leaves the earlier choice as it was.
  const close = () => showSheet(null);
  const isBanner = sheet.kind === 'banner';
  // Closes the sheet without waiting for the storage. If storing fails, `save` rejects before it
  // queues the record or calls the listeners, so the earlier status still holds and only a warning
  // is logged.
  const saveChoice = (isGiven: boolean) => {
    close();
    const bannerInteraction = isGiven ? 'bannerAllow' : 'bannerReject';
    const preferencesInteraction = isGiven ? 'preferenceCenterAllow' : 'preferenceCenterRejectAll';
    // The interaction tells where the answer was given: allowing is `bannerAllow` on the banner,
    // but `preferenceCenterAllow` in the preferences.
    consent
      .save(isGiven, isBanner ? bannerInteraction : preferencesInteraction)
      .catch((failure: unknown) => console.warn('The answer was not kept', failure));
  };
  // Both buttons look the same, so that neither choice is suggested.
  const renderButton = (text: string, isGiven: boolean) => (
    <Pressable
      role="button"
      onPress={() => saveChoice(isGiven)}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Text style={styles.buttonText}>{text}</Text>
    </Pressable>
  );
  // The sheet's ID as the key makes React mount a fresh modal when a sheet with another ID takes
  // over. The bottom inset is added to the padding, so an inset of 34 gives 58 and keeps the
  // buttons clear of the system's navigation area.
  return (
    <Modal
      key={sheet.id}
      label={texts.title}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      visible
      animationType="fade"
      onRequestClose={isBanner ? undefined : close}
    >
      <View style={styles.backdrop}>
        <View style={styles.sheet}>
          <ScrollView contentContainerStyle={[styles.content, { paddingBottom: 24 + bottom }]}>
            <View style={styles.header}>
              <Text role="heading" style={styles.title}>
                {texts.title}
              </Text>
              {!isBanner && (
                <Pressable
                  role="button"
                  aria-label={texts.close}
                  onPress={close}
                  style={({ pressed }) => [styles.close, pressed && styles.pressed]}
                >
                  <Image source={closeIcon} tintColor={$grayIcon} style={styles.cross} />
                </Pressable>
              )}
            </View>
            <Text style={styles.text}>{texts.question}</Text>
            <Text style={styles.text}>{texts.refusal}</Text>
            <Text style={styles.text}>{texts.explanation}</Text>
            {sheet.kind === 'preferences' && (
              <Text style={styles.state}>{sheet.isGiven ? texts.allowed : texts.notAllowed}</Text>
            )}
            <View style={styles.buttons}>
              {renderButton(texts.reject, false)}
              {renderButton(texts.allow, true)}
            </View>
          </ScrollView>
        </View>
      </View>
    </Modal>
  );
}

const closeIcon: number = require('../../../assets/icons/x.svg');

/**
 * The buttons sit side by side while the row has room for 140 + 8 + 140 = 288, and otherwise wrap
 * and fill a row each. The close button's margin of -12 makes up for the space beside its icon,
 * (44 - 20) / 2, so that the cross lines up with the text's right edge.
 */
const useStyles = createStyles({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    backgroundColor: 'rgba(20, 16, 17, 0.55)',
  },
  sheet: {
    width: '100%',
    maxWidth: phoneColumnWidth,
    maxHeight: '90%',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: '$modalContent',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
  },
  content: { padding: 24, gap: 12 },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  title: {
    flex: 1,
    fontFamily: '$fontPrimaryMedium',
    fontSize: 18,
    lineHeight: 24,
    color: '$defaultText',
  },
  close: {
    width: 44,
    height: 44,
    marginRight: -12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  cross: { width: 20, height: 20 },
  text: { fontFamily: '$fontPrimary', fontSize: 16, lineHeight: 22, color: '$defaultText' },
  state: { fontFamily: '$fontPrimaryMedium', fontSize: 16, lineHeight: 22, color: '$defaultText' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 12 },
  button: {
    flexGrow: 1,
    flexBasis: 140,
    minHeight: 48,
    paddingVertical: 12,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: '$primary',
    borderRadius: 6,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  buttonText: {
    fontFamily: '$fontTitle',
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
    color: '$primary',
  },
});
