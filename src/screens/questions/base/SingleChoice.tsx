import { useRef } from 'react';
import { View } from 'react-native';
import { MissingOptions } from '@/components/forms/choices/MissingOptions';
import { RadioButtonFormOption } from '@/components/forms/choices/RadioButtonFormOption';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import type { ProfileOption } from '@/store';

type Props = {
  /** The question, read by screen readers. */
  label: string;
  options?: readonly ProfileOption[];
  selectedCode?: string | null;
  onSelect: (option: ProfileOption) => void;
  /** Returns the text below an option while it is selected. */
  getSubtext?: (option: ProfileOption) => string;
  /** Receives the vertical position of the selected option on the page. */
  onSelectedLayout?: (y: number) => void;
};

/** Radio buttons for a question with one answer. The back end provides the options. */
export function SingleChoice({
  label,
  options = [],
  selectedCode,
  onSelect,
  getSubtext,
  onSelectedLayout,
}: Props) {
  const listTop = useRef(0);
  if (options.length === 0) return <MissingOptions />;
  return (
    <View
      role="radiogroup"
      aria-label={label}
      onLayout={({ nativeEvent }) => {
        listTop.current = nativeEvent.layout.y;
      }}
    >
      {options.map((option, index) => (
        <View
          key={option.code}
          onLayout={({ nativeEvent: { layout } }) => {
            if (option.code !== selectedCode) return;
            // The list's own layout event may come after those of its rows.
            requestAnimationFrame(() => onSelectedLayout?.(listTop.current + layout.y));
          }}
        >
          <RadioButtonFormOption
            value={option.code}
            selected={option.code === selectedCode}
            onPress={() => onSelect(option)}
            selectedSubtext={getSubtext?.(option)}
            {...qvTestID(`${testIds.PROFILE_MORE_INFO_OPTION}-${index}`)}
          >
            {option.text}
          </RadioButtonFormOption>
        </View>
      ))}
    </View>
  );
}
