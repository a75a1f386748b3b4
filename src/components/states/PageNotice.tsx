import { Image, type ImageProps } from '@/platform/Image';
import { View } from 'react-native';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { QVText } from '@/components/QVText';
import { useIsAlertOpen } from '@/platform/dialogs/QVAlerts';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { useAgainWhenConnected } from '@/services/network/useAgainWhenConnected';

interface Props {
  picture: ImageProps['source'];
  title?: string;
  text: string;
  /** The one thing to do. */
  action?: string;
  onPress?: () => void;
}

/** Stands where the content would be: a drawing, a sentence, one thing to do. */
function PageNotice({ picture, title, text, action, onPress }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.notice}>
      <Image source={picture} contentFit="contain" accessible={false} style={styles.picture} />
      {title ? (
        <QVText role="heading" style={styles.title}>
          {title}
        </QVText>
      ) : null}
      <QVText style={styles.text}>{text}</QVText>
      {action ? <SimpleButton text={action} onPress={onPress} style={styles.button} /> : null}
    </View>
  );
}

type EmptyProps = Omit<Props, 'picture'> & { picture?: ImageProps['source'] };

/** There is nothing to show. */
export const EmptyPage = ({ picture = images.graphics.chatting, ...props }: EmptyProps) => (
  <PageNotice picture={picture} {...props} />
);

/**
 * It could not be loaded, and is tried again by itself as soon as the connection is back. While an alert says so, the page
 * waits with its words.
 */
export function FailedPage({
  title = strings.errors.bummerPageIsntLoading,
  onRetry,
}: {
  title?: string;
  onRetry: () => void;
}) {
  useAgainWhenConnected(true, onRetry);
  if (useIsAlertOpen()) return null;
  return (
    <PageNotice
      picture={images.graphics.noConnection}
      title={title}
      text={strings.errors.itsBeingShyTryAgain}
      action={strings.errors.tryAgain}
      onPress={onRetry}
    />
  );
}

/** What a link, a push or an old list led to has been deleted meanwhile: trying again would change nothing. */
export const GonePage = ({ text, onGoBack }: { text: string; onGoBack?: () => void }) => (
  <PageNotice
    picture={images.graphics.noConnection}
    text={text}
    action={onGoBack && strings.labels.goBack}
    onPress={onGoBack}
  />
);

const useStyles = createStyles({
  notice: { alignItems: 'center', paddingHorizontal: 32, paddingVertical: 48 },
  picture: { width: 160, height: 128, marginBottom: 24 },
  title: {
    marginBottom: 8,
    fontFamily: '$fontTitle',
    fontSize: 18,
    lineHeight: 24,
    textAlign: 'center',
  },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  button: { marginTop: 24 },
});
