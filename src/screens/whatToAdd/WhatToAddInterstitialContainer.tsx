/*
 * Shows a picture, a title, a text and one button under a modal navigation bar. The bar's back
 * button uses the navigator, while the button runs a callback that arrives in the route params.
 */
import { ScrollView, View } from 'react-native';
import { ModalNavBar } from '@/components/buttons/ModalNavBar';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import type { ScreenProps } from '@/services/navigation/screenProps';

/**
 * Both the params and their `onPressContinue` are optional. Without them the button does nothing,
 * and the page doesn't close itself on a press, so leaving it is up to the callback.
 */
type Props = ScreenProps<'WhatToAddInterstitialModal'>;

/** Explains which profile answers help others most. The caller decides what "Continue" does. */
export function WhatToAddInterstitialContainer({ navigation, route }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.page}>
      <ModalNavBar
        showBackButton
        showRightBackButton
        showRightButton={false}
        onPressBack={navigation.goBack}
      />
      <ScrollView contentContainerStyle={styles.content}>
        <Image source={images.graphics.chatting} style={styles.image} contentFit="contain" />
        <QVText role="heading" aria-level={1} style={styles.title}>
          {strings.profile.whatToAddTitle}
        </QVText>
        <QVText style={styles.text}>{strings.profile.whatToAddText}</QVText>
        <SimpleButton
          text={strings.labels.continue}
          onPress={() => route.params?.onPressContinue?.()}
          style={styles.button}
        />
      </ScrollView>
    </View>
  );
}

/**
 * `flexGrow` lets short content be centred in the full height, yet taller content can still
 * scroll. The button's `stretch` overrides the centring, so it spans the width between the side
 * paddings. The text's limit of 340 only matters on screens wider than 388, since the paddings
 * take 48.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 24,
    paddingBottom: 48,
  },
  image: { width: '100%', height: 240 },
  title: {
    marginTop: 24,
    fontFamily: '$fontTitle',
    fontSize: 24,
    lineHeight: 30,
    textAlign: 'center',
  },
  text: { maxWidth: 340, marginTop: 12, lineHeight: 22, textAlign: 'center' },
  button: { alignSelf: 'stretch', marginTop: 32 },
});
