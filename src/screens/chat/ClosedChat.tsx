import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { NotFoundPage } from '@/components/states/PageNotice';
import { strings } from '@/resources/strings';
import { goBackOr } from '@/services/navigation/goBackOr';
import type { ScreenProps } from '@/services/navigation/screenProps';

/** Shown instead of a conversation with a blocked member, for example after opening an old push notification or URL. */
export function ClosedChat({ partnerId, title }: { partnerId?: string; title?: string }) {
  const navigation = useNavigation<ScreenProps<'ChatContainer'>['navigation']>();
  useLayoutEffect(() => {
    navigation.setOptions({ title: '', headerTitle: () => null, headerRight: undefined });
  }, [navigation]);
  // Push notifications pass the other member's name as the title. It is private, and must not stay in the URL.
  useLayoutEffect(() => {
    if (title) navigation.setParams({ userId: partnerId, title: undefined });
  }, [navigation, partnerId, title]);
  return (
    <NotFoundPage
      text={strings.errors.conversationIsClosed}
      onGoBack={() => goBackOr('MessagesContainer', navigation)}
    />
  );
}
