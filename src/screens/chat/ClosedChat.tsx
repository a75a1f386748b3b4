import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { GonePage } from '@/components/states/PageNotice';
import { strings } from '@/resources/strings';
import { goTo } from '@/services/navigation/goTo';

/** What an old push or address of a conversation leads to once the member has blocked the other. */
export function ClosedChat() {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    navigation.setOptions({ title: '', headerTitle: () => null, headerRight: undefined });
  }, [navigation]);
  return (
    <GonePage
      text={strings.errors.conversationIsClosed}
      onGoBack={() => (navigation.canGoBack() ? navigation.goBack() : goTo('MessagesContainer'))}
    />
  );
}
