import { Image } from '@/platform/Image';
import { View } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { QVText } from '../QVText';
import type { Answer, AnswerName } from './memberAnswers';
import { ProfileSection } from './ProfileSection';

type Props = { title: string; answers: Answer[] };

/** The member's answers, a line each. */
export function AnswerSection({ title, answers }: Props) {
  const styles = useStyles();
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
              style={styles.icon}
            />
            <QVText style={styles.text}>{text}</QVText>
          </View>
        ))}
      </View>
    </ProfileSection>
  );
}

const icons: Record<AnswerName, number> = {
  diseaseType: require('@phosphor-icons/core/regular/heartbeat.svg'),
  pathology: require('@phosphor-icons/core/regular/test-tube.svg'),
  treatment: require('@phosphor-icons/core/regular/first-aid-kit.svg'),
  subDiseaseType: require('@phosphor-icons/core/regular/tag.svg'),
  severity: require('@phosphor-icons/core/regular/gauge.svg'),
  diagnosedDate: require('@phosphor-icons/core/regular/calendar-blank.svg'),
  comorbidities: require('@phosphor-icons/core/regular/stethoscope.svg'),
  diets: require('@phosphor-icons/core/regular/bowl-food.svg'),
  medications: require('@phosphor-icons/core/regular/pill.svg'),
  symptoms: require('@phosphor-icons/core/regular/thermometer-simple.svg'),
  triggers: require('@phosphor-icons/core/regular/lightning.svg'),
  altTherapy: require('@phosphor-icons/core/regular/flower-lotus.svg'),
  conditionTesting: require('@phosphor-icons/core/regular/drop.svg'),
  whoKnows: require('@phosphor-icons/core/regular/users.svg'),
  relationshipStatus: require('@phosphor-icons/core/regular/heart.svg'),
  childStatus: require('@phosphor-icons/core/regular/baby.svg'),
  workStatus: require('@phosphor-icons/core/regular/briefcase.svg'),
};

const useStyles = createStyles({
  answers: { gap: 12 },
  answer: { flexDirection: 'row', gap: 12 },
  icon: { width: 20, height: 20, marginTop: 1 },
  text: { flex: 1, lineHeight: 22 },
  nothing: { lineHeight: 22, color: '$liveChatCalendarSecondaryText' },
});
