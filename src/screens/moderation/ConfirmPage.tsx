/*
 * Lays out a question with a confirm and a cancel button, and leaves the action itself to the
 * caller. The header button and the page button share one `confirm`, which hands `onConfirm` to
 * `useExclusiveAction`; the spinner is visible while its `isBusy` flag is set.
 */
import { FormButton } from '@/components/forms/FormButton';
import { FormPage } from '@/components/forms/FormPage';
import { useFormHeader } from '@/components/header/useFormHeader';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { useExclusiveAction } from '@/components/overlays/useExclusiveAction';

type Props = {
  title: string;
  question: string;
  text: string;
  /**
   * Has to handle its own failures and close the page: nothing here shows an error or navigates.
   */
  onConfirm: () => Promise<void>;
  onCancel: () => void;
  confirmTestID?: string;
  cancelTestID?: string;
};

/** Confirmation page for an action that concerns another member. */
export function ConfirmPage({
  title,
  question,
  text,
  onConfirm,
  onCancel,
  confirmTestID,
  cancelTestID,
}: Props) {
  const { isBusy, run } = useExclusiveAction();
  // `void` drops the promise, since the press handlers don't wait for it.
  const confirm = () => void run(onConfirm);
  const { labels } = strings;
  useFormHeader({ title, buttonText: labels.confirm, onPressButton: confirm });
  return (
    <>
      <FormPage
        heading={question}
        intro={text}
        buttons={
          <>
            <FormButton text={labels.confirm} onPress={confirm} {...qvTestID(confirmTestID)} />
            <FormButton
              isSecondary
              text={labels.cancel}
              onPress={onCancel}
              {...qvTestID(cancelTestID)}
            />
          </>
        }
      />
      <QVSpinner visible={isBusy} />
    </>
  );
}
