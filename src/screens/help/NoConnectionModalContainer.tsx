import { useLayoutEffect } from 'react';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { HelpPage } from './HelpPage';

export function NoConnectionModalContainer({ navigation }: ScreenProps<'NoConnectionModal'>) {
  useLayoutEffect(() => navigation.setOptions({ headerShown: false }), [navigation]);
  return (
    <HelpPage
      picture={images.graphics.noConnection}
      title={strings.errors.connectionIssueTitle}
      text={strings.errors.connectionIssueMessage}
      onPressBack={navigation.goBack}
    />
  );
}
