import { useEffect, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, useWindowDimensions } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { GroupRecord } from '@/store';
import { PostToGroupsList } from './PostToGroupsList';

type Props = {
  isOpen: boolean;
  groups: readonly GroupRecord[];
  onPressGroup: (group: GroupRecord) => void;
  /** It begins to leave. */
  onDismiss: () => void;
};

/** Comes up over the page to choose a group in. */
export function GroupsSheet({ isOpen, groups, onPressGroup, onDismiss }: Props) {
  const styles = useStyles();
  const height = useWindowDimensions().height * 0.6;
  const isCalm = useReducedMotion();
  const [rise] = useState(() => new Animated.Value(0));
  const [isGone, setIsGone] = useState(true);

  useEffect(() => {
    const movement = Animated.timing(rise, {
      toValue: isOpen ? 1 : 0,
      duration: isCalm ? 0 : 200,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: false,
    });
    movement.start(({ finished }) => {
      if (finished && !isOpen) setIsGone(true);
    });
    return () => movement.stop();
  }, [isOpen, isCalm, rise]);

  if (isOpen && isGone) setIsGone(false);
  if (!isOpen && isGone) return null;
  const opacity = rise.interpolate({ inputRange: [0, 1], outputRange: [0, 0.25] });
  const translateY = rise.interpolate({ inputRange: [0, 1], outputRange: [height, 0] });
  return (
    <>
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          styles.cover,
          { opacity, pointerEvents: isOpen ? 'auto' : 'none' },
        ]}
      >
        <Pressable aria-hidden tabIndex={-1} onPress={onDismiss} style={StyleSheet.absoluteFill} />
      </Animated.View>
      <Animated.View
        role="dialog"
        aria-label={strings.groups.chooseGroup}
        style={[styles.sheet, { height, transform: [{ translateY }] }]}
      >
        <PostToGroupsList
          groups={groups}
          onPressGroup={onPressGroup}
          onPressDismissList={onDismiss}
        />
      </Animated.View>
    </>
  );
}

const useStyles = createStyles({
  cover: { backgroundColor: '#000000' },
  sheet: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    overflow: 'hidden',
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: '$modalContent',
  },
});
