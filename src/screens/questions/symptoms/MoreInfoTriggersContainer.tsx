import { useRef } from 'react';
import { QVTextField, type TextFieldHandle } from '@/components/forms/textField/QVTextField';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useAppSelector } from '@/store';
import { useAnswer } from '../base/useAnswer';
import { SeveralChoices } from './SeveralChoices';

const { PROFILE_OTHER_CODE } = constants;
const texts = strings.profile;

/** "Something else" stands for a trigger in the member's own words. */
export function MoreInfoTriggersContainer() {
  const options = useAppSelector(({ user }) => user.auth.triggerOptions);
  const [answer, setAnswer] = useAnswer('triggers', 'customTrigger');
  const own = useRef<TextFieldHandle>(null);
  return (
    <SeveralChoices
      title={texts.triggers}
      heading={texts.triggersHeader}
      headingTestId={testIds.PROFILE_TRIGGERS_QUESTION}
      answer={answer}
      options={options}
      chosen={answer.triggers}
      onChoose={(triggers, pressed) => {
        const isOwn = pressed.code === PROFILE_OTHER_CODE;
        const isTakenBack = isOwn && !(PROFILE_OTHER_CODE in triggers);
        setAnswer({ triggers, customTrigger: isTakenBack ? '' : answer.customTrigger });
        if (isTakenBack) own.current?.blur();
        else if (isOwn) own.current?.focus();
      }}
      name={analyticsEvents.MORE_INFO_TRIGGERS}
    >
      <QVTextField
        ref={own}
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
    </SeveralChoices>
  );
}
