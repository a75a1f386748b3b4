/*
 * Asks about triggers with a list of options and a text field for one of the member's own. The two
 * controls update each other: pressing the custom option moves the focus, and focusing the field
 * selects that option. Both write to the same answer, so each change passes on triggers and text
 * together.
 */
import { useRef } from 'react';
import { QVTextField, type TextFieldHandle } from '@/components/forms/textField/QVTextField';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { useAnswer } from '../base/useAnswer';
import { MultipleChoiceQuestion } from './MultipleChoiceQuestion';

const { PROFILE_OTHER_CODE } = constants;
const texts = strings.profile;

/** Question about triggers. Focusing the text field also selects "Something else". Deselecting that clears the field. */
export function MoreInfoTriggersContainer() {
  const options = useAppSelector(({ user }) => user.auth.triggerOptions);
  const [answer, setAnswer] = useAnswer('triggers', 'customTrigger');
  const customTriggerField = useRef<TextFieldHandle>(null);
  return (
    <MultipleChoiceQuestion
      title={texts.triggers}
      heading={texts.triggersHeader}
      headingTestId={testIds.PROFILE_TRIGGERS_QUESTION}
      answer={answer}
      options={options}
      selected={answer.triggers}
      onChange={(triggers, pressedOption) => {
        const isCustom = pressedOption.code === PROFILE_OTHER_CODE;
        // The triggers passed in already include the press, so a missing code means that the
        // option was just deselected. The check is for the key, whatever its value.
        const isCustomCleared = isCustom && !(PROFILE_OTHER_CODE in triggers);
        // Pressing another option keeps the text: with "Something else" selected and a text typed
        // in, adding a second trigger changes the triggers alone.
        setAnswer({ triggers, customTrigger: isCustomCleared ? '' : answer.customTrigger });
        if (isCustomCleared) customTriggerField.current?.blur();
        else if (isCustom) customTriggerField.current?.focus();
      }}
      screenName={analyticsEvents.MORE_INFO_TRIGGERS}
    >
      <QVTextField
        ref={customTriggerField}
        placeholder={texts.fillInOpenText}
        accessibilityLabel={texts.fillInOpenText}
        returnKeyType="done"
        value={answer.customTrigger}
        onFocus={() =>
          setAnswer(({ triggers, customTrigger }) => ({
            triggers: {
              ...triggers,
              [PROFILE_OTHER_CODE]: triggers[PROFILE_OTHER_CODE] ?? PROFILE_OTHER_CODE,
            },
            customTrigger,
          }))
        }
        onChangeText={(customTrigger) => setAnswer(({ triggers }) => ({ triggers, customTrigger }))}
        containerStyle={{ marginTop: 24 }}
      />
    </MultipleChoiceQuestion>
  );
}
