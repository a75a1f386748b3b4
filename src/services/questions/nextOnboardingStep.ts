import { QVConfig } from '@/config/QVConfig';
import type { RouteName } from '@/services/navigation/routes';

/** The sign-up step that follows the given place. Places count from 1; outside a sign-up nothing follows. */
export function nextOnboardingStep(
  onboardingIndex?: number,
): { screen: RouteName; onboardingIndex: number } | undefined {
  // After a reload a browser gives it back as a text.
  const place = Number(onboardingIndex);
  if (!(place >= 0)) return undefined;
  const { screen, index } = QVConfig.getOnboardingScreen(place);
  // Past its end the list gives its last step again.
  return index < place ? undefined : { screen: screen as RouteName, onboardingIndex: index + 1 };
}
