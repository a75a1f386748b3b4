/*
 * Draws the content of an ad as one pressable box. An image fills the box, and the texts then
 * serve only as its label for screen readers. Without an image, an icon stands above the title and
 * text, or beside them in a row. A press opens the ad's link if it is a web address.
 */
import { Image } from '@/platform/Image';
import { Linking, Pressable, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import type { Creative } from './requestAd';

type Props = {
  creative: Creative;
  /** Layout for banners, which are wider than high. */
  inRow?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** Content of an ad. Without an image, it's styled like the page around it. */
export function CreativeView({ creative, inRow = false, style }: Props) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  const { image, title, text, link = '' } = creative;
  // Accepts http and https in any letter case. With another scheme or no link, the box is disabled
  // and has no link role, so a press never reaches `open`.
  const isLink = /^https?:/i.test(link);
  // The promise rejects if the link can't be opened. Catching that leaves a warning instead of an
  // unhandled rejection.
  const open = () =>
    Linking.openURL(link).catch((failure: unknown) => console.warn('Ad link', failure));
  return (
    <Pressable
      role={isLink ? 'link' : undefined}
      // Without an image, the texts are visible and don't need a label.
      aria-label={image ? [title, text].filter(Boolean).join('. ') : undefined}
      disabled={!isLink}
      onPress={open}
      style={[styles.box, inRow && !image && styles.row, style]}
    >
      {image ? (
        <Image source={image} contentFit="cover" style={styles.image} />
      ) : (
        <>
          <Image
            source={fallbackIcon}
            tintColor={$primary}
            style={inRow ? styles.smallIcon : styles.icon}
          />
          <View style={inRow && styles.texts}>
            {title && (
              <Text
                maxFontSizeMultiplier={1.2}
                numberOfLines={inRow ? 1 : 2}
                style={[styles.title, inRow && styles.smallTitle]}
              >
                {title}
              </Text>
            )}
            {text && (
              <Text
                maxFontSizeMultiplier={1.2}
                numberOfLines={inRow ? 1 : 4}
                style={[styles.text, inRow && styles.smallText]}
              >
                {text}
              </Text>
            )}
          </View>
        </>
      )}
    </Pressable>
  );
}

const fallbackIcon: number = require('../../../assets/icons/flower-lotus-duotone.svg');

/**
 * The small variants follow the base styles in their lists, so they override only what differs: a
 * banner's title keeps its font and colour but shrinks from 18 to 14. Title and text get one line
 * each there, 18 + 16 = 34 high, or about 41 at the largest font scale of 1.2, which fits a
 * banner's height of 50.
 */
const useStyles = createStyles({
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    overflow: 'hidden',
    borderRadius: 8,
    backgroundColor: '$grayLightBackground',
  },
  row: { flexDirection: 'row', paddingHorizontal: 12 },
  image: { width: '100%', height: '100%' },
  icon: { width: 56, height: 56 },
  smallIcon: { width: 28, height: 28 },
  texts: { flex: 1 },
  title: {
    fontFamily: '$fontPrimaryMedium',
    fontSize: 18,
    lineHeight: 24,
    textAlign: 'center',
    color: '$defaultText',
  },
  text: {
    marginTop: 4,
    paddingHorizontal: 24,
    fontFamily: '$fontPrimary',
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: '$defaultText',
  },
  smallTitle: { fontSize: 14, lineHeight: 18, textAlign: 'left' },
  smallText: {
    marginTop: 0,
    paddingHorizontal: 0,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'left',
  },
});
