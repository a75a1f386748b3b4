import {
  useIsFocused,
  type NavigationProp,
  type ParamListBase,
  type RouteProp,
} from '@react-navigation/native';
import { Header, type StackHeaderProps } from '@react-navigation/stack';
import { Suspense, useEffect, useState, type ReactElement } from 'react';
import { ErrorBoundary } from '@/components/states/ErrorBoundary';
import { Reachable } from '@/platform/browser/Reachable';
import { PageFocusContext } from '@/platform/Modal';
import { OpenedItemsProvider, useOpenedItemsState } from '@/platform/useOpenedItem';
import { LoadingPage } from './LoadingPage';
import { isSubjectKnown } from './screenSubjects';

interface Props {
  route: RouteProp<ParamListBase>;
  navigation: Pick<NavigationProp<ParamListBase>, 'canGoBack' | 'goBack'>;
  options: object;
  /** The route contains a nested navigator, whose screens have frames of their own. */
  isStack?: boolean;
  children: ReactElement;
}

/** Delay before a covered screen renders, so that it doesn't slow down the visible one. */
const COVERED_RENDER_DELAY_MS = 3000;

function useDeferredRender(isFocused: boolean): boolean {
  const [hasDelayPassed, setHasDelayPassed] = useState(isFocused);
  useEffect(() => {
    const timer = setTimeout(
      () => setHasDelayPassed(true),
      isFocused ? 0 : COVERED_RENDER_DELAY_MS,
    );
    return () => clearTimeout(timer);
  }, [isFocused]);
  return isFocused || hasDelayPassed;
}

function PageFrame({ route, navigation, options, isStack = false, children }: Props) {
  const isFocused = useIsFocused();
  const shouldRender = useDeferredRender(isFocused) || isStack;
  const openedItems = useOpenedItemsState();
  const hasRequiredParams = isStack || isSubjectKnown(route);
  // A transparent modal keeps the screen below visible while its code loads.
  const isTransparentModal =
    'presentation' in options && options.presentation === 'transparentModal';
  useEffect(() => {
    if (!hasRequiredParams && navigation.canGoBack()) navigation.goBack();
  }, [hasRequiredParams, navigation]);
  if (!hasRequiredParams) return <LoadingPage />;
  return (
    <Reachable when={isFocused}>
      <ErrorBoundary place={route.name}>
        <Suspense fallback={<LoadingPage isTransparent={isTransparentModal} />}>
          <OpenedItemsProvider value={openedItems}>
            <PageFocusContext value={isFocused}>{shouldRender && children}</PageFocusContext>
          </OpenedItemsProvider>
        </Suspense>
      </ErrorBoundary>
    </Reachable>
  );
}

/** Header that is inaccessible while another screen covers its page. */
function PageHeader(props: StackHeaderProps) {
  const isFocused = useIsFocused();
  return (
    <Reachable when={isFocused}>
      <PageFocusContext value={isFocused}>
        <Header {...props} />
      </PageFocusContext>
    </Reachable>
  );
}
export const pageHeader = (props: StackHeaderProps) => <PageHeader {...props} />;

/**
 * Wraps every screen: shows a spinner while its code loads and an error if it crashes, and goes back if required
 * parameters are missing.
 */
export const pageFrame = (props: Props) => <PageFrame {...props} />;
export const stackFrame = (props: Props) => <PageFrame isStack {...props} />;
