import {
  useIsFocused,
  type NavigationProp,
  type ParamListBase,
  type RouteProp,
} from '@react-navigation/native';
import { Header, type StackHeaderProps } from '@react-navigation/stack';
import { Suspense, useEffect, type ReactElement } from 'react';
import { FailureBoundary } from '@/components/states/FailureBoundary';
import { Reachable } from '@/platform/browser/Reachable';
import { LoadingPage } from './LoadingPage';
import { hasWhatItNeeds } from './pageRules';

interface Props {
  route: RouteProp<ParamListBase>;
  navigation: Pick<NavigationProp<ParamListBase>, 'canGoBack' | 'goBack'>;
  options: object;
  children: ReactElement;
}

function PageFrame({ route, navigation, options, children }: Props) {
  const isInFront = useIsFocused();
  const isComplete = hasWhatItNeeds(route);
  // What lies below a sheet stays in sight while its code comes.
  const isSheet = 'presentation' in options && options.presentation === 'transparentModal';
  useEffect(() => {
    if (!isComplete && navigation.canGoBack()) navigation.goBack();
  }, [isComplete, navigation]);
  if (!isComplete) return <LoadingPage />;
  return (
    <Reachable when={isInFront}>
      <FailureBoundary place={route.name}>
        <Suspense fallback={<LoadingPage isClear={isSheet} />}>{children}</Suspense>
      </FailureBoundary>
    </Reachable>
  );
}

/** The header of a page that is covered stays as it is, out of reach. */
const PageHeader = (props: StackHeaderProps) => (
  <Reachable when={useIsFocused()}>
    <Header {...props} />
  </Reachable>
);
export const pageHeader = (props: StackHeaderProps) => <PageHeader {...props} />;

/** Stands around every screen: until its code is there, when it can't be drawn, and when it was opened without its parameters. */
export const pageFrame = (props: Props) => <PageFrame {...props} />;
