import { useEffect, useEffectEvent, useRef } from 'react';
import { useWindowDimensions, type ViewInstance } from 'react-native';
import type { KeyboardAwareScrollViewRef } from '@/components/forms/keyboardViews';
import type { QuestionRoute } from '@/config/questionRoutes';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { openQuestion } from './AnswerRow';

/** The page's opening animation has ended after this time. */
const OPENING_MS = 500;

/** Questions that open in addition to scrolling. The keys are the names of their sections in links. */
const questionsBySection: Partial<Record<string, QuestionRoute<'edit'>>> = {
  medications: 'MedicationsModal',
  question: 'IcebreakerModal',
};

/** Scrolls to the section that a link refers to, and opens its question. Each link does this once. */
export function useLinkedSection({ navigation, route }: ScreenProps<'EditProfileModal'>) {
  const { height } = useWindowDimensions();
  const scrollView = useRef<KeyboardAwareScrollViewRef>(null);
  /** Marks the top of the scrolled content, from which the positions of the rows are measured. */
  const contentTop = useRef<ViewInstance>(null);
  const diseaseTypeRow = useRef<ViewInstance>(null);
  const diagnosisRow = useRef<ViewInstance>(null);
  const section = route.params?.section;

  const scrollTo = (row: ViewInstance | null) =>
    contentTop.current?.measure((_x, _y, _width, _height, _startLeft, contentTopY) =>
      row?.measure((_rowX, _rowY, _rowWidth, _rowHeight, _left, y) =>
        scrollView.current?.scrollTo({ y: Math.max(0, y - contentTopY - Math.floor(height) / 2) }),
      ),
    );
  const showSection = useEffectEvent((name: string) => {
    navigation.setParams({ section: undefined });
    const question = questionsBySection[name];
    // Links say "msType" for the disease type, "msYears" for the date of the diagnosis, and "public" for who knows about the illness.
    if (name === 'msType') scrollTo(diseaseTypeRow.current);
    else if (name === 'msYears') scrollTo(diagnosisRow.current);
    // An animated scroll would stop as soon as the question covers this page.
    else if (name === 'public' || question)
      scrollView.current?.scrollToEnd({ animated: !question });
    if (question) openQuestion(question);
  });
  useEffect(() => {
    if (!section) return;
    const timer = setTimeout(() => showSection(section), OPENING_MS);
    return () => clearTimeout(timer);
  }, [section]);

  return { scrollView, contentTop, diseaseTypeRow, diagnosisRow };
}
