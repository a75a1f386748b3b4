/*
 * Holds the default look of the feed components in one table, looked up by component name and then
 * by part. `getStyle` reads an entry, `buildStylesheet` merges overrides into a copy of it, and
 * `updateStyle` replaces the entry itself. The table is therefore shared, mutable state: code that
 * kept an entry from before an update still has the old styles. The constants are copied into the
 * entries when the module loads, so they can't be changed at run time.
 */
import { StyleSheet, type ImageStyle, type TextStyle, type ViewStyle } from 'react-native';
import { styleSheet } from '@/resources/appStyleSheet';

/** Style of one part of a component: a view, text or image. */
export type PartStyle = ViewStyle & TextStyle & ImageStyle;
/**
 * Part names are plain strings, so the compiler doesn't report a misspelled one. Reading it gives
 * undefined, which React Native ignores as a style, and an override under that name adds a part
 * that no component may be using.
 */
export type ComponentStyles = Record<string, PartStyle>;

/**
 * `as const` keeps the literal types `'row'` and `'center'`. As plain strings, they wouldn't fit
 * the style types once spread into a part. The spread comes first in each part that uses it, so
 * properties added after it win.
 */
const row = { flexDirection: 'row', alignItems: 'center' } as const;
/**
 * Colours mentions, hashtags and the follow button. The card title and the pager block have their
 * own, slightly different blues, so a change here doesn't reach them.
 */
const blue = '#0076FF';
/**
 * Looked up here because React Native's `StyleSheet.create` doesn't resolve `$` names, unlike the
 * `createStyles` used by other components. Emphasis comes from this font family alone: no part
 * sets `fontWeight`.
 */
const boldFont = styleSheet.$fontTitle;
/**
 * Border colour of the card, the comment box and the URL preview. The comment box draws just its
 * top edge, as a divider from the content above.
 */
const lineColor = '#E5E5E5';
/**
 * Shared by the avatar and the upload button. The avatar's `noShadow` part cancels it by setting
 * only the opacity to 0, so it has to come after `container` in a style array: the last value
 * wins.
 */
const shadow = { shadowColor: '#000', shadowOpacity: 0.5, shadowRadius: 5 };

/** Default styles of the feed components, by component and part. */
export const styles: Record<string, ComponentStyles> = {
  activity: StyleSheet.create({
    container: { paddingVertical: 16 },
    header: { paddingHorizontal: 16 },
    content: { paddingHorizontal: 16, paddingTop: 12, fontSize: 16, lineHeight: 22 },
    mention: { color: blue, fontFamily: boldFont },
    hashtag: { color: blue },
    url: { color: '#666' },
  }),
  avatar: StyleSheet.create({
    container: { ...shadow },
    image: { backgroundColor: '#eee' },
    noShadow: { shadowOpacity: 0 },
  }),
  backButton: StyleSheet.create({
    backButton: { minWidth: 44, minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
    backArrow: { width: 24, height: 24 },
  }),
  button: StyleSheet.create({
    container: { ...row, minHeight: 44, paddingHorizontal: 16 },
    text: { fontSize: 14 },
    image: { width: 24, height: 24 },
  }),
  card: StyleSheet.create({
    container: {
      ...row,
      margin: 16,
      padding: 8,
      borderWidth: 1,
      borderColor: lineColor,
      borderRadius: 12,
    },
    image: { width: 72, height: 72, borderRadius: 8 },
    content: { flex: 1, marginLeft: 12 },
    title: { color: '#007AFF', fontSize: 14, lineHeight: 17 },
    description: { marginTop: 4, color: '#364047', fontSize: 13, lineHeight: 17 },
  }),
  commentBox: StyleSheet.create({
    container: {
      ...row,
      padding: 12,
      backgroundColor: '#fff',
      borderTopWidth: 1,
      borderColor: lineColor,
    },
    textInput: { flex: 1, minHeight: 44, marginLeft: 12, fontSize: 16 },
  }),
  commentItem: StyleSheet.create({
    container: { flexDirection: 'row', padding: 12 },
    commentText: { flex: 1, marginLeft: 8, fontSize: 14, lineHeight: 20 },
    commentAuthor: { fontFamily: boldFont },
    commentContent: {},
    commentTime: { color: '#95A4AD', fontSize: 12 },
  }),
  flatFeed: StyleSheet.create({ container: { flex: 1, backgroundColor: '#fff' } }),
  followButton: StyleSheet.create({
    button: {
      minHeight: 44,
      justifyContent: 'center',
      paddingHorizontal: 16,
      borderRadius: 22,
      backgroundColor: blue,
    },
    buttonText: { color: '#fff', fontSize: 14 },
  }),
  iconBadge: StyleSheet.create({
    container: {},
    icon: {
      position: 'absolute',
      top: -3,
      left: 12,
      borderRadius: 20,
      backgroundColor: '#FF0000',
    },
    text: { color: '#fff', fontSize: 10, fontFamily: boldFont, textAlign: 'center' },
    iconInner: { minWidth: 15, minHeight: 15, justifyContent: 'center', paddingHorizontal: 3 },
  }),
  likeButton: StyleSheet.create({
    container: {},
    text: { marginLeft: 8, fontSize: 14 },
    image: { width: 24, height: 24 },
  }),
  notificationFeed: StyleSheet.create({ container: { flex: 1, backgroundColor: '#fff' } }),
  pagerBlock: StyleSheet.create({
    container: { padding: 15, backgroundColor: '#0068FF' },
    text: { color: '#fff', fontFamily: boldFont, textAlign: 'center' },
  }),
  reactionIcon: StyleSheet.create({
    container: { ...row, minHeight: 44, marginRight: 16 },
    image: { width: 24, height: 24 },
    text: { marginLeft: 8, fontSize: 14 },
  }),
  reactionIconBar: StyleSheet.create({ container: { ...row, width: '100%' } }),
  reactionList: StyleSheet.create({ container: {} }),
  sectionHeader: StyleSheet.create({
    container: { minHeight: 30, justifyContent: 'center', padding: 8, backgroundColor: '#F5F5F5' },
    label: { color: '#69747A', fontSize: 13, lineHeight: 14 },
  }),
  uploadImage: StyleSheet.create({
    container: {
      ...shadow,
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 22,
      backgroundColor: '#fff',
    },
    image: { width: 24, height: 24 },
  }),
  urlPreview: StyleSheet.create({
    wrapper: { ...row, padding: 8, borderWidth: 1, borderColor: lineColor, borderRadius: 8 },
    leftColumn: { marginRight: 8 },
    rightColumn: { ...row, flex: 1 },
    textStyle: { flex: 1, fontSize: 14 },
    image: { width: 36, height: 36, borderRadius: 4 },
    closeButton: { width: 20, height: 20 },
  }),
  userBar: StyleSheet.create({
    container: { ...row },
    content: { flex: 1 },
    username: { fontSize: 16, fontFamily: boldFont },
    subtitle: { color: '#69747A', fontSize: 14 },
    time: { color: '#69747A', fontSize: 13 },
  }),
  userCard: StyleSheet.create({
    container: { ...row, padding: 12 },
    text: { flex: 1, marginLeft: 12, fontSize: 16 },
  }),
};
