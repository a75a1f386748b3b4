import { Fragment, memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { AvatarImage } from '@/components/images/AvatarImage';
import { MemberRoleBadge } from '@/components/images/MemberRoleBadge';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { useIsTight } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import type { MemberResult } from '@/services/search/hits';
import { HighlightText } from '../results/HighlightText';
import { matchedSections } from './matchedSections';

interface Props {
  user?: MemberResult;
  openUserProfile?: (user: MemberResult) => void;
}

const part = (id: string) => ({ ...qvTestID(id), accessible: false });

/** Age and place. A place is told only by who lets others see it. */
function Facts({ user }: { user: MemberResult }) {
  const styles = useStyles();
  const lines = useIsTight() ? undefined : 1;
  const has = (attribute: string) => Boolean(user._highlightResult?.[attribute]?.value);
  const fact = (attribute: string) => (
    <HighlightText hit={user} attribute={attribute} highlightProperty="_highlightResult" />
  );
  const hasPlace = user.settings.showLocation && (has('location') || has('state'));
  if (!has('age') && !hasPlace) return null;
  return (
    <QVText numberOfLines={lines} style={styles.detail}>
      {has('age') && fact('age')}
      {has('age') && hasPlace && ' | '}
      {hasPlace && (
        <>
          {has('location') && fact('location')}
          {has('location') && has('state') && ', '}
          {has('state') && fact('state')}
        </>
      )}
    </QVText>
  );
}

/** One member that was found, and where in the profile the query was found. */
export const SearchProfileItem = memo(function SearchProfileItem({ user, openUserProfile }: Props) {
  const styles = useStyles();
  const isTight = useIsTight();
  const lines = isTight ? undefined : 1;
  if (!user) return null;
  const sections = matchedSections(user);
  return (
    <View {...part(testIds.SEARCH_RESULTS_MEMBER_INNER_1)}>
      <Pressable
        {...qvTestID(testIds.SEARCH_RESULTS_MEMBER_INNER_2)}
        role="button"
        onPress={() => openUserProfile?.(user)}
        style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      >
        <View {...part(testIds.SEARCH_RESULTS_MEMBER_INNER_3)} style={styles.untouchable}>
          <View {...part(testIds.SEARCH_RESULTS_MEMBER_INNER_4)} style={styles.top}>
            <View
              {...part(testIds.SEARCH_RESULTS_MEMBER_INNER_5)}
              style={[styles.picture, isTight && styles.smallPicture]}
            >
              <AvatarImage
                source={user.photos[0]}
                style={[styles.avatar, isTight && styles.smallAvatar]}
              />
              <MemberRoleBadge role={user.permissions.role} style={styles.badge} />
            </View>
            <View {...part(testIds.SEARCH_RESULTS_MEMBER_INNER_6)} style={styles.texts}>
              <View {...part(testIds.SEARCH_RESULTS_MEMBER_INNER_7)}>
                <QVText
                  {...part(testIds.SEARCH_RESULTS_MEMBER_NAMES)}
                  numberOfLines={lines}
                  style={styles.name}
                >
                  {user.displayName}
                </QVText>
              </View>
              <Facts user={user} />
              {user.diseaseType ? (
                <HighlightText
                  hit={user}
                  attribute="diseaseTypeName"
                  highlightProperty="_highlightResult"
                  numberOfLines={lines}
                  style={styles.detail}
                />
              ) : null}
              {user.yearDiagnosed ? (
                <QVText numberOfLines={lines} style={styles.detail}>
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
            <View style={[styles.sections, isTight && styles.besideSmallPicture]}>
              {sections.map(({ attribute, highlightProperty, header }, place) => (
                <Fragment key={attribute}>
                  {header !== sections[place - 1]?.header && (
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
  picture: { width: 64, alignItems: 'center' },
  smallPicture: { width: 48 },
  avatar: { width: 64, height: 64 },
  smallAvatar: { width: 48, height: 48 },
  badge: { marginTop: -10, alignSelf: 'center' },
  texts: { flex: 1, justifyContent: 'center' },
  name: { fontFamily: '$fontTitle', fontSize: 16, lineHeight: 22 },
  detail: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  // Under the name, so that one sees whose they are.
  sections: {
    marginTop: 12,
    marginLeft: 76,
    paddingTop: 4,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: '$separator',
  },
  besideSmallPicture: { marginLeft: 60 },
  header: { marginTop: 8, fontFamily: '$fontPrimaryMedium', fontSize: 14, lineHeight: 20 },
  section: { fontSize: 14, lineHeight: 20 },
});
