import { useRef, useState } from 'react';
import { Pressable, Text, type ViewInstance } from 'react-native';
import { createStyles } from '@/resources/createStyles';

const focusable = 'a[href], button, [tabindex="0"]';

function focusAfter(list: Element | null | undefined): void {
  if (!list) return;
  const target = [...document.querySelectorAll<HTMLElement>(focusable)].find(
    (element) =>
      !list.contains(element) &&
      list.compareDocumentPosition(element) & Node.DOCUMENT_POSITION_FOLLOWING &&
      !element.closest('[inert]') &&
      element.checkVisibility(),
  );
  target?.focus();
}

/**
 * Button that lets keyboard users skip an endless list of posts, which the Tab key would never get out of. It's placed before
 * the list, and only visible while focused.
 */
export function SkipList() {
  const styles = useStyles();
  const [isFocused, setIsFocused] = useState(false);
  const button = useRef<ViewInstance>(null);
  return (
    <Pressable
      ref={button}
      role="button"
      onPress={() => focusAfter((button.current as unknown as Element | null)?.nextElementSibling)}
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
      style={[styles.button, { opacity: isFocused ? 1 : 0 }]}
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
    pointerEvents: 'none', // overlaps the list, which must stay tappable
  },
  text: { fontFamily: '$fontPrimaryMedium', fontSize: 16, lineHeight: 22, color: '$defaultText' },
});
