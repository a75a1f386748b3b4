import { Image, type ImageProps } from '@/platform/Image';
import type { ErrorInfo } from 'react';
import { Pressable, useWindowDimensions, View } from 'react-native';
import { isObject } from '@/resources/mergeDeep';
import type { FeedActivity } from '@/services/feeds/types';
import { smartRender, type Drawable } from '../smartRender';
import { buildStylesheet, type StyleOverrides } from '../styles/buildStylesheet';
import { ActivityText } from './ActivityText';
import { Card, type CardProps } from './Card';
import { CatchDrawing } from './CatchDrawing';
import { UserBar } from './UserBar';

/** A post as other apps of the service may have written it. */
type Shown = Omit<FeedActivity, 'actor' | 'object'> & {
  actor?: FeedActivity['actor'] | string | null;
  /** The text; of a repost the record of the card. */
  object?: unknown;
  text?: string;
  /** An address. */
  image?: string;
};

interface ActivityProps {
  activity: Shown;
  styles?: StyleOverrides;
  onPress?: () => void;
  onPressAvatar?: () => void;
  /** Stands under the author's name. */
  sub?: string;
  icon?: ImageProps['source'];
  /** The side of the square pictures. */
  imageWidth?: number;
  Header?: Drawable<object>;
  Content?: Drawable<object>;
  Footer?: Drawable<object>;
  componentDidCatch?: (error: Error, info: ErrorInfo, props: ActivityProps) => void;
}

function ActivityHeader({ activity, sub, icon, onPressAvatar }: ActivityProps) {
  const { actor, time } = activity;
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
  const text = (activity.text ?? (typeof object === 'string' ? object : '')).trim();
  const repost = verb === 'repost' && isObject(object) ? (object.data as CardProps) : undefined;
  const { og, images = [] } = attachments ?? {};
  const side = imageWidth ?? width;
  return (
    <>
      {text ? <ActivityText text={text} activity={activity} sheet={sheet} /> : null}
      {repost ? <Card {...repost} /> : null}
      {[image, images[0]].map((address, place) =>
        address ? (
          <Image key={place} source={{ uri: address }} style={{ width: side, height: side }} />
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

/** One post, for lists whose owners bring no card of their own. */
export function Activity(props: ActivityProps) {
  const { activity, onPress, Header, Content, Footer, componentDidCatch } = props;
  const sheet = buildStylesheet('activity', props.styles);
  return (
    <Pressable onPress={onPress} disabled={!onPress} style={sheet.container}>
      <CatchDrawing
        what="activity"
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
      </CatchDrawing>
    </Pressable>
  );
}
