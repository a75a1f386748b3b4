import { useRef, useState } from 'react';
import { Pressable, Text, type View } from 'react-native';
import { createStyles } from '@/resources/createStyles';

const controls = 'a[href], button, [tabindex="0"]';

function focusAfter(list: Element | null | undefined): void {
  if (!list) return;
  const next = [...document.querySelectorAll<HTMLElement>(controls)].find(
    (control) =>
      !list.contains(control) &&
      list.compareDocumentPosition(control) & Node.DOCUMENT_POSITION_FOLLOWING &&
      !control.closest('[inert]') &&
      control.checkVisibility(),
  );
  next?.focus();
}

/**
 * Stands before a list of posts, which has no end: the Tab key alone would never come to what follows it. Seen only while
 * it has the focus.
 */
export function SkipList() {
  const styles = useStyles();
  const [isSeen, setIsSeen] = useState(false);
  const button = useRef<View>(null);
  return (
    <Pressable
      ref={button}
      role="button"
      onPress={() => focusAfter((button.current as unknown as Element | null)?.nextElementSibling)}
      onFocus={() => setIsSeen(true)}
      onBlur={() => setIsSeen(false)}
      style={[styles.button, { opacity: isSeen ? 1 : 0 }]}
    >
      <Text style={styles.text}>Skip the posts</Text>
    </Pressable>
  );
}

const useStyles = createStyles({
  button: {
    position: 'absolute',
    top: 8,
    alignSelf: 'center',
    zIndex: 1,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: 22,
    backgroundColor: '$modalContent',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
    pointerEvents: 'none', // it lies over the list
  },
  text: { fontFamily: '$fontPrimaryMedium', fontSize: 16, lineHeight: 22, color: '$defaultText' },
});
