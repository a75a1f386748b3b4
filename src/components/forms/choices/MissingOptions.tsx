/*
 * Requests the base data when the screen gains focus or the retry button is pressed. Both go
 * through `load`, which sets the state back to `waiting` and so restarts the delay before the
 * placeholder rows appear. There is no state for success, as this component has nothing to show
 * then.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { useActions } from '@/store';
import { QVText } from '../../QVText';
import { FormButton } from '../FormButton';

/** Quick requests show no loading state. */
const LOADING_DELAY_MS = 300;

/** Placeholder for options that aren't loaded yet. Loads them, and shows a loading or error state. */
export function MissingOptions() {
  const styles = useStyles();
  const { fetchBaseData } = useActions();
  const [state, setState] = useState<'waiting' | 'loading' | 'failed'>('waiting');

  const load = useCallback(async () => {
    setState('waiting');
    try {
      await fetchBaseData();
    } catch (failure) {
      // Doesn't return here: a rejected request ends in the same `failed` state as one that
      // brought no options.
      QVErrorTracker.notify(failure);
    }
    // If the options had been loaded, this component would be unmounted now.
    setState('failed');
  }, [fetchBaseData]);
  // A focus effect may only return a cleanup function, so `void` drops the promise of `load`.
  useFocusEffect(useCallback(() => void load(), [load]));

  const isWaiting = state === 'waiting';
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(() => setState('loading'), LOADING_DELAY_MS);
    // Runs as soon as the state leaves `waiting`. If a request fails after 100 ms, the timer can't
    // replace the error with the loading rows 200 ms later.
    return () => clearTimeout(timer);
  }, [isWaiting]);

  if (state === 'waiting') return null;
  if (state === 'loading') {
    return (
      <View role="progressbar" aria-busy aria-label="Loading">
        {[0, 1, 2, 3].map((row) => (
          <View key={row} style={styles.row} />
        ))}
      </View>
    );
  }
  return (
    <>
      <QVText style={styles.text}>{strings.errors.itsBeingShyTryAgain}</QVText>
      <FormButton isSecondary text={strings.errors.tryAgain} onPress={() => void load()} />
    </>
  );
}

const useStyles = createStyles({
  row: { height: 52, marginVertical: 4, borderRadius: 12, backgroundColor: '$welcomeCardColor1' },
  text: { marginVertical: 12, lineHeight: 22, textAlign: 'center' },
});
