import { useRef } from 'react';
import { View } from 'react-native';
import { MissingOptions } from '@/components/forms/choices/MissingOptions';
import { RadioButtonFormOption } from '@/components/forms/choices/RadioButtonFormOption';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import type { ProfileOption } from '@/store';

type Props = {
  /** The question, for screen readers. */
  label: string;
  options?: readonly ProfileOption[];
  selectedCode?: string | null;
  onSelect: (option: ProfileOption) => void;
  /** A second line, which shows while its option is chosen. */
  subtextOf?: (option: ProfileOption) => string;
  /** Told where on the page the chosen option stands. */
  onPlaceSelected?: (y: number) => void;
};

/** One answer of a list that the back end offers. */
export function SingleChoice({
  label,
  options = [],
  selectedCode,
  onSelect,
  subtextOf,
  onPlaceSelected,
}: Props) {
  const top = useRef(0);
  if (options.length === 0) return <MissingOptions />;
  return (
    <View
      role="radiogroup"
      aria-label={label}
      onLayout={({ nativeEvent }) => {
        top.current = nativeEvent.layout.y;
      }}
    >
      {options.map((option, index) => (
        <View
          key={option.code}
          onLayout={({ nativeEvent: { layout } }) => {
            if (option.code !== selectedCode) return;
            // The place of the list may be told only after those of its rows.
            requestAnimationFrame(() => onPlaceSelected?.(top.current + layout.y));
          }}
        >
          <RadioButtonFormOption
            value={option.code}
            selected={option.code === selectedCode}
            onPress={() => onSelect(option)}
            selectedSubtext={subtextOf?.(option)}
            {...qvTestID(`${testIds.PROFILE_MORE_INFO_OPTION}-${index}`)}
          >
            {option.text}
          </RadioButtonFormOption>
        </View>
      ))}
    </View>
  );
}
