import type { ComponentProps, Ref } from 'react';
import { View } from 'react-native';
import { QVTextField } from '@/components/forms/textField/QVTextField';
import type { QuestionRoute } from '@/config/questionRoutes';
import { goTo } from '@/services/navigation/goTo';

export const openQuestion = (route: QuestionRoute<'edit'>) => goTo(route, { editProfile: true });

type Props = Pick<
  ComponentProps<typeof QVTextField>,
  'label' | 'value' | 'placeholder' | 'error' | 'indicateRequired' | 'isLocation'
> & {
  /** The question that changes the answer. */
  opens: QuestionRoute<'edit'> | (() => void);
  /** For whoever has to find its place on the page. */
  ref?: Ref<View>;
};

/** An answer as it stands. A press leads to its question. */
export const AnswerRow = ({ opens, ref, ...field }: Props) => (
  <View ref={ref} collapsable={false}>
    <QVTextField
      {...field}
      isDropdown={!field.isLocation}
      multiline
      editable={false}
      onPress={typeof opens === 'function' ? opens : () => openQuestion(opens)}
    />
  </View>
);
