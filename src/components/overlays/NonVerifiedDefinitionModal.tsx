/*
 * Shows a fixed text in a NoticeModal, with a lock image and a single button. The parent owns the
 * visibility: the button and the modal's own ways of closing call the same `hide`, and the notice
 * stays open until the parent changes `isVisible`.
 */
import { Image } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { NoticeModal } from './NoticeModal';

type Props = { isVisible: boolean; hide: () => void };

/** Explains what an unverified member is. */
export function NonVerifiedDefinitionModal({ isVisible, hide }: Props) {
  const styles = useStyles();
  const texts = strings.nonVerfiedDefinition;
  return (
    <NoticeModal
      isVisible={isVisible}
      hide={hide}
      image={<Image source={images.profile.lock} style={styles.lock} />}
      title={texts.modalTitle}
      mainButton={{ text: texts.gotIt, onPress: hide }}
    >
      <QVText style={styles.text}>{texts.definition}</QVText>
    </NoticeModal>
  );
}

const useStyles = createStyles({
  lock: { width: 58, height: 58 },
  text: { lineHeight: 22 },
});
