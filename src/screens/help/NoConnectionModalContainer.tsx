/*
 * Shows the connection error texts on the shared `HelpPage`, which brings its own navigation bar.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { HelpPage } from './HelpPage';

export function NoConnectionModalContainer() {
  const navigation = useNavigation();
  // The navigator's header would be a second bar above that one. A layout effect hides it before
  // the screen is painted.
  useLayoutEffect(() => navigation.setOptions({ headerShown: false }), [navigation]);
  return (
    <HelpPage
      image={images.graphics.noConnection}
      title={strings.errors.connectionIssueTitle}
      text={strings.errors.connectionIssueMessage}
      onPressBack={navigation.goBack}
    />
  );
}
