/*
 * Takes the member to the section named in the route's `section` parameter. After a delay it
 * scrolls to a row or to the end of the page, and for some sections it also opens a question. The
 * page must attach the returned refs to its scroll view, the top of its content and the two rows,
 * because the positions are measured through them.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { useWindowDimensions, type View } from 'react-native';
import type { KeyboardAwareScrollViewRef } from '@/components/forms/keyboardViews';
import type { QuestionRoute } from '@/config/questionRoutes';
import type { ScreenProps } from '@/services/navigation/screenProps';
import { openQuestion } from './AnswerRow';

/** The page stands by then. */
const DELAY = 500;

const questions: Partial<Record<string, QuestionRoute<'edit'>>> = {
  medications: 'MedicationsModal',
  question: 'IcebreakerModal',
};

/** Shows the part of the page that a link is about, and opens its question. Each link does so once. */
export function useSection({ navigation, route }: ScreenProps<'EditProfileModal'>) {
  const { height } = useWindowDimensions();
  const page = useRef<KeyboardAwareScrollViewRef>(null);
  const top = useRef<View>(null);
  const diseaseTypeRow = useRef<View>(null);
  const diagnosisRow = useRef<View>(null);
  const section = route.params?.section;

  // Puts the row about half a window below the top. With a row at 900, the content top at 100 and
  // a height of 800, it scrolls to 900 - 100 - 400 = 400. A row near the start would give a
  // negative value, so 0 is the minimum. Both positions are measured on the screen, so their
  // difference doesn't depend on how far the page is scrolled.
  const scrollTo = (row: View | null) =>
    top.current?.measure((_x, _y, _width, _height, _startLeft, start) =>
      row?.measure((_rowX, _rowY, _rowWidth, _rowHeight, _left, y) =>
        page.current?.scrollTo({ y: Math.max(0, y - start - Math.floor(height) / 2) }),
      ),
    );
  const show = useEffectEvent((name: string) => {
    // Clearing the parameter lets a later link to the same section change it again and so restart
    // the effect.
    navigation.setParams({ section: undefined });
    const question = questions[name];
    if (name === 'msType') scrollTo(diseaseTypeRow.current);
    else if (name === 'msYears') scrollTo(diagnosisRow.current);
    // A page that is covered doesn't scroll on.
    else if (name === 'public' || question) page.current?.scrollToEnd({ animated: !question });
    if (question) openQuestion(question);
  });
  useEffect(() => {
    if (!section) return;
    const timer = setTimeout(() => show(section), DELAY);
    // If the page closes or another section arrives within the delay, the earlier one is not
    // shown.
    return () => clearTimeout(timer);
  }, [section]);

  return { page, top, diseaseTypeRow, diagnosisRow };
}
