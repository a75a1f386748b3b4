import type { ComponentProps, Ref } from 'react';
import { View, type ViewInstance } from 'react-native';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import { profileConfig } from '@/config/profileConfig';
import { questionRoutes, type Question, type QuestionRoute } from '@/config/questionRoutes';
import { goTo } from '@/services/navigation/goTo';

export const openQuestion = (route: QuestionRoute<'edit'>) => goTo(route, { editProfile: true });

/** Questions that the profile editor can open. */
type EditableQuestion = {
  [Name in Question]: (typeof questionRoutes)[Name] extends { edit: string } ? Name : never;
}[Question];

type Props = Pick<
  ComponentProps<typeof QVTextField>,
  'label' | 'value' | 'placeholder' | 'error' | 'indicateRequired' | 'isLocation'
> & {
  /** Used to scroll to the row. */
  ref?: Ref<ViewInstance>;
};

/** Read-only field with the member's answer. */
export const AnswerField = ({ ref, ...field }: Props & { onPress: () => void }) => (
  <View ref={ref} collapsable={false}>
    <QVTextField {...field} isDropdown={!field.isLocation} multiline editable={false} />
  </View>
);

/** Read-only answer that opens its question when tapped. Renders nothing if this edition doesn't ask the question. */
export function AnswerRow({ question, ...field }: Props & { question: EditableQuestion }) {
  const fields: Partial<Record<Question, boolean>> = profileConfig.fields;
  if (fields[question] === false) return null;
  return <AnswerField {...field} onPress={() => openQuestion(questionRoutes[question].edit)} />;
}
