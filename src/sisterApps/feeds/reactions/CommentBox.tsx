import { isValidElement, useState, type ComponentProps, type ReactElement } from 'react';
import { TextInput, View, type TextInputProps } from 'react-native';
import { Avatar } from '@/components/feeds/cards/Avatar';
import type { FeedOperations } from '@/components/feeds/Feed';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { KeyboardStickyView } from '@/components/forms/keyboardViews';
import type { FeedActivity } from '@/services/feeds/types';

interface Props {
  activity?: FeedActivity;
  onAddReaction?: FeedOperations['onAddReaction'];
  /** Called with the text, instead of `onAddReaction`. */
  onSubmit?: (text: string) => void;
  /** Renders the box in place. Otherwise, it stays above the keyboard. */
  noKeyboardAccessory?: boolean;
  textInputProps?: TextInputProps;
  /** True hides the avatar. An element replaces it. */
  noAvatar?: boolean | ReactElement;
  avatarProps?: ComponentProps<typeof Avatar>;
  styles?: StyleOverrides;
  /** Height of the empty space in the page that the box covers. */
  height?: number;
  /** Distance from the box to the keyboard, or to the bottom edge. */
  verticalOffset?: number;
}

/** Text field for comments. The return key sends the comment. */
export function CommentBox({
  activity,
  onAddReaction,
  onSubmit,
  noKeyboardAccessory = false,
  textInputProps,
  noAvatar = false,
  avatarProps,
  styles,
  height = 80,
  verticalOffset = 0,
}: Props) {
  const sheet = buildStylesheet('commentBox', styles);
  const [text, setText] = useState('');

  const submit = () => {
    setText('');
    if (onSubmit) onSubmit(text);
    else if (activity) {
      // If the request fails, restore the text, unless the member has already typed something else.
      onAddReaction?.('comment', activity, { text }).catch(() =>
        setText((currentText) => currentText || text),
      );
    }
  };
  const avatar = isValidElement(noAvatar) ? (
    noAvatar
  ) : (
    <Avatar size={48} styles={{ container: sheet.avatar }} {...avatarProps} />
  );

  const box = (
    <View style={sheet.container}>
      {noAvatar === true ? null : avatar}
      <TextInput
        value={text}
        onChangeText={setText}
        onSubmitEditing={submit}
        placeholder="Your comment..."
        returnKeyType="send"
        underlineColorAndroid="transparent"
        style={sheet.textInput}
        {...textInputProps}
      />
    </View>
  );
  if (noKeyboardAccessory) return box;
  return (
    <>
      <View style={{ height }} />
      <KeyboardStickyView offset={{ closed: -verticalOffset, opened: -verticalOffset }}>
        {box}
      </KeyboardStickyView>
    </>
  );
}
