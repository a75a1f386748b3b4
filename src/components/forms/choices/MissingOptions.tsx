import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { useActions } from '@/store';
import { QVText } from '../../QVText';
import { FormButton } from '../FormButton';

/** A quick answer shows nothing at all. */
const DELAY = 300;

/** Stands where options will be, and gets them. */
export function MissingOptions() {
  const styles = useStyles();
  const { fetchBaseData } = useActions();
  const [state, setState] = useState<'quiet' | 'loading' | 'failed'>('quiet');

  const load = useCallback(async () => {
    setState('quiet');
    try {
      await fetchBaseData();
    } catch (failure) {
      QVErrorTracker.notify(failure);
    }
    // With the options this would be gone.
    setState('failed');
  }, [fetchBaseData]);
  useFocusEffect(useCallback(() => void load(), [load]));

  const isWaiting = state === 'quiet';
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(() => setState('loading'), DELAY);
    return () => clearTimeout(timer);
  }, [isWaiting]);

  if (state === 'quiet') return null;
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
      <FormButton isQuiet text={strings.errors.tryAgain} onPress={() => void load()} />
    </>
  );
}

const useStyles = createStyles({
  row: { height: 52, marginVertical: 4, borderRadius: 12, backgroundColor: '$welcomeCardColor1' },
  text: { marginVertical: 12, lineHeight: 22, textAlign: 'center' },
});
