/*
 * Draws one activity as a pressable card with a header, content and an optional footer. A custom
 * `Header` or `Content` takes the place of the built-in part, which otherwise receives all props
 * of the card. The built-in header reduces the author to a name and picture, and the built-in
 * content goes through text, repost, images and link preview, leaving out what the record lacks.
 * An error boundary inside the pressable keeps a broken record from affecting its neighbours.
 */
import { Image, type ImageProps } from '@/platform/Image';
import type { ErrorInfo } from 'react';
import { Pressable, useWindowDimensions, View } from 'react-native';
import { isObject } from '@/resources/mergeDeep';
import type { FeedActivity } from '@/services/feeds/types';
import { smartRender, type Renderable } from '../smartRender';
import { buildStylesheet, type StyleOverrides } from '../styles/buildStylesheet';
import { ActivityText } from './ActivityText';
import { Card, type CardProps } from './Card';
import { RecordErrorBoundary } from './RecordErrorBoundary';
import { UserBar } from './UserBar';

/** An activity that may come from another app that uses the feed service, so some fields are less strict. */
type ExternalActivity = Omit<FeedActivity, 'actor' | 'object'> & {
  /** The author. If their account was deleted, this is "NotFound" or a record with an `error`. */
  actor?: FeedActivity['actor'] | string | null;
  /** The text. For a repost, a record whose `data` contains the props of a preview card. */
  object?: unknown;
  text?: string;
  /** URL. */
  image?: string;
};

interface ActivityProps {
  activity: ExternalActivity;
  styles?: StyleOverrides;
  onPress?: () => void;
  onPressAvatar?: () => void;
  /** Shown below the author's name. */
  sub?: string;
  icon?: ImageProps['source'];
  /** Width and height of the square images. */
  imageWidth?: number;
  Header?: Renderable<object>;
  Content?: Renderable<object>;
  Footer?: Renderable<object>;
  /**
   * Takes over from the console logging of the error boundary, and also gets the props of the
   * failed card.
   */
  componentDidCatch?: (error: Error, info: ErrorInfo, props: ActivityProps) => void;
}

function ActivityHeader({ activity, sub, icon, onPressAvatar }: ActivityProps) {
  const { actor, time } = activity;
  // Strings and records with an `error` give undefined. Null passes the check, as `typeof null` is
  // "object", so the code below tests `author` for both.
  const author = typeof actor === 'object' && !actor?.error ? actor : undefined;
  return (
    <UserBar
      username={author ? author.data?.name : 'Unknown'}
      avatar={author?.data?.profileImage}
      subtitle={sub}
      timestamp={time}
      icon={icon}
      onPressAvatar={actor === 'NotFound' ? undefined : onPressAvatar}
    />
  );
}

function ActivityContent({ activity, styles, imageWidth }: ActivityProps) {
  const sheet = buildStylesheet('activity', styles);
  const { width } = useWindowDimensions();
  const { object, image, verb, attachments } = activity;
  // `text` has priority even when it's empty: `text: ''` with `object: 'Hello'` shows no text.
  // Without `text`, an object of " Hello " gives "Hello". Text of spaces alone counts as none.
  const text = (activity.text ?? (typeof object === 'string' ? object : '')).trim();
  // The record's `data` is spread into `Card` as its props. The cast doesn't check them at
  // runtime, and a repost without `data` gets no card.
  const repost = verb === 'repost' && isObject(object) ? (object.data as CardProps) : undefined;
  // Of the attached images, the first is shown, below the activity's own `image` if both exist.
  // The two always keep their positions in the array, so the index works as a key.
  const { og, images = [] } = attachments ?? {};
  // Without `imageWidth`, images are as wide as the window: 360 by 360 in a window of 360.
  const imageSize = imageWidth ?? width;
  return (
    <>
      {text ? <ActivityText text={text} activity={activity} sheet={sheet} /> : null}
      {repost ? <Card {...repost} /> : null}
      {[image, images[0]].map((url, index) =>
        url ? (
          <Image
            key={index}
            source={{ uri: url }}
            style={{ width: imageSize, height: imageSize }}
          />
        ) : null,
      )}
      {og && Object.keys(og).length > 0 ? (
        <Card
          title={og.title}
          description={og.description}
          url={og.url}
          image={og.images?.[0]?.image}
        />
      ) : null}
    </>
  );
}

/** Default card for the posts of a `FlatFeed`. */
export function Activity(props: ActivityProps) {
  // `Header`, `Content` and `Footer` are given empty props, so a custom part that needs the
  // activity has to get it from its own scope. Without `onPress`, the card is disabled as a
  // button.
  const { activity, onPress, Header, Content, Footer, componentDidCatch } = props;
  const sheet = buildStylesheet('activity', props.styles);
  return (
    <Pressable onPress={onPress} disabled={!onPress} style={sheet.container}>
      <RecordErrorBoundary
        recordType="activity"
        record={activity}
        onError={componentDidCatch && ((error, info) => componentDidCatch(error, info, props))}
      >
        <View style={sheet.header}>
          {smartRender(Header, {}, () => (
            <ActivityHeader {...props} />
          ))}
        </View>
        {smartRender(Content, {}, () => (
          <ActivityContent {...props} />
        ))}
        {smartRender(Footer, {})}
      </RecordErrorBoundary>
    </Pressable>
  );
}
