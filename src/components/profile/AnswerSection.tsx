/*
 * Lists answers under a section title, each as an icon beside its text. The caller passes the
 * texts ready to show, and they appear in the order given. An answer's `name` both selects its
 * icon and identifies its row for React, so a name must not occur twice in one list. Without
 * answers the title stays and a fallback line takes their place.
 */
import { Image } from '@/platform/Image';
import { View } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { useFirstLineOffset } from '@/resources/device';
import { QVText } from '../QVText';
import type { Answer, ShownAnswerName } from './memberAnswers';
import { ProfileSection } from './ProfileSection';

type Props = { title: string; answers: Answer[] };

/**
 * Used by the text style as well as the icon offset, which must agree for the icons to line up.
 */
const LINE_HEIGHT = 22;

/** Profile section with the member's answers, one per line. */
export function AnswerSection({ title, answers }: Props) {
  const styles = useStyles();
  const iconOffset = { marginTop: 1 + useFirstLineOffset(LINE_HEIGHT) };
  const { $liveChatCalendarSecondaryText } = useStyleVariables();
  return (
    <ProfileSection title={title}>
      {answers.length === 0 && <QVText style={styles.nothing}>Nothing shared yet</QVText>}
      <View style={styles.answers}>
        {answers.map(({ name, text }) => (
          <View key={name} style={styles.answer}>
            <Image
              source={icons[name]}
              tintColor={$liveChatCalendarSecondaryText}
              accessible={false}
              style={[styles.icon, iconOffset]}
            />
            <QVText style={styles.text}>{text}</QVText>
          </View>
        ))}
      </View>
    </ProfileSection>
  );
}

/**
 * The `Record` type makes a missing icon a compile error when a name is added to
 * `ShownAnswerName`. The paths have to be literals, because the bundler resolves each `require` at
 * build time.
 */
const icons: Record<ShownAnswerName, number> = {
  diseaseType: require('../../../assets/icons/heartbeat.svg'),
  pathology: require('../../../assets/icons/test-tube.svg'),
  treatment: require('../../../assets/icons/first-aid-kit.svg'),
  subDiseaseType: require('../../../assets/icons/tag.svg'),
  severity: require('../../../assets/icons/gauge.svg'),
  diagnosedDate: require('../../../assets/icons/calendar-blank.svg'),
  comorbidities: require('../../../assets/icons/stethoscope.svg'),
  diets: require('../../../assets/icons/bowl-food.svg'),
  medications: require('../../../assets/icons/pill.svg'),
  symptoms: require('../../../assets/icons/thermometer-simple.svg'),
  triggers: require('../../../assets/icons/lightning.svg'),
  altTherapy: require('../../../assets/icons/flower-lotus.svg'),
  conditionTesting: require('../../../assets/icons/drop.svg'),
  whoKnows: require('../../../assets/icons/users.svg'),
  relationshipStatus: require('../../../assets/icons/heart.svg'),
  childStatus: require('../../../assets/icons/baby.svg'),
  workStatus: require('../../../assets/icons/briefcase.svg'),
};

const useStyles = createStyles({
  answers: { gap: 12 },
  answer: { flexDirection: 'row', gap: 12 },
  icon: { width: 20, height: 20 },
  text: { flex: 1, lineHeight: LINE_HEIGHT },
  nothing: { lineHeight: 22, color: '$liveChatCalendarSecondaryText' },
});
