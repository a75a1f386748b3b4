import { Image, type ImageProps } from '@/platform/Image';
import { View } from 'react-native';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { QVText } from '@/components/QVText';
import { useIsAlertOpen } from '@/platform/dialogs/QVAlerts';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { useRetryOnReconnect } from '@/services/network/useRetryOnReconnect';

interface Props {
  picture: ImageProps['source'];
  title?: string;
  text: string;
  /** Label of the button. */
  action?: string;
  onPress?: () => void;
}

/** Image, text and optional button, shown instead of a page's content. */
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

/** Empty state of a page or a list. */
export const EmptyPage = ({ picture = images.graphics.chatting, ...props }: EmptyProps) => (
  <PageNotice picture={picture} {...props} />
);

/**
 * Error state of a page that could not be loaded. Retries when the connection is back. Renders nothing while an alert is
 * open, which already shows the same message.
 */
export function FailedPage({
  title = strings.errors.bummerPageIsntLoading,
  onRetry,
}: {
  title?: string;
  onRetry: () => void;
}) {
  useRetryOnReconnect(true, onRetry);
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

/** Shown if the target of a link or a push notification was deleted. There is no retry button, because it can't help. */
export const NotFoundPage = ({ text, onGoBack }: { text: string; onGoBack?: () => void }) => (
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
