/*
 * Turns lists of added and deleted activities into a single pressable line of text, or into
 * nothing. The label comes from `labelFunction` if there is one, otherwise from the number of
 * additions, and the notice is rendered as long as that label is a string.
 */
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
  /** Returns a custom label, or nothing to hide the notice. */
  labelFunction?: (counts: Counts) => string | null | undefined;
  styles?: StyleOverrides;
}

/** Notice above a list about new activities. A tap shows them. */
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
  // Deletions alone give no default label. Three additions give "You have 3 new activities", one
  // gives "You have 1 new activity".
  const defaultLabel =
    addCount > 0 ? `You have ${addCount} new ${addCount > 1 ? labelPlural : labelSingular}` : null;
  const label = labelFunction
    ? labelFunction({
        count: addCount + deletes.length,
        addCount,
        deleteCount: deletes.length,
        labelSingular,
        labelPlural,
      })
    : defaultLabel;
  // An empty string from `labelFunction` passes this check and renders a button without text. Null
  // and undefined hide the notice.
  if (typeof label !== 'string') return null;

  const { container, text } = buildStylesheet('pagerBlock', styles);
  return (
    <Pressable role="button" onPress={onPress} style={container}>
      <QVText style={text}>{label}</QVText>
    </Pressable>
  );
}
