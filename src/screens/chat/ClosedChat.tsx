import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { GonePage } from '@/components/states/PageNotice';
import { strings } from '@/resources/strings';
import { goBackOr } from '@/services/navigation/goBackOr';
import type { ScreenProps } from '@/services/navigation/screenProps';

/** What an old push or address of a conversation leads to once the member has blocked the other. */
export function ClosedChat({ partnerId, title }: { partnerId?: string; title?: string }) {
  const navigation = useNavigation<ScreenProps<'ChatContainer'>['navigation']>();
  useLayoutEffect(() => {
    navigation.setOptions({ title: '', headerTitle: () => null, headerRight: undefined });
  }, [navigation]);
  // A push brings their name, which belongs into no address.
  useLayoutEffect(() => {
    if (title) navigation.setParams({ userId: partnerId, title: undefined });
  }, [navigation, partnerId, title]);
  return (
    <GonePage
      text={strings.errors.conversationIsClosed}
      onGoBack={() => goBackOr('MessagesContainer', navigation)}
    />
  );
}
