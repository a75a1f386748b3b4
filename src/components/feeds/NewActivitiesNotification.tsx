import { Pressable } from 'react-native';
import { QVText } from '@/components/QVText';
import { buildStylesheet, type StyleOverrides } from './styles/buildStylesheet';

interface Counts {
  /** Additions and deletions together. */
  count: number;
  addCount: number;
  deleteCount: number;
  labelSingular: string;
  labelPlural: string;
}

export interface NotifierProps {
  adds?: readonly unknown[];
  deletes?: readonly unknown[];
  onPress?: () => void;
}

interface Props extends NotifierProps {
  labelSingular?: string;
  labelPlural?: string;
  /** Gives the text in the place of the usual one; nothing when there is nothing to tell. */
  labelFunction?: (counts: Counts) => string | null | undefined;
  styles?: StyleOverrides;
}

/** The strip above a list that tells of what has arrived. A press shows it. */
export function NewActivitiesNotification({
  adds = [],
  deletes = [],
  labelSingular = 'activity',
  labelPlural = 'activities',
  labelFunction,
  onPress,
  styles,
}: Props) {
  const addCount = adds.length;
  const counted =
    addCount > 0 ? `You have ${addCount} new ${addCount > 1 ? labelPlural : labelSingular}` : null;
  const label = labelFunction
    ? labelFunction({
        count: addCount + deletes.length,
        addCount,
        deleteCount: deletes.length,
        labelSingular,
        labelPlural,
      })
    : counted;
  if (typeof label !== 'string') return null;

  const { container, text } = buildStylesheet('pagerBlock', styles);
  return (
    <Pressable role="button" onPress={onPress} style={container}>
      <QVText style={text}>{label}</QVText>
    </Pressable>
  );
}
