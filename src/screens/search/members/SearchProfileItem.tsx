/*
 * Renders one member hit as a pressable card: avatar with role badge, name, age and location, and
 * below them the profile fields that the query matched. The name is drawn plainly from the hit,
 * while age, location, disease type, year of diagnosis and the matched fields go through
 * HighlightText, which reads the marked copies in _highlightResult or _snippetResult.
 * matchedSections decides which extra fields appear and in what order. useHasLittleTextSpace
 * switches both the line limits and the avatar size, and the left margin of the sections has to
 * follow that size.
 */
import { Fragment, memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { MemberRoleBadge } from '@/components/images/MemberRoleBadge';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { useHasLittleTextSpace } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { MemberResult } from '@/services/search/hits';
import { HighlightText } from '../results/HighlightText';
import { matchedSections } from './matchedSections';

interface Props {
  /**
   * Without a member the item renders nothing.
   */
  user?: MemberResult;
  /**
   * Receives the whole hit, highlight data included. If it is left out, a press does nothing.
   */
  openUserProfile?: (user: MemberResult) => void;
}

/**
 * Gives layout views a test ID without making them accessibility elements of their own. accessible
 * comes after the spread, so it wins over whatever qvTestID returns.
 */
const getTestProps = (id: string) => ({ ...qvTestID(id), accessible: false });

/** Age and location. Members can hide their location. */
function AgeAndLocation({ user }: { user: MemberResult }) {
  const styles = useStyles();
  // undefined lifts the limit, so the text can wrap instead of being cut off when space is short.
  const maxLines = useHasLittleTextSpace() ? undefined : 1;
  // Looks at the marked copy because renderField draws from it too. A field that is missing there
  // or has an empty value counts as absent, so no separator is drawn for it.
  const hasField = (attribute: string) => Boolean(user._highlightResult?.[attribute]?.value);
  const renderField = (attribute: string) => (
    <HighlightText hit={user} attribute={attribute} highlightProperty="_highlightResult" />
  );
  // The member's setting comes first: with showLocation off, age 42 gives "42" even if the hit has
  // a location. With it on, a location "Oslo" and no state give "42 | Oslo", and the comma appears
  // only if both parts exist.
  const hasLocation = user.settings.showLocation && (hasField('location') || hasField('state'));
  // Avoids an empty line of text between the name and the next detail.
  if (!hasField('age') && !hasLocation) return null;
  return (
    <QVText numberOfLines={maxLines} style={styles.detail}>
      {hasField('age') && renderField('age')}
      {hasField('age') && hasLocation && ' | '}
      {hasLocation && (
        <>
          {hasField('location') && renderField('location')}
          {hasField('location') && hasField('state') && ', '}
          {hasField('state') && renderField('state')}
        </>
      )}
    </QVText>
  );
}

/** Search result for a member, with the parts of the profile that match the query. */
export const SearchProfileItem = memo(function SearchProfileItem({ user, openUserProfile }: Props) {
  // Because of memo, a render of the parent gets here only if user or openUserProfile is a
  // different reference. A parent that creates a new callback each time loses that saving.
  const styles = useStyles();
  const hasLittleSpace = useHasLittleTextSpace();
  const maxLines = hasLittleSpace ? undefined : 1;
  // Has to stay below the hooks: React needs them to run in the same order on each render, also
  // when user changes from undefined to a member.
  if (!user) return null;
  // The render compares each header with that of the section before it and draws it only if they
  // differ. At index 0 there is no previous section, so the header shows. If both relationship and
  // work status match, their common header appears once, above the first.
  const sections = matchedSections(user);
  return (
    <View {...getTestProps(testIds.SEARCH_RESULTS_MEMBER_INNER_1)}>
      <Pressable
        {...qvTestID(testIds.SEARCH_RESULTS_MEMBER_INNER_2)}
        role="button"
        onPress={() => openUserProfile?.(user)}
        style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      >
        <View {...getTestProps(testIds.SEARCH_RESULTS_MEMBER_INNER_3)} style={styles.untouchable}>
          <View {...getTestProps(testIds.SEARCH_RESULTS_MEMBER_INNER_4)} style={styles.top}>
            <View
              {...getTestProps(testIds.SEARCH_RESULTS_MEMBER_INNER_5)}
              style={[styles.avatarColumn, hasLittleSpace && styles.smallAvatarColumn]}
            >
              <AvatarImage
                source={user.photos[0]}
                style={[styles.avatar, hasLittleSpace && styles.smallAvatar]}
              />
              <MemberRoleBadge role={user.permissions.role} style={styles.badge} />
            </View>
            <View {...getTestProps(testIds.SEARCH_RESULTS_MEMBER_INNER_6)} style={styles.texts}>
              <View {...getTestProps(testIds.SEARCH_RESULTS_MEMBER_INNER_7)}>
                <QVText
                  {...getTestProps(testIds.SEARCH_RESULTS_MEMBER_NAMES)}
                  numberOfLines={maxLines}
                  style={styles.name}
                >
                  {user.displayName}
                </QVText>
              </View>
              <AgeAndLocation user={user} />
              {user.diseaseType ? (
                <HighlightText
                  hit={user}
                  attribute="diseaseTypeName"
                  highlightProperty="_highlightResult"
                  numberOfLines={maxLines}
                  style={styles.detail}
                />
              ) : null}
              {user.yearDiagnosed ? (
                <QVText numberOfLines={maxLines} style={styles.detail}>
                  {strings.profile.diagnosedIn}{' '}
                  <HighlightText
                    hit={user}
                    attribute="yearDiagnosed"
                    highlightProperty="_highlightResult"
                  />
                </QVText>
              ) : null}
            </View>
          </View>
          {sections.length > 0 && (
            <View style={[styles.sections, hasLittleSpace && styles.besideSmallAvatar]}>
              {sections.map(({ attribute, highlightProperty, header }, index) => (
                <Fragment key={attribute}>
                  {header !== sections[index - 1]?.header && (
                    <QVText style={styles.header}>{header}</QVText>
                  )}
                  <HighlightText
                    hit={user}
                    attribute={attribute}
                    highlightProperty={highlightProperty}
                    style={styles.section}
                  />
                </Fragment>
              ))}
            </View>
          )}
        </View>
      </Pressable>
    </View>
  );
});

/**
 * The left margins of the sections follow from the row above: avatar 64 plus gap 12 is 76, and
 * small avatar 48 plus gap 12 is 60. Change these numbers together. The untouchable style lets
 * touches fall through the contents to the Pressable around them, so a nested text can't take the
 * press.
 */
const useStyles = createStyles({
  card: {
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: '$separator',
    backgroundColor: '$white',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  untouchable: { pointerEvents: 'none' },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  avatarColumn: { width: 64, alignItems: 'center' },
  smallAvatarColumn: { width: 48 },
  avatar: { width: 64, height: 64 },
  smallAvatar: { width: 48, height: 48 },
  badge: { marginTop: -10, alignSelf: 'center' },
  texts: { flex: 1, justifyContent: 'center' },
  name: { fontFamily: '$fontTitle', fontSize: 16, lineHeight: 22 },
  detail: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  // Aligned with the name.
  sections: {
    marginTop: 12,
    marginLeft: 76,
    paddingTop: 4,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: '$separator',
  },
  besideSmallAvatar: { marginLeft: 60 },
  header: { marginTop: 8, fontFamily: '$fontPrimaryMedium', fontSize: 14, lineHeight: 20 },
  section: { fontSize: 14, lineHeight: 20 },
});
