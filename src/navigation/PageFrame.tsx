import {
  useIsFocused,
  type NavigationProp,
  type ParamListBase,
  type RouteProp,
} from '@react-navigation/native';
import { Header, type StackHeaderProps } from '@react-navigation/stack';
import { Suspense, useEffect, useState, type ReactElement } from 'react';
import { FailureBoundary } from '@/components/states/FailureBoundary';
import { Reachable } from '@/platform/browser/Reachable';
import { PageInFront } from '@/platform/Modal';
import { OpenedProvider, useOpenedOnPage } from '@/platform/useOpened';
import { LoadingPage } from './LoadingPage';
import { hasSubject } from './pageRules';

interface Props {
  route: RouteProp<ParamListBase>;
  navigation: Pick<NavigationProp<ParamListBase>, 'canGoBack' | 'goBack'>;
  options: object;
  /** The pages inside have frames of their own. */
  isStack?: boolean;
  children: ReactElement;
}

/** A page that starts below another one leaves the processor to that, and is there by the time somebody goes back. */
const DELAY_BELOW = 3000;

function useTurn(isInFront: boolean): boolean {
  const [hasComeUp, setHasComeUp] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setHasComeUp(true), isInFront ? 0 : DELAY_BELOW);
    return () => clearTimeout(timer);
  }, [isInFront]);
  return isInFront || hasComeUp;
}

function PageFrame({ route, navigation, options, isStack = false, children }: Props) {
  const isInFront = useIsFocused();
  const isDrawn = useTurn(isInFront) || isStack;
  const opened = useOpenedOnPage();
  const isComplete = isStack || hasSubject(route);
  // What lies below a sheet stays in sight while its code comes.
  const isSheet = 'presentation' in options && options.presentation === 'transparentModal';
  useEffect(() => {
    if (!isComplete && navigation.canGoBack()) navigation.goBack();
  }, [isComplete, navigation]);
  if (!isComplete) return <LoadingPage />;
  return (
    <Reachable when={isInFront}>
      <FailureBoundary place={route.name}>
        <Suspense fallback={<LoadingPage isClear={isSheet} />}>
          <OpenedProvider value={opened}>
            <PageInFront value={isInFront}>{isDrawn && children}</PageInFront>
          </OpenedProvider>
        </Suspense>
      </FailureBoundary>
    </Reachable>
  );
}

/** The header of a page that is covered stays as it is, out of reach. */
function PageHeader(props: StackHeaderProps) {
  const isInFront = useIsFocused();
  return (
    <Reachable when={isInFront}>
      <PageInFront value={isInFront}>
        <Header {...props} />
      </PageInFront>
    </Reachable>
  );
}
export const pageHeader = (props: StackHeaderProps) => <PageHeader {...props} />;

/** Stands around every screen: until its code is there, when it can't be drawn, and when it was opened without its parameters. */
export const pageFrame = (props: Props) => <PageFrame {...props} />;
export const stackFrame = (props: Props) => <PageFrame isStack {...props} />;
